namespace Tavoro.Hotfix;

// Which entrances stand where on the home screen.
public sealed partial class ActivityDao
{
    /// <summary>The bars of the home screen. The middle one takes what the left one has no room for.</summary>
    public const int LeftGroup = 1, MiddleGroup = 2, RightGroup = 3, RightTopGroup = 4;

    /// <summary>The queue of the bar that folds out beside an entrance.</summary>
    public const int FoldingQueue = 201;

    const int MainQueue = 1, RightQueue = 2, RightTopQueue = 3;
    const int LeftPlaces = 6;

    static IEnumerable<GMActivityEnterInfo> EntranceRows => HotfixGameEntry.DataTable.Table<GMActivityEnterInfo>().Rows;

    /// <summary>The entrances of one bar, in their order.</summary>
    public List<int> GetActivityEnter(int enterId) => enterId switch
    {
        LeftGroup when Entrances.IsMainGroupOpen => [.. Offered(MainQueue).Take(LeftPlaces)],
        MiddleGroup when Entrances.IsMainGroupOpen => [.. Offered(MainQueue).Skip(LeftPlaces)],
        RightGroup => Offered(RightQueue),
        RightTopGroup => Offered(RightTopQueue),
        _ => [],
    };

    /// <summary>The entrances of a folding bar, in their order.</summary>
    public List<int> GetExtActivityEnter(int enterId) => enterId == FoldingQueue ? Offered(FoldingQueue) : [];

    /// <summary>Those of the candidates that the table puts into a queue, in the table's order.</summary>
    public List<int> SortEnter(IEnumerable<int> candidates, int queue) =>
        [.. EntranceRows.Where(row => row.Queue == queue).OrderBy(row => row.Sort).Select(row => row.Id).Intersect(candidates)];

    /// <summary>The box in world units around the place of two nodes, as high as the one and as wide as the other.</summary>
    public Rect GetEffectArea(Node heightRect, Node? widthRect = null)
    {
        widthRect ??= heightRect;
        var middle = new Vector2(widthRect.Position.X, heightRect.Position.Y);
        var corner = new Vector2(widthRect.ToCanvas(widthRect.LocalRect.Min).X, heightRect.ToCanvas(heightRect.LocalRect.Min).Y);
        var reach = Vector2.Abs(middle - corner);
        return Rect.Between((middle - reach) / Canvas.WorldUnit, (middle + reach) / Canvas.WorldUnit);
    }

    List<int> Offered(int queue) => SortEnter(EntranceRows.Select(row => row.Id), queue).FindAll(Entrances.IsOffered);
}
