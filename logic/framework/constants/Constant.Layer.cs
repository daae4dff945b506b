namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Limits of the order of drawing.</summary>
    public static class Layer
    {
        public const int MaxSortingOrder = 20000;
    }
}
