/*
 * Checks the node tree and what hangs on it: the order of component callbacks, coordinates, path
 * lookup, automatic layout, drawing order and placeholders. The last two tests cover the
 * Preferences file, which needs no node. Spy records its callbacks for the first test; Box and
 * Draw from the base class supply nodes and draw lists for the others.
 */
namespace Tavoro.Tests;

public class NodeTests : EngineTest
{
    [Fact]
    public void Components_hear_their_life_in_order_even_when_one_destroys_its_node()
    {
        // Under an inactive parent the component isn't even awakened, so the list of calls is
        // still empty.
        var parent = new Node("parent", Stage.Root) { Active = false };
        var spy = new Node("child", parent).Add<Spy>();
        Assert.Empty(spy.Calls);

        parent.Active = true;
        Device.Step();
        parent.Active = false;
        Device.Step();
        parent.Active = true;
        // The node is destroyed from inside its own update. Disable and destroy must follow, and
        // the second step must add nothing. Start appears once, although the node was enabled
        // twice.
        spy.OnUpdate = parent.Destroy;
        Device.Step(2);
        Assert.Equal("awake enable start update disable enable update disable destroy", string.Join(' ', spy.Calls));
        Assert.Empty(Stage.Root.Children);
    }

    [Fact]
    public void Places_agree_between_the_coordinate_systems()
    {
        var parent = Box("parent", 100, 200, 400, 300);
        var child = Box("child", 10, 20, 100, 50, parent);
        Assert.Equal(new(110, 220, 100, 50), child.ScreenRect);
        // The child's centre is at (160, 245) from the upper left corner. Position counts from the
        // middle of the 1080 by 1920 canvas with Y upwards, which gives (-380, 715).
        AssertNear(new(160 - 540, 960 - 245), child.Position);

        parent.Scale = new(-2, 2);
        parent.Rotation = 30;
        // A world unit is 100 canvas units, so (1.5, -2) becomes (150, -200), even under a parent
        // that is mirrored, scaled and turned.
        child.WorldPosition = new(1.5f, -2);
        AssertNear(new(150, -200), child.Position);
        AssertNear(new(7, 9), child.ToLocal(child.ToCanvas(new(7, 9))));

        child.SetParent(Stage.Root, keepPlace: true);
        // The child is anchored to the upper left corner, which lies at (-540, 960) from the
        // middle. Adding that turns the anchored position into the one kept.
        AssertNear(new(150, -200), child.AnchoredPosition + new Vector2(-540, 960));
    }

    [Fact]
    public void A_missing_path_names_its_layout()
    {
        var gallery = Layouts.Instantiate("Common/Gallery", Stage.Root);
        var fault = Assert.Throws<MissingNodeException>(() => gallery.Find("Settings").Find<Button>("Name"));
        Assert.Equal("Common/Gallery.xml has no Button at 'Name' below 'Settings'", fault.Message);
    }

    [Fact]
    public void A_fitted_column_follows_its_texts_and_keeps_its_corner()
    {
        var column = Box("column", 100, 100, 200, 0);
        column.Add(new LineGroup { Axis = Axis.Down, Spacing = 10, Padding = new(5), StretchesWidth = true });
        column.Add(new ContentFit { FitsHeight = true, KeepsCorner = true });
        var (first, second) = (Paragraph("一二三"), Paragraph("四"));
        Device.Step();
        // The column starts at 100 with a padding of 5; a line is 69 high and the spacing is 10.
        AssertNear(new(105, 105 + 69 + 10), second.Node.ScreenRect.Min);

        first.Value = "一二三四五六七";
        Device.Step();
        // Padding leaves a width of 190, enough for three letters of size 50, so seven letters
        // take three lines.
        AssertNear(new(105, 105 + 3 * 69 + 10), second.Node.ScreenRect.Min);

        first.Node.Active = false;
        column.LayoutNow();
        // A hidden text takes its spacing with it. One line and two paddings make 79, and the
        // corner stays at 100.
        AssertNear(new(300, 179), column.ScreenRect.Max);

        Text Paragraph(string value)
        {
            var node = new Node("text", column);
            node.Add(new ContentFit { FitsHeight = true });
            return node.Add(new Text { Value = value, FontSize = 50, Wraps = true });
        }
    }

    [Fact]
    public void Order_counts_from_the_form_and_a_clip_holds_at_any_order()
    {
        var form = Box("form", 0, 0, 500, 500);
        form.SortingOrder = 100;
        form.Clips = true;
        // The offset adds to the form's 100 and gives 102, above the 101 of "between". The box
        // sticks out of the form by 100, so its clip must hold there too.
        Paint(Box("lifted", 400, 0, 200, 10, form), 3).OrderOffset = 2;
        Paint(Box("plain", 0, 0, 10, 10, form), 1);
        Paint(Box("between", 0, 0, 10, 10), 2).SortingOrder = 101;
        Paint(Box("outside", 600, 0, 10, 10, form), 4);

        var list = Draw();
        // The red channel tells which box a vertex belongs to. The mark 4 is absent, as its box
        // lies wholly outside the clip.
        Assert.Equal([1, 2, 3], list.Vertices.ToArray().Select(vertex => (int)vertex.Color.R).Distinct());
        Assert.Equal(new(0, 0, 500, 500), list.Runs[^1].Clip);

        static Node Paint(Node node, byte mark) => node.Add(new Image { Sprite = Art.White, Color = new(mark, 0, 0) }).Node;
    }

    [Fact]
    public void A_missing_sprite_says_who_asked_and_shows_a_placeholder()
    {
        Box("Portrait", 0, 0, 50, 50).Add<Image>().Load("Head/nobody");
        Watch.ExpectDefect("Missing sprite 'Head/nobody', asked for by 'Portrait'");
        // Four vertices are one rectangle, the placeholder.
        Assert.Equal(4, Draw().Vertices.Length);
    }

    [Fact]
    public void Preferences_survive_a_restart_and_a_broken_file_is_kept()
    {
        using var folder = new TempFolder();
        var file = folder["preferences.json"];
        new Preferences(file) { ["名字"] = "剑\"心" }.Save();
        Assert.Equal("剑\"心", new Preferences(file)["名字"]);

        File.WriteAllText(file, "{\"half\": ");
        // A file that can't be read counts as empty, and its text is kept beside it under another
        // name.
        Assert.Empty(new Preferences(file).Keys);
        Assert.Equal("{\"half\": ", File.ReadAllText(file + ".broken"));
    }

    [Fact]
    public void Preferences_that_cant_be_saved_say_so_and_leave_no_draft()
    {
        using var folder = new TempFolder();
        // A folder stands where the file should go, so saving has to fail, and nothing else may be
        // left next to it.
        var file = Directory.CreateDirectory(folder["preferences.json"]).FullName;
        Assert.False(new Preferences(file) { ["name"] = "sword" }.Save());
        Assert.Equal([file], Directory.GetFileSystemEntries(folder.Path));
    }

    sealed class Spy : Component
    {
        public List<string> Calls { get; } = [];
        public Action? OnUpdate { get; set; }

        void Note(string call) => Calls.Add(call);

        protected override void Awake() => Note("awake");

        protected override void OnEnable() => Note("enable");

        protected override void Start() => Note("start");

        protected override void OnDisable() => Note("disable");

        protected override void OnDestroy() => Note("destroy");

        /// <summary>
        /// Notes the call before running the action, so what the action sets off comes after
        /// "update" in the list.
        /// </summary>
        protected override void Update()
        {
            Note("update");
            OnUpdate?.Invoke();
        }
    }
}
