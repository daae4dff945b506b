namespace Tavoro.Framework;

/// <summary>The languages that a setting can name. Their numbers may be stored, so they never change.</summary>
public enum Language
{
    Unspecified = 0,
    ChineseSimplified = 8,
    ChineseTraditional = 9,
    English = 14,
    French = 18,
    German = 20,
    Japanese = 27,
    Korean = 28,
}

/// <summary>Holds the language that chooses between variants of a resource.</summary>
public sealed class LocalizationComponent
{
    public Language Language { get; set; }
}
