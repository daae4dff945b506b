/*
 * Reports on the object pools and lets a click release what they hold. PoolViewer calls
 * ShowObjectPool at every step, which writes the figures of each pool and, unless it is empty, its
 * objects and two links. A link carries the pool's index, and OnPointClick uses it to find the
 * pool again and release it.
 */
namespace Tavoro.Hotfix;

/// <summary>For developers: the game logic's object pools with all that they hold, and links that make a pool release it.</summary>
public sealed class GMObjectPoolForm(Node root) : PoolViewer(root)
{
    /// <summary>A link is named by its pool's index, "_" and one of these.</summary>
    const string Release = "1", ReleaseAllUnused = "2";

    static readonly string Rule = new('-', 79);

    protected override int PoolCount => HotfixGameEntry.ObjectPool.Count;

    /// <summary>
    /// Drawing and clicking both ask for the sorted order, so the index in a link leads back to the
    /// pool it was drawn for while the set of pools stays the same.
    /// </summary>
    static IObjectPool[] Pools => HotfixGameEntry.ObjectPool.GetAllObjectPools(sort: true);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Report.Node.GetOrAdd<BindChatPointClick>().InitData(OnPointClick);
    }

    protected override void ShowObjectPool()
    {
        foreach (var (index, pool) in Pools.Index()) DrawObjectPool(pool, index);
    }

    void DrawObjectPool(IObjectPool pool, int index)
    {
        WriteLine(Rule);
        DrawFigure("Name", pool.Name);
        DrawFigure("Type", pool.ObjectType.FullName);
        DrawFigure("Auto Release Interval", pool.AutoReleaseInterval);
        DrawFigure("Capacity", pool.Capacity);
        DrawFigure("Used Count", pool.Count);
        DrawFigure("Can Release Count", pool.CanReleaseCount);
        DrawFigure("Expire Time", pool.ExpireTime);
        DrawFigure("Priority", pool.Priority);
        if (pool.Count == 0) WriteLine("Object Pool is Empty ...");
        else DrawObjects(pool, index);
    }

    void DrawFigure(string name, object? value) => WriteLine($"{name} : <color=yellow>{value}</color>");

    void DrawObjects(IObjectPool pool, int index)
    {
        WriteLine(Columns("Name", "Locked", pool.AllowMultiSpawn ? "Count" : "In Use", "Flag", "Priority", "Last Use Time"));
        foreach (var held in pool.Objects)
        {
            // A null or empty name fails the pattern and shows as "<None>". The cast to object
            // lets a count and a bool share one conditional.
            var (name, use) = (held.Name is [_, ..] ? held.Name : "<None>", pool.AllowMultiSpawn ? held.SpawnCount : (object)held.IsInUse);
            var line = Columns(name, held.Locked, use, held.CustomCanReleaseFlag, held.Priority, $"{held.LastUseTime:yyyy-MM-dd HH:mm:ss}");
            WriteLine($"<color=red>{line}</color>");
        }

        // The pool at index 2 gets the links "2_1" and "2_2", which OnPointClick splits at the
        // underscore.
        WriteLine($"<color=blue><u><link={index}_{Release}>Release</link></u></color>");
        WriteLine($"<color=blue><u><link={index}_{ReleaseAllUnused}>ReleaseAllUnused</link></u></color>");
    }

    void OnPointClick()
    {
        // Away from a link there is nothing to split, and null fails the pattern, so the click is
        // ignored.
        if (Report.LinkAt(Input.Position)?.Split('_') is not [var index, var action]) return;

        // An index that no longer has a pool gives null, and the calls below are skipped.
        var pool = Pools.ElementAtOrDefault(int.Parse(index));
        if (action == Release) pool?.Release();
        else pool?.ReleaseAllUnused();
    }
}
