namespace Tavoro.Hotfix;

/// <summary>What others may know of a player. A list fills in no more than its head widget shows.</summary>
public sealed class HeroInfo : UserBaseData;
