/*
 * Builds a layout for viewing, filled with the values of its "sample" attributes. Show reads a
 * fresh element tree, Fill settles in it which sample each element uses and repeats group
 * templates, and NodeBuilder then builds the nodes, calling Dress for each to apply its sample.
 * Lists and scroll views need laid out sizes, so Dress only notes them in the shared views, and
 * Show deals with them once the node has its parent and layout. List rows go through Fill and
 * Dress again and may add further views.
 */
namespace Tavoro.Engine;

/// <summary>Shows a layout alone, with its samples in place of what game code would set: for looking at it.</summary>
public sealed class LayoutSamples
{
    readonly string state;
    /// <summary>
    /// Used as a stack. Nodes are dressed after their children, so an outer view is added after
    /// those inside it and is taken first.
    /// </summary>
    readonly List<(LayoutElement Element, Node Node)> views = [];

    LayoutSamples(string state) => this.state = state;

    /// <summary>The looks that a layout has.</summary>
    public static IEnumerable<string> States(string path) =>
        Layouts.Read(path).SelfAndDescendants().SelectMany(element => element.Words("state")).Prepend(NodeBuilder.StartState).Distinct();

    /// <summary>
    /// A missing layout gives a placeholder, but a state that the layout doesn't name throws. Fill
    /// may change the tree freely, as Layouts.Read reads the file anew and the cached originals are
    /// not touched.
    /// </summary>
    public static Node Show(string path, Node parent, string state = NodeBuilder.StartState)
    {
        if (!Layouts.Exists(path)) return Layouts.Placeholder(path, parent);
        if (!States(path).Contains(state))
            throw new ArgumentException($"{path}.xml has no state '{state}', only {string.Join(", ", States(path))}");

        var (samples, root) = (new LayoutSamples(state), Layouts.Read(path));
        samples.Fill(root, 0);
        var node = NodeBuilder.BuildLayout(path, root, samples.Dress);
        node.SetParent(parent);
        node.LayoutNow();

        // Outer views first: filling a list adds the views that its rows hold.
        while (samples.views is [.., var (element, view)])
        {
            samples.views.RemoveAt(samples.views.Count - 1);
            samples.Scroll(element, view);
        }
        return node;
    }

    /// <summary>Picks each element's sample for a row, and repeats the templates of groups.</summary>
    void Fill(LayoutElement element, int row)
    {
        // Row 4 of "a|b|c" takes sample 4 % 3 = 1, "b". The choice replaces the whole list, so an
        // element can be filled for one row only; more rows need clones made beforehand.
        if (element.Has("sample") && element.Get("sample").Split('|') is var samples) element.Set("sample", samples[row % samples.Length]);
        var repeats = element.IsGroup && element.Has("sample");
        // Must come before the children are filled: the copies then still hold all samples, and
        // each picks by its own index in the loop below, which counts them too.
        if (repeats) Repeat(element, (int)element.Number("sample"));
        for (var i = 0; i < element.Children.Count; i++)
        {
            // A list's template keeps all its samples: each row picks its own later.
            if (element.Kind != ElementKind.List || element.Children[i].Kind != ElementKind.Clip)
                Fill(element.Children[i], repeats ? i : row);
        }
    }

    /// <summary>
    /// The group needs at least one child, its template. A count of 3 gives "Row", "Row (1)" and
    /// "Row (2)" next to each other, ahead of any other children; a count of 0 keeps the template
    /// but hides it.
    /// </summary>
    static void Repeat(LayoutElement group, int count)
    {
        var template = group.Children[0];
        template.Set("hidden", count > 0 ? "false" : "true");
        for (var i = 1; i < count; i++)
        {
            var copy = template.Clone();
            copy.Set("name", $"{template.Name} ({i})");
            group.Children.Insert(i, copy);
        }
    }

    void Dress(LayoutElement element, Node node)
    {
        // Replaces the start look that NodeBuilder has set. It comes before the sample, so an "on"
        // or other sample of a plain node has the last word.
        if (element.Has("state")) node.Active = element.Words("state").Contains(state);
        if (element.Kind is ElementKind.List or ElementKind.Scroll) views.Add((element, node));

        // A slider that is only a bar has its sample on the filled image.
        var sampled = element.Kind == ElementKind.Slider ? element.SelfAndDescendants().FirstOrDefault(HoldsPart) : element;
        // Fill has left a single sample except in list templates, where the first one stands in
        // until the rows are made.
        if (sampled?.Has("sample") == true) Dress(element.Kind, node, sampled.Get("sample").Split('|')[0]);
    }

