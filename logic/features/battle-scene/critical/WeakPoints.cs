namespace Tavoro.Hotfix;

/// <summary>The weak points of the critical mode: one more each second, and another at once for each that leaves, up to a few.</summary>
sealed class WeakPoints
{
    const float BuildSeconds = 1;

    /// <summary>So many places are drawn for a point, to find one where it hides no other.</summary>
    const int PlacesTried = 4;

    readonly Node root;
    readonly Action clicked;

    /// <summary>The tutorial's point, and the template of the others.</summary>
    readonly BattleCriticalClickItem clickItem;

    readonly List<BattleCriticalClickItem> points = [];

    /// <summary>The game time after which the next point is due.</summary>
    double fBuildTime;

    /// <param name="clicked">Called after each tap that has counted.</param>
    public WeakPoints(Node clickRoot, Action clicked)
    {
        (root, this.clicked) = (clickRoot, clicked);
        clickItem = new(clickRoot.Find("BattleCriticalClickItem"), clicked, BuildClick);
    }

    /// <summary>Whether the tutorial's point waits to be tapped; until then the round stands still.</summary>
    public bool IsGuide => clickItem.IsInPlay;

    public void Update()
    {
        if (fBuildTime < Time.Now)
        {
            fBuildTime = Time.Now + BuildSeconds;
            BuildClick();
        }

        // By position: a point that leaves may add another.
        for (var i = 0; i < points.Count; i++) points[i].Update();
    }

    /// <summary>Shows one more point, unless there are enough.</summary>
    public void BuildClick()
    {
        var parameters = ParamDao.Instance;
        if (points.Count(point => point.IsInPlay) >= parameters.CriticalWeaknessBuildCount) return;

        var point = points.Find(point => !point.Node.Active);
        if (point is null) points.Add(point = new(clickItem.Node.Clone(root), clicked, BuildClick));
        point.SetData(new(FreePlace(), parameters.CriticalWeaknessClickCount, parameters.CriticalWeaknessDelTime));
    }

    /// <summary>Leaves one point in the middle, which waits for ever and breaks at the first tap.</summary>
    public void ShowGuide()
    {
        if (IsGuide) return;

        Clear();
        clickItem.SetData(new(Vector2.Zero, clickCount: 1, float.PositiveInfinity));
    }

    public void Clear()
    {
        clickItem.Hide();
        points.ForEach(point => point.Hide());
    }

    Vector2 FreePlace() => Enumerable.Range(0, PlacesTried).Select(_ => Chance.Within(root.Size / 2)).MaxBy(RoomAround);

    float RoomAround(Vector2 place) => points.Where(point => point.IsInPlay)
        .Select(point => Vector2.Distance(place, point.Node.AnchoredPosition)).DefaultIfEmpty().Min();
}
