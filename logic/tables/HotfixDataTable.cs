namespace Tavoro.Hotfix;

/// <summary>The base of the game logic's row classes, which the content build writes from the head lines of the tables.</summary>
public abstract class HotfixDataTable : DataRowBase;
