using System.Collections.Frozen;

namespace Tavoro.Hotfix;

/// <summary>The features that stay closed whatever the player's level, as <c>content/unbuilt.txt</c> lists them.</summary>
public static class UnbuiltFeatures
{
    /// <summary>Their ids in the table SystemInfo.</summary>
    public static IReadOnlySet<int> Ids => field ??= File.ReadLines(ResourceFiles.PathOf("unbuilt.txt")).Select(int.Parse).ToFrozenSet();

    public static bool Contains(int systemId) => Ids.Contains(systemId);
}
