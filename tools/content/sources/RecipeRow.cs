using SkiaSharp;

namespace Tavoro.Content;

/// <summary>One line of a tab-separated file whose first line names the columns.</summary>
sealed class RecipeRow
{
    readonly string[] columns;
    readonly string[] cells;

    RecipeRow(string file, int number, string[] columns, string text)
    {
        this.columns = columns;
        cells = text.Split('\t', StringSplitOptions.TrimEntries);
        Text = text;
        Line = new(file, number, cells[0]);
    }

    public RecipeLine Line { get; }
    public string Text { get; }

    /// <summary>The first cell.</summary>
    public string Name => cells[0];

    /// <summary>The cell of a column; cells missing at the end of the line are empty.</summary>
    public string this[string column] => Array.IndexOf(columns, column) switch
    {
        < 0 => throw Line.Mistake($"there is no column '{column}'"),
        var index => index < cells.Length ? cells[index] : "",
    };

    /// <summary>All rows of a file below the content folder, without empty lines and comments. A name used twice is a fault.</summary>
    public static List<RecipeRow> ReadAll(ContentBuild build, string file)
    {
        var lines = File.ReadAllLines(Path.Combine(build.Content, file));
        if (lines is [])
        {
            build.Fault(file, 1, "expected a line that names the columns");
            return [];
        }

        var columns = lines[0].Split('\t');
        var rows = new List<RecipeRow>();
        var names = new HashSet<string>();
        for (var i = 1; i < lines.Length; i++)
        {
            if (lines[i] is "" or ['#', ..]) continue;
            var row = new RecipeRow(file, i + 1, columns, lines[i]);
            if (names.Add(row.Name)) rows.Add(row);
            else row.Line.Mistake("the name is used twice").ReportTo(build);
        }
        return rows;
    }

    public float Number(string column) =>
        float.TryParse(this[column], out var number) ? number : throw Line.Mistake($"{column} '{this[column]}' is no number");

    /// <summary>A cell of exactly so many whole numbers, between commas.</summary>
    public int[] Integers(string column, int count)
    {
        var parts = this[column].Split(',');
        return parts.Length == count && parts.All(part => int.TryParse(part, out _))
            ? Array.ConvertAll(parts, int.Parse)
            : throw Line.Mistake($"{column} '{this[column]}' must be {count} whole numbers");
    }

    /// <summary>A cell of "x,y,width,height".</summary>
    public SKRectI Box(string column) => Integers(column, 4) is [var x, var y, > 0 and var width, > 0 and var height]
        ? SKRectI.Create(x, y, width, height)
        : throw Line.Mistake($"{column} '{this[column]}' is an empty box");

    /// <summary>A cell of "name:number" entries.</summary>
    public (string Name, float Value)[] Pairs(string column, char separator) =>
    [
        .. this[column].Split(separator, StringSplitOptions.RemoveEmptyEntries).Select(entry =>
            entry.Split(':') is [var name, var text] && float.TryParse(text, out var value)
                ? (name, value)
                : throw Line.Mistake($"'{entry}' in {column} must be name:number")),
    ];

    /// <summary>A cell that holds one of a few words.</summary>
    public string OneOf(string column, params string[] words) => words.Contains(this[column])
        ? this[column]
        : throw Line.Mistake($"{column} '{this[column]}' is none of {string.Join(", ", words)}");
}
