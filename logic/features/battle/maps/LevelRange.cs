namespace Tavoro.Hotfix;

/// <summary>The first and the last level of a map.</summary>
public readonly record struct LevelRange(int x, int y)
{
    public bool Contains(int level) => level >= x && level <= y;
}
