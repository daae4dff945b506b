namespace Tavoro.Hotfix;

/// <summary>The festivals, as their pages and their pictures number them.</summary>
public static class FestivalType
{
    public const int Spring = 6, Lantern = 7;
}
