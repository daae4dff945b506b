namespace Tavoro.Hotfix;

/// <summary>A currency of a festival, or with article 0 all of them.</summary>
public sealed record PropData(int ActivityId, int FestivalType, int ArticleId);
