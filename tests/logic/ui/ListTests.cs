/*
 * Checks the recycling lists: ScrollList, which places cells as a ListLayout says, and ItemList
 * and ItemGroup, which bind data to ItemRender objects. NewView builds a bare scroll view in
 * ViewBox with a Row as its template, and NewList puts a ScrollList on it that notes each filled
 * index in rendered. Rendered hands these notes out and empties them, so a call tells what was
 * filled since the one before. Expected places are worked out from ViewSide, CellSide, spacing and
 * padding.
 */
namespace Tavoro.Tests;

using System.Numerics;
using Tavoro.Hotfix;

public sealed class ListTests : IDisposable
{
    const float ViewSide = 500, CellSide = 100;

    static readonly Rect ViewBox = new(100, 300, ViewSide, ViewSide);

    readonly StagedLogic logic = new();
    readonly List<int> rendered = [];

    HeadlessDevice Device => logic.Device;

    public void Dispose() => logic.Dispose();

    [Fact]
    public void Scrolling_fills_only_the_cells_that_come_into_view()
    {
        var list = NewList(new() { PerLine = 2, Spacing = new(0, 10), Padding = new(0, 20, 0, 30) }, 100);
        Assert.Equal(Enumerable.Range(0, 12), Rendered());
        // A hundred entries at two per line make 50 rows with 49 gaps, between a padding of 20
        // above and 30 below.
        Assert.Equal(20 + 50 * CellSide + 49 * 10 + 30, list.ContentSize.Y);

        // Rows begin at 20 and recur every 110. At 125 the window still starts with row 0, as 105
        // / 110 is below 1; at 135 it starts with row 1, and its sixth row is row 6 with the
        // entries 12 and 13.
        list.Offset = 125;
        Assert.Empty(Rendered());
        list.Offset = 135;
        Assert.Equal([12, 13], Rendered());
        // Setting the count fills the whole window again even if the number is the same, here 2 to
        // 13.
        list.ChildCount = 100;
        Assert.Equal(Enumerable.Range(2, 12), Rendered());
        // The cells that left at the top were used again for 12 and 13, so there are still twelve,
        // plus the template.
        Assert.Equal(12 + 1, list.Node.Find("Viewport/Content").Children.Count);
    }

    /// <summary>
    /// Plays 150 random deeds on a list and compares the cells after each with a plan computed
    /// afresh. The seed is fixed, so a failure comes back on the next run.
    /// </summary>
    [Theory]
    [InlineData(Axis.Down, 1)]
    [InlineData(Axis.Down, 3)]
    [InlineData(Axis.Across, 2)]
    public void Whatever_is_done_to_a_list_each_entry_in_view_has_its_own_cell_in_its_place(Axis axis, int perLine)
    {
        var layout = new ListLayout { Axis = axis, PerLine = perLine, Spacing = new(6, 14), Padding = new(130, 150, 10, 20) };
        var (list, random) = (NewList(layout, 40), new Random(1));
        var view = list.Node.Get<ScrollView>()!;
        Action[] deeds =
        [
            () => list.ChildCount = random.Next(-2, 80),
            () => list.Offset = random.Next(9000),
            () => list.Node.Size = new(random.Next(500, 900), random.Next(300, 900)),
            () => Device.Drag(ViewBox.Min + new Vector2(250), ViewBox.Min + new Vector2(random.Next(-200, 700)), steps: 2),
            list.BackBottom,
        ];
        for (var round = 0; round < 150; round++)
        {
            deeds[random.Next(deeds.Length)]();
            Device.Step();

            // Resizing changes the viewport, so the plan can't be kept from one round to the next.
            var plan = layout.Plan(list.ViewPort, new(CellSide));
            var seen = new Rect(view.Offset, view.Viewport.Size);
            foreach (var index in Enumerable.Range(0, list.ChildCount).Where(index => plan.BoxOf(index).Overlaps(seen)))
            {
                // A cell is named after the index it shows, which is how it is found here and
                // parsed below.
                var cell = view.Content.Find(index.ToString());
                Assert.True(cell.Active);
                Assert.Equal(0, Vector2.Distance(plan.BoxOf(index).Min, cell.ScreenRect.Min - view.Content.ScreenRect.Min), 0.1);
            }
            // Cells just outside the view may be active, but only for entries that exist. An
            // active template would fail too, since "Row" is no number.
            var shown = view.Content.Children.Where(cell => cell.Active);
            Assert.All(shown, cell => Assert.InRange(int.Parse(cell.Name), 0, list.ChildCount - 1));
        }
    }

