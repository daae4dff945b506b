/*
 * Turns a tree of layout elements into nodes with their components. Layouts builds its cached
 * originals here, and LayoutSamples passes a callback to dress each node. Build works on one
 * element at a time: it places the node, adds its look and traits, builds the children, and only
 * then adds the control and calls back. That order matters, since children ask whether their
 * parent has a group, and controls use the image and the children that are already there.
 */
namespace Tavoro.Engine;

/// <summary>Makes the nodes and components that a layout's elements stand for.</summary>
static class NodeBuilder
{
    /// <summary>The look in which the game begins.</summary>
    public const string StartState = "start";

    /// <summary>
    /// The callback runs within Build, so it sees the root before its Layout is set and before an
    /// unnamed root takes the last part of the path, such as "HeroForm" for "Hero/HeroForm".
    /// </summary>
    public static Node BuildLayout(string path, LayoutElement root, Action<LayoutElement, Node>? built = null)
    {
        var node = Build(root, null, built);
        node.Layout = path;
        if (node.Name.Length == 0) node.Name = Path.GetFileName(path);
        return node;
    }

    /// <summary>
    /// The callback gets a node when its children and control are complete, so it runs from the
    /// innermost nodes outwards and for the root last.
    /// </summary>
    public static Node Build(LayoutElement element, Node? parent, Action<LayoutElement, Node>? built)
    {
        // An element without a state belongs to the start look. One with "start won" is switched
        // on, one with "won" alone is not, and "hidden" switches off either.
        var node = new Node(element.Name)
        {
            Active = !element.Flag("hidden") && element.Words("state", StartState).Contains(StartState),
            Rotation = -element.Number("turn"),
            Scale = element.Pair("scale", 1),
            Alpha = element.Number("alpha", 1),
            OrderOffset = element.Has("order") ? (int)element.Number("order") : null,
            Clips = element.Kind == ElementKind.Clip,
        };
        // The parent's group is already there, because AddLook runs before the children are built.
        // Without a parent the node counts as outside a group, even if the caller puts it into one
        // later.
        Place(node, element, inGroup: parent?.Get<LayoutGroup>() != null);
        node.SetParent(parent);
        if (element.Has("when")) node.Add(new ShownWhen(element.Get("when") == "on"));
        AddLook(node, element);
        NodeTraits.Add(node, element);

        // Controls find their parts among the children, so they come last.
        foreach (var child in element.Children) Build(child, node, built);
        AddControl(node, element);
        // Comes after the look and the control so that the attribute has the last word; without it
        // the node keeps the value it has.
        if (element.Has("block")) node.TakesPointer = element.Flag("block");
        built?.Invoke(element, node);
        return node;
    }

    /// <summary>
    /// Sets anchors, pivot, position and size. The pivot follows "at" unless it is given: "topleft"
    /// puts both at (0, 1), as anchors count upwards. In a group, an element with its own place is
    /// marked so that the group skips it.
    /// </summary>
    static void Place(Node node, LayoutElement element, bool inGroup)
    {
        var at = element.Choice("at", Alignment.Center);
        node.Pivot = element.Choice("pivot", at).Anchor;
        node.IgnoresLayout = inGroup && element.HasOwnPlace;
        // A stretched node takes its size from its parent, so it returns before a ContentFit could
        // be added.
        if (element.IsStretched(inGroup))
        {
            node.Stretch(element.Sides("margin"));
            return;
        }

        node.AnchorMin = node.AnchorMax = at.Anchor;
        if (element.Has("box")) node.PlaceInCorner(element.Box("box"));
        else
        {
            node.AnchoredPosition = Node.Down(element.Pair("pos"));
            node.SizeDelta = element.Pair("size");
        }

        // A box of "10 20 300 *" is first placed with height 0 and then fitted in height only,
        // growing from its corner. With neither box nor size, both directions are fitted. The fit
        // looks for its content when layout runs, so it may be added before the group or text; if
        // there is none, the size stays.
        if (element.Fits is var (width, height) && (width || height))
            node.Add(new ContentFit { FitsWidth = width, FitsHeight = height, KeepsCorner = element.Has("box") });
    }

    /// <summary>
    /// The first match wins, so a group gets no image even if it names a sprite. Texts and inputs
    /// are handled apart and can have both a picture and a text.
    /// </summary>
    static void AddLook(Node node, LayoutElement element)
    {
        if (element.IsGroup) node.Add(GroupOf(element));
        else if (element.Kind == ElementKind.Figure) AddFigure(node, element);
        else if (element.Kind == ElementKind.Effect) AddEffect(node, element);
        else if (element.Kind == ElementKind.Image || element.Has("sprite")) AddImage(node, element);
        if (element.Kind is ElementKind.Text or ElementKind.Input) node.Add(TextOf(element));
    }

