namespace Tavoro.Server;

/// <summary>How often goods with a limit have been bought, and when that is forgotten.</summary>
sealed record PurchaseTally(int Count, long Lapses)
{
    /// <summary>In place of a moment: the limit holds for good.</summary>
    public const long Never = 0;

    /// <summary>The purchases that still count at a moment.</summary>
    public int At(long time) => Lapses == Never || time < Lapses ? Count : 0;
}