    [Fact]
    public void An_entry_is_scrolled_to_where_the_first_one_rests_as_far_as_the_list_reaches()
    {
        var list = NewList(new() { Spacing = new(3, 10), Padding = new(0, 20, 0, 30) }, 50);
        list.SetPosition(17);
        Assert.Equal(ViewBox.Y + 20, list.CellOf(17)!.ScreenRect.Y);

        // The last entry can't rise to the top, because the list ends 30 below it, so it rests
        // against the lower edge.
        list.SetPosition(49);
        Assert.Equal(ViewBox.Max.Y - 30, list.CellOf(49)!.ScreenRect.Max.Y);
        // Two entries need 20 + 210 + 30 = 260 of the 500 in view, which leaves nothing to scroll.
        list.ChildCount = 2;
        Assert.Equal(0, list.Offset);
    }

    [Fact]
    public void A_short_row_can_stand_in_the_middle()
    {
        // The paddings of 35 and 5 are unequal; the middle cell must stand in the centre of the
        // view all the same, not 15 to the right.
        var list = NewList(new() { Axis = Axis.Across, Spacing = new(20), Padding = new(35, 0, 5, 0) }, 0);
        list.HorizontalCenter = true;
        list.ChildCount = 3;
        Assert.Equal(ViewBox.Center.X, list.CellOf(1)!.ScreenRect.Center.X);
    }

    [Fact]
    public void Five_thousand_rows_scroll_without_allocating()
    {
        var node = NewView(new());
        // The picture goes on the template before the list is made, so that the cells copied from
        // it have one to draw.
        node.Find("Viewport/Content/Row").Add<Image>().Load("Piece/well");
        var list = new ItemList<int>(node, cell => new PlainRow(cell));
        list.Show(Enumerable.Range(0, 5000));
        var (view, picture) = (node.Get<ScrollView>()!, new DrawList());

        // 1300 steps of 390 make 507000, more than the 500000 that 5000 rows of 100 take, so the
        // run gets to the last row, as the next assertion confirms.
        Assert.Equal(0, Allocation.OnceWarm(() => Scroll(steps: 1300)));
        Assert.Equal(4999, list.Items.Max(row => row.Data));

        void Scroll(int steps)
        {
            // Brings each run back to the top, so that a repeated one has the same way to go.
            view.JumpTo(Vector2.Zero);
            for (var step = 0; step < steps; step++)
            {
                view.JumpTo(view.Offset + new Vector2(0, 390));
                Stage.Step();
                picture.Build(Stage.Root, 1);
            }
        }
    }

    [Fact]
    public void The_effects_of_rows_end_at_the_edges_of_the_list()
    {
        var list = NewList(new(), 20);
        // Half of the first row is now above the edge, so an effect on it reaches out of the list
        // unless it is clipped.
        list.Offset = CellSide / 2;
        FxDao.Instance.Play(list.CellOf(0)!, TableSet.Shared.All<GMEffectInfo>().First(row => row.UIAssetsName.Length > 0).Id, order: 5);
        Device.Wait(0.1);

        var picture = new DrawList();
        picture.Build(Stage.Root, 1);
        // Assert.All passes on an empty collection, so something must be known to have been drawn.
        Assert.NotEmpty(picture.Runs.ToArray());
        Assert.All(picture.Runs.ToArray(), run => Assert.Equal(ViewBox, run.Clip));
    }