    static void AddControl(Node node, LayoutElement element)
    {
        // Sliders run across unless told otherwise, scroll views and lists down.
        var axis = element.Choice("way", element.Kind == ElementKind.Slider ? Axis.Across : Axis.Down);
        Component? control = element.Kind switch
        {
            ElementKind.Button => new Button
            {
                RestingSprite = node.Get<Image>()?.Sprite,
                PressedSprite = Sprites.Find(element.Get("pressed")),
                DisabledSprite = Sprites.Find(element.Get("disabled")),
            },
            ElementKind.Toggle => new Toggle { Group = element.Has("group") ? element.Get("group") : null },
            ElementKind.Slider => new Slider { Axis = axis },
            ElementKind.Input =>
                new InputField { Hint = element.Get("hint"), Limit = (int)element.Number("limit"), DigitsOnly = element.Flag("digits") },
            ElementKind.Scroll or ElementKind.List => new ScrollView { Horizontal = axis == Axis.Across, Vertical = axis == Axis.Down },
            _ => null,
        };
        if (control != null) node.Add(control);
        if (control is InputField field) field.Value = element.Get("text");
        // The list layout sits beside the scroll view on the same node and shares its axis.
        if (element.Kind == ElementKind.List) node.Add(ListOf(element, axis));
        // A vertical view whose layout brings no "Scrollbar" gets a thumb.
        if (control is ScrollView { Vertical: true } && node.TryFind("Scrollbar") is null) AddThumb(node);
    }

    /// <summary>
    /// The thumb's node stands for no element, so the callback never hears of it. It covers the
    /// whole view.
    /// </summary>
    static void AddThumb(Node scrollView)
    {
        var edge = new Node("", scrollView);
        edge.Stretch();
        edge.Add<ScrollThumb>();
    }

    static void AddImage(Node node, LayoutElement element)
    {
        var image = node.Add(new Image
        {
            Color = TintOf(element),
            FillWay = element.Choice("fill", FillWay.None),
            FlipX = element.Get("flip").Contains('x'),
            FlipY = element.Get("flip").Contains('y'),
            KeepsProportion = element.Flag("keep"),
            Additive = element.Has("blend"),
            IsTiled = element.Flag("tile"),
        });
        // A sprite comes first. A tint alone colours a white picture, but with a sample the image
        // stays empty, since its picture is to be set later.
        if (element.Has("sprite")) image.Load(element.Get("sprite"));
        else if (element.Has("tint") && !element.Has("sample")) image.Sprite = Art.White;
    }

    /// <summary>
    /// Here the mere presence of "flip" mirrors, while an image looks for x and y in its value.
    /// </summary>
    static void AddFigure(Node node, LayoutElement element) =>
        node.Add(new Figure { Mirrored = element.Has("flip") }).Load(element.Get("sprite"));

    // An effect that shows from the start is scenery and goes on; a hidden one waits for code to play it.
    static void AddEffect(Node node, LayoutElement element) =>
        node.Add(new Effect { Color = TintOf(element), Loops = element.Flag("hidden") ? null : true, FillsNode = true })
            .Load(element.Get("effect"));

    /// <summary>
    /// Only a single colour counts as a tint; none or several give white.
    /// </summary>
    static Color TintOf(LayoutElement element) => element.Colors("tint") is [var tint] ? tint : Color.White;

    static Text TextOf(LayoutElement element)
    {
        // One colour is plain, and exactly two make a gradient from top to bottom. With more, the
        // first is used and there is no gradient.
        var colors = element.Colors("colour");
        var text = new Text
        {
            Value = element.Get("text").Replace("\\n", "\n", StringComparison.Ordinal),
            FontSize = element.Number("font", 30),
            SmallestSize = element.Has("shrink") ? element.Number("shrink") : null,
            Weight = element.Choice("weight", FontWeight.Medium),
            LetterSpacing = element.Number("spacing"),
            Wraps = element.Flag("wrap"),
            Padding = element.Sides("pad"),
            Alignment = element.Choice("align", Alignment.Center),
            Color = colors is [var first, ..] ? first : Color.White,
            Gradient = colors is [var top, var bottom] ? (top, bottom) : null,
            OutlineWidth = element.Number("outline"),
            Shadow = element.Number("outline") > 0,
        };
        // The attribute holds width and colour together: Number skips words that begin with #, and
        // Colors takes only those. Without a colour the text keeps its default.
        if (element.Colors("outline") is [var ink]) text.OutlineColor = ink;
        return text;
    }

    /// <summary>
    /// Grids start at the top left, rows at the left and columns at the top, unless "align" says
    /// otherwise. A grid reads "gap" as a pair, so "10 20" is 10 across and 20 down, while a row or
    /// column uses only the first number. Without "perline" a grid gets 0 and takes as many cells
    /// as fit.
    /// </summary>
    static LayoutGroup GroupOf(LayoutElement element)
    {
        var isRow = element.Kind == ElementKind.Row;
        return element.Kind == ElementKind.Grid
            ? new GridGroup
            {
                Padding = element.Sides("pad"),
                Alignment = element.Choice("align", Alignment.TopLeft),
                CellSize = element.Pair("cell", 100),
                Spacing = element.Pair("gap"),
                PerLine = (int)element.Number("perline"),
                CentersRest = element.Get("rest") == "center",
            }
            : new LineGroup
            {
                Padding = element.Sides("pad"),
                Alignment = element.Choice("align", isRow ? Alignment.Left : Alignment.Top),
                Axis = isRow ? Axis.Across : Axis.Down,
                Spacing = element.Number("gap"),
                StretchesWidth = element.Get("stretch") is "width" or "both",
                StretchesHeight = element.Get("stretch") is "height" or "both",
            };
    }

    /// <summary>
    /// Unlike in a grid, a missing "perline" means one per line.
    /// </summary>
    static ListLayout ListOf(LayoutElement element, Axis axis) => new()
    {
        Axis = axis,
        PerLine = (int)element.Number("perline", 1),
        Spacing = element.Pair("gap"),
        Padding = element.Sides("pad"),
        Alignment = element.Choice("align", Alignment.TopLeft),
    };
}
