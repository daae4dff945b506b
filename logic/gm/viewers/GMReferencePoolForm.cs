/*
 * Writes the reference pool's counters as a report, which PoolViewer rebuilds at every step
 * through ShowObjectPool.
 */
namespace Tavoro.Hotfix;

/// <summary>For developers: the counters of each class in the reference pool.</summary>
public sealed class GMReferencePoolForm(Node root) : PoolViewer(root)
{
    protected override int PoolCount => ReferencePool.Count;

    protected override void ShowObjectPool()
    {
        // Grouping by name writes the headings once for all classes that share it.
        foreach (var sameName in ReferencePool.GetAllReferencePoolInfos().GroupBy(info => info.TypeName))
        {
            WriteLine($"Class Name:\n{Columns("Unused", "Using", "Acquire", "Release", "Add", "Remove")}");
            foreach (var info in sameName) DrawReferencePoolInfo(info);
        }
    }

    void DrawReferencePoolInfo(ReferencePoolInfo info)
    {
        // The order here must match the headings, as the cells are joined by position.
        var (name, unused, inUse, acquired, released, added, removed) = info;
        WriteLine($"<color=blue>{name}:</color>\n<color=red>{Columns(unused, inUse, acquired, released, added, removed)}</color>");
    }
}