    /// <summary>
    /// The slider itself comes first in the search, so its own sample wins over that of a filled
    /// image within it.
    /// </summary>
    static bool HoldsPart(LayoutElement element) => element.Has("sample") && (element.Kind == ElementKind.Slider || element.Has("fill"));

    static void Dress(ElementKind kind, Node node, string sample)
    {
        switch (kind)
        {
            case ElementKind.Node: node.Active = sample == "on"; break;
            case ElementKind.Text: node.Find<Text>("").Value = sample.Replace("\\n", "\n", StringComparison.Ordinal); break;
            case ElementKind.Input: node.Find<InputField>("").Value = sample; break;
            // Must stand before the plain image case: the sample of a filled bar is a number, that
            // of other images names a picture.
            case ElementKind.Image when node.Get<Image>() is { FillWay: not FillWay.None } bar: bar.Fill = float.Parse(sample); break;
            case ElementKind.Image: node.Find<Image>("").Load(sample); break;
            case ElementKind.Figure: Enliven(node.Find<Figure>(""), sample); break;
            case ElementKind.Toggle:
                node.Find<Toggle>("").Group = null;
                node.Find<Toggle>("").SetQuietly(sample == "on");
                break;
            case ElementKind.Slider: node.Find<Slider>("").Value = float.Parse(sample); break;
            case ElementKind.Button when sample == "disabled":
                node.Find<Button>("").Interactable = false;
                node.Grey = true;
                break;
            // Any sample other than "disabled" shows the button pressed.
            case ElementKind.Button: node.Get<Image>()?.Override = node.Find<Button>("").PressedSprite; break;
        }
    }

    /// <summary>Code would not only show such a figure but also play it: it strikes now and then, each at its own pace.</summary>
    static void Enliven(Figure figure, string sample)
    {
        figure.Load(sample);
        // The node's id picks one of five paces: id 7 gives 2.2 + 2 * 0.3 = 2.8. Figures side by
        // side thus don't all strike together.
        Timers.Every(figure.Node.Scope, 2.2f + figure.Node.Id % 5 * 0.3f, () => figure.Animator.Play("attack_4"));
    }

    /// <summary>
    /// A view may be gone by now, because filling an outer list destroys the template row and the
    /// views in it. A scroll view moves by its sample along its axis, and a list takes it as the
    /// number of rows, or 1 without a sample. The list's template is the first child of the
    /// content, which is the first child of its clip.
    /// </summary>
    void Scroll(LayoutElement element, Node node)
    {
        if (node.IsDestroyed) return;
        var view = node.Find<ScrollView>("");
        node.LayoutNow();
        if (element.Kind == ElementKind.Scroll) view.Offset += element.Number("sample") * (view.Vertical ? Vector2.UnitY : Vector2.UnitX);
        else if (element.Children.Find(child => child.Kind == ElementKind.Clip)!.Children[0].Children is [var template, ..])
            FillList(view, template, (int)element.Number("sample", 1));
    }

    void FillList(ScrollView view, LayoutElement template, int count)
    {
        // The template's node gives the row size, so the plan must be made before the children are
        // destroyed.
        var plan = view.Node.Find<ListLayout>("").Plan(view.Viewport.Size, view.Content.Children[0].SizeDelta);
        var size = view.Viewport.Size;
        // The content is at least as long as the viewport: 600 for rows of 400 in all, 1000 for
        // rows of 1000. Across the axis it keeps the viewport's size.
        size[(int)plan.Axis] = Math.Max(size[(int)plan.Axis], plan.LengthOf(count));
        view.Content.DestroyChildren();
        view.Content.PlaceInCorner(new(Vector2.Zero, size));
        for (var i = 0; i < count; i++)
        {
            var element = template.Clone();
            Fill(element, i);
            var row = NodeBuilder.Build(element, null, Dress);
            row.Name = i.ToString();
            // The template may be hidden or belong to another look, but its rows must show.
            row.Active = true;
            // The plan places the rows, so a layout group on the content must pass them over.
            row.IgnoresLayout = true;
            row.SetParent(view.Content);
            row.PlaceInCorner(plan.BoxOf(i));
        }
        view.Node.LayoutNow();
    }
}
