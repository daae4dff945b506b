namespace Tavoro.Engine;

/// <summary>A named animation of content/art/motions/: curves over its seconds, and the frame events that it reports.</summary>
public sealed class Motion
{
    /// <summary>The resource that the build joins from the folder of the same name.</summary>
    public const string FileName = "motions.xml";

    /// <summary>Stands in for a missing motion, so that whoever waits for its end is not left waiting.</summary>
    internal static readonly Motion Blank = new() { Seconds = 0.5f };

    static readonly ResourceCache<Dictionary<string, Motion>> motions = new(() => ReadAll(ResourceFiles.PathOf(FileName)));

    Curve?[] curves = [];

    public float Seconds { get; private init; }

    /// <summary>Unless told how often to play, it never ends.</summary>
    public bool Loops { get; private init; }

    /// <summary>The move that a small unit made of pictures shows for it.</summary>
    public string Move { get; private init; } = "";

    internal (string Name, float At)[] Events { get; private init; } = [];

    static Dictionary<string, Motion> All => motions.Value;

    public static Motion? Find(string name) => All.GetValueOrDefault(name);

    /// <summary>The motions that are written "repertoire/name", by their short names.</summary>
    public static IEnumerable<string> NamesIn(string repertoire) =>
        All.Keys.Where(name => name.StartsWith($"{repertoire}/", StringComparison.Ordinal)).Select(name => name[(repertoire.Length + 1)..]);

    /// <exception cref="System.Xml.XmlException">Something in the file is wrong.</exception>
    public static Dictionary<string, Motion> ReadAll(string file) => RecipeElement.ReadNamed(file, Read);

    public Pose At(float seconds)
    {
        var pose = default(Pose);
        for (var i = 0; i < curves.Length; i++) pose[(PoseChannel)i] = curves[i]?.At(seconds) ?? 0;
        return pose;
    }

    static Motion Read(RecipeElement recipe)
    {
        var motion = new Motion
        {
            Seconds = recipe.Number("seconds"),
            Loops = recipe.Flag("loop"),
            Move = recipe.Get("move", move => move, "stand"),
            Events = recipe.Get("events", text => Array.ConvertAll(text.Split(' '), ParseEvent), []),
            curves = [.. Enum.GetNames<PoseChannel>().Select(channel => recipe.Curve(channel.ToLowerInvariant()))],
        };
        if (motion.Seconds <= 0) throw recipe.Mistake("needs seconds above 0");
        return motion.Events.All(e => e.At > 0 && e.At <= motion.Seconds)
            ? motion
            : throw recipe.Mistake("an event lies outside its seconds");
    }

    static (string, float) ParseEvent(string text) =>
        text.Split(':') is [var time, var name] ? (name, float.Parse(time)) : throw new FormatException($"'{text}' is not time:name");
}
