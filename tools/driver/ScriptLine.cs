namespace Tavoro.Driver;

/// <summary>One command of a script, and all that stands behind it.</summary>
sealed record ScriptLine(int Number, string Command, string Rest)
{
    public string[] Words => Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The commands of a script; empty lines and those that begin with '#' are none.</summary>
    public static List<ScriptLine> ReadAll(string script) =>
    [
        .. from line in script.Split('\n', StringSplitOptions.TrimEntries).Index()
           where line.Item is [not '#', ..]
           let parts = line.Item.Split(' ', 2, StringSplitOptions.TrimEntries)
           select new ScriptLine(line.Index + 1, parts[0], parts.ElementAtOrDefault(1) ?? ""),
    ];

    public override string ToString() => $"line {Number}: {Command} {Rest}".TrimEnd();
}
