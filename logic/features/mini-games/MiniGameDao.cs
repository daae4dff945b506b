namespace Tavoro.Hotfix;

/// <summary>How far the player has come in the mini-games.</summary>
public sealed class MiniGameDao : SectionDao<MiniGameDao, IntKeyAndIntValue>;
