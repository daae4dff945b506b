namespace Tavoro.Hotfix;

/// <summary>One tab of a <see cref="Nav"/>, known by its feature.</summary>
/// <param name="bubbleId">The id of its red dot; 0 for none.</param>
/// <param name="isButton">A click is reported, but the tab is never marked as chosen.</param>
public sealed record NavData(EnumSystemId systemId, int bubbleId = 0, Vector2 bubbleOffset = default, bool isButton = false)
{
    /// <summary>From the tab's upper right corner to its red dot.</summary>
    public Vector2 bubbleOffset { get; } = bubbleOffset - new Vector2(12, 20);

    /// <summary>The feature's row, which names the tab; not every feature has one.</summary>
    public GMSystemInfo? Info => HotfixGameEntry.DataTable.Find<GMSystemInfo>((int)systemId);

    /// <summary>A tab that shows the red dot of its own feature.</summary>
    public static NavData WithDot(EnumSystemId feature) => new(feature, (int)feature);
}
