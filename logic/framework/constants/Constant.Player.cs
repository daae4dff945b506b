/*
 * Fixes the negative ids by which battle code can name its standing entities; the six ids run from
 * -10 to -5 without a repeat.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Serial ids of the fixed battle entities, and basics of a player.</summary>
    public static class Player
    {
        public const int EnemySerialId = -10;
        public const int PetSerialId = -9;
        public const int ShadowAttackSerialId = -8;
        public const int ClickGodSerialId = -7;
        public const int AltarSerialId = -6;
        public const int HeroSerialId = -5;
        public const int BossBattleTime = 30;
        public const int DefaultAreaID = 1;
        /// <summary>
        /// nameof makes the text follow the identifier, so renaming it changes the key.
        /// </summary>
        public const string RecoverTime = nameof(RecoverTime);
        public const string AllData = nameof(AllData);
    }
}
