namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>The first version of the program that has a feature.</summary>
    public static class CodeVersion
    {
        public const int MiniGame = 14, MergeFruit = 20;
    }
}