    /// <summary>
    /// Entry 31 holds 100 + 31 = 131. After ShowFromTop the list is back at its start and entry 1
    /// holds 201, so a row that kept its old data would report a wrong number.
    /// </summary>
    [Fact]
    public void A_tap_on_a_recycled_row_reports_what_it_shows_now()
    {
        var tapped = new List<int>();
        var list = new ItemList<int>(NewView(new()), cell => new Row(cell)) { callback = tapped.Add };
        list.Show(Enumerable.Range(100, 50));
        list.ScrollList.SetPosition(30);
        Device.Tap(list.ScrollList.CellOf(31)!);
        list.ShowFromTop(Enumerable.Range(200, 50));
        Device.Tap(list.ScrollList.CellOf(1)!);
        Assert.Equal([131, 201], tapped);
    }

    /// <summary>
    /// The first row hears the first, second and fourth announcement, the second row only the
    /// first, as Show([3]) puts it out of use. Subscribing happens in OnEnable, so one that
    /// outlived the hiding of the form would count double after its return.
    /// </summary>
    [Fact]
    public void An_item_hears_events_only_while_it_is_in_sight()
    {
        var form = new Node("Form", Stage.Root);
        var group = new ItemGroup<int>(new Node("Row", form), copy => new Row(copy));
        group.Show([1, 2]);
        var rows = group.Items.Cast<Row>().ToArray();
        Device.Step();
        Announce();
        group.Show([3]);
        Announce();
        form.Active = false;
        Announce();
        form.Active = true;
        Announce();
        Assert.Equal([3, 1], rows.Select(row => row.Heard));

        void Announce() => GMNotification.PushNow(this, Constant.Notification.EventId_RefreshMoney);
    }

    [Fact]
    public void Every_list_of_the_layouts_reaches_from_its_first_row_to_its_last()
    {
        const int Count = 60;
        var screen = new Node { SizeDelta = Canvas.Size };
        var views = Layouts.All.SelectMany(path => Layouts.Instantiate(path, screen).GetAllInChildren<ListLayout>());
        // ToArray instantiates the layouts before the first list starts to add cells of its own.
        Assert.All(views.Select(layout => layout.Node).ToArray(), view =>
        {
            var list = ScrollList.On(view);
            list.ChildCount = Count;
            Assert.True(Shows(0));
            list.BackBottom();
            Assert.True(Shows(Count - 1));

            // An entry without a cell counts as not shown.
            bool Shows(int index) => list.CellOf(index)?.ScreenRect.Overlaps(view.Get<ScrollView>()!.Viewport.ScreenRect) == true;
        });
    }

    /// <summary>
    /// Builds List, Viewport, Content and Row, the names by which the tests find the parts. The Row
    /// carries a Button so that its copies can be tapped.
    /// </summary>
    static Node NewView(ListLayout layout)
    {
        var node = new Node("List", Stage.Root);
        node.PlaceInCorner(ViewBox);
        var viewport = new Node("Viewport", node) { Clips = true };
        var content = new Node("Content", viewport);
        viewport.Stretch();
        content.Stretch();
        new Node("Row", content) { SizeDelta = new(CellSide) }.Add<Button>();
        node.Add(new ScrollView { Horizontal = layout.Axis == Axis.Across, Vertical = layout.Axis == Axis.Down });
        node.Add(layout);
        return node;
    }

    ScrollList NewList(ListLayout layout, int count)
    {
        var list = ScrollList.On(NewView(layout));
        // Listens before the count is set, or the first filling would go unnoticed.
        list.onItemRender += (index, _) => rendered.Add(index);
        list.ChildCount = count;
        return list;
    }

    int[] Rendered()
    {
        var indices = rendered.ToArray();
        rendered.Clear();
        return indices;
    }

    sealed class PlainRow(Node node) : ItemRender<int>(node);

    sealed class Row(Node node) : ItemRender<int>(node)
    {
        public int Heard { get; private set; }

        protected override void OnEnable() => Events.On(Constant.Notification.EventId_RefreshMoney, () => Heard++);
    }
}
