namespace Tavoro.Hotfix;

/// <summary>Which red dot a control shows, and how far from its upper right corner.</summary>
public readonly record struct RedDotInfo(int SystemId, float OffsetX, float OffsetY)
{
    public Vector2 Offset => new(OffsetX, OffsetY);
}
