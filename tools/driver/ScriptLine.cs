namespace Tavoro.Driver;

/// <summary>One command of a script, and all that stands behind it.</summary>
sealed record ScriptLine(int Number, string Command, string Rest)
{
    public string[] Words => Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The seconds of game time that it may play at most; a second for one that does not wait.</summary>
    public double LongestSeconds => (Command, Words) switch
    {
        ("wait", [var word]) when double.TryParse(word, out var seconds) => seconds,
        ("repeat", [var word, ..]) when int.TryParse(word, out var times) => times * Repeated().Sum(line => line.LongestSeconds),
        ("until" or "toward" or "open", _) => ScriptPlayer.UntilPatience,
        ("forms" or ScriptPlayer.SheetCommand, _) => Layouts.All.Count(),
        _ => 1,
    };

    /// <summary>The commands of a script; empty lines and those that begin with '#' are none.</summary>
    public static List<ScriptLine> ReadAll(string script) =>
    [
        .. from line in script.Split('\n', StringSplitOptions.TrimEntries).Index()
           where line.Item is [not '#', ..]
           select Read(line.Index + 1, line.Item),
    ];

    /// <summary>The commands that a repeat plays, with ';' between them. Another repeat among them takes the rest of the line.</summary>
    public IEnumerable<ScriptLine> Repeated()
    {
        for (var text = Rest[Words[0].Length..].Trim(); text != "";)
        {
            var parts = text.StartsWith(Command, StringComparison.Ordinal) ? [text] : text.Split(';', 2, StringSplitOptions.TrimEntries);
            yield return Read(Number, parts[0]);
            text = parts.ElementAtOrDefault(1) ?? "";
        }
    }

    public override string ToString() => $"line {Number}: {Command} {Rest}".TrimEnd();

    static ScriptLine Read(int number, string text)
    {
        var parts = text.Split(' ', 2, StringSplitOptions.TrimEntries);
        return new(number, parts[0], parts.ElementAtOrDefault(1) ?? "");
    }
}
