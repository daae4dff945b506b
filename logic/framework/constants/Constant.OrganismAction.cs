namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Names and name prefixes of the animations that every model has.</summary>
    public static class OrganismAction
    {
        public const string Wait = "wait_";
        public const string BeHurt = "unattack_";
        public const string Attack = "attack_";
        public const string Dead = "dead_";
        public const string Wait1 = "wait_1";
        public const string BeHurt1 = "unattack_1";
        public const string Attack1 = "attack_1";
        public const string Dead1 = "dead_1";
    }
}
