namespace Tavoro;

/// <summary>
/// Shows a list of any length in a scroll view with only the cells that fit in it and one line more. A cell that leaves the view
/// is used again for the index that enters it, and is named after that index. The first child of the content is their template.
/// </summary>
public sealed class ScrollList : Component
{
    /// <summary>The names of the cells, shared by all lists so that scrolling allocates nothing.</summary>
    static readonly List<string> Names = [];

    readonly List<Cell> cells = [];
    ScrollView view = null!;
    ListPlan plan;
    int linesKept, firstLine;

    /// <summary>Fills a cell with the entry at an index.</summary>
    public event Action<int, Node>? onItemRender;

    /// <summary>Raised once, in the first step in which the list is shown.</summary>
    public event Action? onInitScrollList;

    /// <summary>
    /// Way, gaps, margins and alignment, as the layout gives them. A change takes effect at the next <see cref="ReBuild"/>.
    /// </summary>
    public ListLayout Layout { get; private set; } = null!;

    /// <summary>The template of the cells; it stays hidden.</summary>
    public Node? Item { get; private set; }

    /// <summary>The size of the view that the cells are placed for; the list follows its viewport by itself.</summary>
    public Vector2 ViewPort { get; private set; }

    public Vector2 ItemSize => plan.Cell;

    public Vector2 ContentSize => view.Content.Size;

    /// <summary>Room added below the last line.</summary>
    public float AddContentY { get; set; }

    /// <summary>A list that runs across and is shorter than its view stands in the middle.</summary>
    public bool HorizontalCenter { get; set; }

    /// <summary>
    /// The number of entries. Setting it fills every cell in view anew and keeps the scroll position, as far as the list reaches.
    /// </summary>
    public int ChildCount
    {
        get;
        set
        {
            field = Math.Max(0, value);
            while (Names.Count < field) Names.Add(Names.Count.ToString());
            RefreshViewItem();
        }
    }

    /// <summary>Cells side by side; setting it rebuilds the list.</summary>
    public int MaxPerLine
    {
        get => Layout.PerLine;
        set
        {
            Layout.PerLine = value;
            ReBuild();
        }
    }

    /// <summary>How far the list is scrolled along its way.</summary>
    public float Offset
    {
        get => view.Offset[Way];
        set
        {
            view.JumpTo(new(value));
            ShowLines(refill: false);
        }
    }

    int Way => (int)Layout.Axis;

    /// <summary>The list on a scroll view, which gets one if it has none.</summary>
    public static ScrollList On(Node scrollView) => scrollView.Get<ScrollList>() ?? scrollView.Find<ScrollView>("").Node.Add<ScrollList>();

    /// <summary>Takes another template for the cells, and rebuilds the list.</summary>
    public void SetItem(Node child)
    {
        if (child != Item)
        {
            cells.ForEach(cell => cell.Node.Destroy());
            cells.Clear();
        }
        Item = child;
        child.Active = false;
        ReBuild();
    }

    /// <summary>Places and fills the cells anew, from the top.</summary>
    public void ReBuild()
    {
        view.JumpTo(Vector2.Zero);
        RefreshViewItem();
    }

    /// <summary>Fills every cell in view anew.</summary>
    public void RefreshViewItem()
    {
        if (Item is null) return;
        Measure(Item.SizeDelta);
        var offset = view.Offset;
        if (offset[Way] > view.Range.Max[Way]) view.JumpTo(offset);
        ShowLines(refill: true);
    }

    /// <summary>One entry more. Which entry stands where is the owner's business, so the index need only be a possible one.</summary>
    public void AddChild(int index)
    {
        if (index >= 0) ChildCount++;
    }

    /// <summary>One entry less, as with <see cref="AddChild"/>.</summary>
    public void RemoveChild(int index)
    {
        if (index >= 0 && index < ChildCount) ChildCount--;
    }

    public void BackTop() => Offset = 0;

    public void BackBottom() => Offset = ContentSize[Way];

    /// <summary>Scrolls until the line of an entry lies where the first line rests, or to the end.</summary>
    public void SetPosition(int index) => Offset = index / Layout.PerLine * plan.LineStep;

    /// <summary>The cell that shows an entry; null while that is out of view.</summary>
    public Node? CellOf(int index) => cells.Find(cell => cell.Index == index)?.Node;

    protected override void OnAttach()
    {
        view = Node.Find<ScrollView>("");
        Layout = Node.Get<ListLayout>() ?? Node.Add(new ListLayout { Axis = view.Vertical ? Axis.Down : Axis.Across });
        view.Scrolled += _ => FollowScrolling();
        view.Content.PlaceInCorner(new(Vector2.Zero, view.Viewport.Size));
        if (view.Content.Children is [var template, ..]) SetItem(template);
    }

    protected override void Start() => Guard.Call(onInitScrollList);

    protected override void Update()
    {
        if (view.Viewport.Size != ViewPort) RefreshViewItem();
    }

    void Measure(Vector2 template)
    {
        ViewPort = view.Viewport.Size;
        plan = Layout.Plan(ViewPort, template);
        linesKept = (int)MathF.Ceiling(Math.Max(0, ViewPort[Way]) / Math.Max(1, Math.Min(plan.Cell[Way], plan.LineStep))) + 1;

        var size = ViewPort;
        size[Way] = plan.LengthOf(ChildCount);
        if (HorizontalCenter && plan.Axis == Axis.Across && size.X < ViewPort.X)
            plan = plan with { First = plan.First + new Vector2((ViewPort.X - size.X + plan.EndPadding - plan.First.X) / 2, 0) };
        size.Y += AddContentY;

        var offset = view.Offset;
        view.Content.Size = Vector2.Max(size, ViewPort);
        view.Offset = offset;
    }

    int LineAtStart() => (int)Math.Max(0, (Offset - plan.First[Way]) / Math.Max(1, plan.LineStep));

    void FollowScrolling()
    {
        if (LineAtStart() != firstLine) ShowLines(refill: false);
    }

    // An index always lands in the cell at its remainder, so the cells that stay in view need no looking for.
    void ShowLines(bool refill)
    {
        firstLine = LineAtStart();
        var (first, kept) = (firstLine * plan.PerLine, linesKept * plan.PerLine);
        while (cells.Count < Math.Min(kept, ChildCount)) cells.Add(new(Item!.Clone(view.Content)));

        for (var index = first; index < first + kept; index++)
        {
            if (index % kept >= cells.Count) continue;
            var cell = cells[index % kept];
            if (index >= ChildCount) cell.Hide();
            else if (refill || cell.Index != index) Fill(cell, index);
        }
        for (var spare = kept; spare < cells.Count; spare++) cells[spare].Hide();
    }

    void Fill(Cell cell, int index)
    {
        var node = cell.Node;
        cell.Index = index;
        node.Name = Names[index];
        node.IgnoresLayout = true;
        node.PlaceInCorner(plan.BoxOf(index));
        node.Active = true;
        Guard.Call(onItemRender, index, node);
    }

    sealed class Cell(Node node)
    {
        public Node Node => node;

        /// <summary>The entry that it shows; null while it is hidden.</summary>
        public int? Index { get; set; }

        public void Hide()
        {
            Index = null;
            node.Name = "";
            node.Active = false;
        }
    }
}
