namespace Tavoro.Hotfix;

/// <summary>How far the player has come in the mini-games.</summary>
public sealed class MiniGameDao : SectionDao<MiniGameDao, IntKeyAndIntValue>
{
    /// <summary>Whether a level waits to be played; the server has none yet.</summary>
    public bool MiniGamePlayable() => false;
}
