namespace Tavoro.Hotfix;

/// <summary>How many the player holds of one article.</summary>
public sealed class ArticleItemData
{
    public int mID;
    public double mNum;

    /// <summary>The count as the save text of a big number; only the relic stone is counted by it.</summary>
    public string? mNumString;

    /// <summary>The article's row; null for an id that the table lacks.</summary>
    public GMArticleInfo? Info => field ??= HotfixGameEntry.DataTable.Find<GMArticleInfo>(mID);

    public string Icon => Info?.Icon ?? "";

    public GMQualityInfo? QualityInfo => field ??= Info is null ? null : HotfixGameEntry.DataTable.Find<GMQualityInfo>(Info.Quality);

    /// <summary>The count that <see cref="mNumString"/> holds; zero without one.</summary>
    public BigNum NumString
    {
        get => string.IsNullOrEmpty(mNumString) ? BigNum.zero : new(mNumString);
        set => mNumString = value.SaveString();
    }
}
