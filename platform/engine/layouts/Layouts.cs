namespace Tavoro.Engine;

/// <summary>The forms, pages and rows of content/layouts, by paths such as "Hero/HeroForm". Each is read once and then cloned.</summary>
public static class Layouts
{
    static readonly ResourceCache<Dictionary<string, Node>> originals = new(() => []);

    /// <summary>The paths of all layouts.</summary>
    public static IEnumerable<string> All
    {
        get
        {
            var folder = ResourceFiles.PathOf("layouts");
            return Directory.EnumerateFiles(folder, "*.layout", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
                .Order(StringComparer.Ordinal);
        }
    }

    public static bool Exists(string path) => originals.Value.ContainsKey(path) || File.Exists(FileOf(path));

    /// <summary>A new copy of a layout. For a missing one there is a line in the log and a placeholder.</summary>
    public static Node Instantiate(string path, Node? parent = null) =>
        Exists(path) ? OriginalOf(path).Clone(parent) : Placeholder(path, parent);

    /// <summary>Reads a layout that will soon be shown, and has the device load the pictures that it starts with.</summary>
    public static void LoadAhead(string path)
    {
        if (Exists(path)) Preload(OriginalOf(path));
    }

    /// <summary>The name of the class that a form's layout gives as its behaviour; empty when it gives none.</summary>
    public static string LogicOf(string path) => Read(path).Get("logic");

    internal static LayoutElement Read(string path)
    {
        using var reader = new BinaryReader(File.OpenRead(FileOf(path)));
        return LayoutElement.Read(reader);
    }

    internal static Node Placeholder(string path, Node? parent)
    {
        var node = new Node(Path.GetFileName(path), parent) { Layout = path, SizeDelta = new(256) };
        node.Add<Image>().Sprite = Art.Placeholder("layout", path, $"'{parent?.Path}'");
        return node;
    }

    static Node OriginalOf(string path)
    {
        var known = originals.Value;
        return known.TryGetValue(path, out var original) ? original : known[path] = NodeBuilder.BuildLayout(path, Read(path));
    }

    static void Preload(Node node)
    {
        if (node.Get<Image>()?.Sprite is { } sprite) Stage.Device.Preload(sprite.Page);
        foreach (var child in node.Children.Where(child => child.Active)) Preload(child);
    }

    static string FileOf(string path) => ResourceFiles.PathOf(LayoutElement.FileOf(path));
}
