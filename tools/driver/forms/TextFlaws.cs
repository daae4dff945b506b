namespace Tavoro.Driver;

/// <summary>Finds the shown texts that are too small to read, overflow their box or are cut off.</summary>
static class TextFlaws
{
    /// <summary>In canvas units, after shrinking and scaling.</summary>
    const int SmallestReadable = 24;

    /// <summary>So many units beyond an edge go unnoticed.</summary>
    const int Leeway = 2;

    const int LongestQuote = 24;

    /// <summary>One line for each flaw below a node; the rows of a list that share a flaw give one.</summary>
    public static List<string> Below(Node top)
    {
        var flaws =
            from node in Shown(top)
            from text in node.Components.OfType<Text>()
            where text is { Enabled: true, BitmapFont: null, Color.A: > 0 }
            from flaw in Of(text, node)
            select (Place: $"{PathOf(node, top)} {flaw}", text.Value);
        return [.. flaws.DistinctBy(flaw => flaw.Place).Select(flaw => $"{flaw.Place}: {Quote(flaw.Value)}")];
    }

    static IEnumerable<Node> Shown(Node node) => node is { Active: true, Alpha: > 0 } ? node.Children.SelectMany(Shown).Prepend(node) : [];

    static IEnumerable<string> Of(Text text, Node node)
    {
        var (letters, smallest) = text.Extent(node.Size);
        var size = MathF.Round(smallest * MathF.Sqrt(MathF.Abs(node.BoxToScreen.GetDeterminant())));
        if (float.IsInfinity(smallest) || size == 0) yield break;
        if (size < SmallestReadable) yield return $"is small ({size})";

        var over = Overhang(letters, new(Vector2.Zero, node.Size));
        if (IsNoticed(over)) yield return $"overflows ({over.X:0} across, {over.Y:0} down)";

        // What lies wholly outside its clip waits there to slide in.
        var onScreen = letters.Bounds(node.BoxToScreen);
        var cut = CutOff(node, onScreen);
        if (IsNoticed(cut) && Vector2.LessThanAll(cut, onScreen.Size)) yield return $"is cut ({cut.X:0} across, {cut.Y:0} down)";
    }

    /// <summary>How much the clips above a node and the screen's edge take away; along the way of a list, that is no loss.</summary>
    static Vector2 CutOff(Node node, Rect letters)
    {
        var (cut, counted) = (Vector2.Zero, Vector2.One);
        for (var above = node; above != null; above = above.Parent)
        {
            if (above.Parent?.Components.OfType<ScrollView>().FirstOrDefault() is { } list && list.Viewport == above)
                counted *= new Vector2(list.Horizontal ? 0 : 1, list.Vertical ? 0 : 1);
            if (above.Clips || above == Stage.Root) cut = Vector2.Max(cut, Overhang(letters, above.ScreenRect) * counted);
        }
        return cut;
    }

    static Vector2 Overhang(Rect inner, Rect outer) =>
        Vector2.Max(Vector2.Zero, Vector2.Max(outer.Min - inner.Min, inner.Max - outer.Max));

    static bool IsNoticed(Vector2 overhang) => overhang.X > Leeway || overhang.Y > Leeway;

    /// <summary>From the top, without the nameless nodes, and with a star for the number of a row.</summary>
    static string PathOf(Node node, Node top) => string.Join('/', node.Path[(top == Stage.Root ? 0 : top.Path.Length)..]
        .Split('/', StringSplitOptions.RemoveEmptyEntries).Select(name => int.TryParse(name, out _) ? "*" : name));

    static string Quote(string value) => (value.Length > LongestQuote ? $"{value[..LongestQuote]}…" : value).ReplaceLineEndings(" ");
}
