/*
 * Gives baked pictures the further names listed in the alias table. AddAll sorts the rows, and
 * Expand turns each row with art into pairs of name and art, from a table cell, a {name} pattern
 * or the row as it stands. Add then stores copies of the sprite and any film under the new name.
 * Atlases come last, because they are derived from all names in the catalogue.
 */
using System.Text.RegularExpressions;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Adds the fixed names of <c>aliases.tsv</c> to the catalogue. A row without art is an empty atlas.</summary>
sealed partial class Aliases(ContentBuild build, SpriteCatalog catalog)
{
    const string AnyName = "{name}", NoNativeSize = "no native size", MapsTable = "maps";

    /// <summary>
    /// Taken before any alias is added, so that {name} expands over baked pictures only and the
    /// catalogue can grow meanwhile.
    /// </summary>
    readonly string[] bakedNames = [.. catalog.Names];

    public void AddAll()
    {
        // Where several rows fit a name, the one with more fixed letters comes later and holds.
        var rows = RecipeRow.ReadAll(build, "art/aliases.tsv").OrderBy(row => Wildcard.Replace(row.Name, "").Length);
        // Each row is collected by itself, so one mistake doesn't hide those of later rows.
        foreach (var row in rows) RecipeException.Collect(build, () => Add(row));
        foreach (var name in catalog.Names.Where(name => name.Contains('/'))) catalog.AddAtlas(name[..name.LastIndexOf('/')]);
    }

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Wildcard { get; }

    [GeneratedRegex(@"^table:(?<table>\w+)\.(?<column>\w+)(@(?<row>\d+))?(?<suffix>-\w+)?$")]
    private static partial Regex TableCell { get; }

    void Add(RecipeRow row)
    {
        if (row["art"] == "") catalog.AddAtlas(row.Name);
        else foreach (var (name, art) in Expand(row)) Add(row, name, art);
    }

    void Add(RecipeRow row, string name, string art)
    {
        // The error carries the row's line, which leads to the entry in the table rather than to
        // this code.
        var sprite = catalog.Find(art) ?? throw row.Line.Mistake($"there is no picture '{art}'");
        catalog.Add(sprite with { Name = name, KeepsLayoutSize = sprite.KeepsLayoutSize || row["note"].Contains(NoNativeSize) });
        if (catalog.FindFilm(art) is { } film) catalog.Add(film with { Name = name });
    }

    /// <summary>The names of a row with their art. A number that chooses nothing stays in the name: the catalogue matches it.</summary>
    IEnumerable<(string Name, string Art)> Expand(RecipeRow row)
    {
        // {n} is replaced by each number the table yields, so one row becomes many fixed names.
        if (TableCell.Match(row["art"]) is { Success: true } cell)
            return FromTable(row, cell.Groups).Select(entry => (row.Name.Replace(SpriteCatalog.AnyNumber, entry.Number), entry.Art));
        // Only art that ends in its single {name} is a pattern: "Piece/{name}" splits into
        // "Piece/" and "". For the picture "Piece/well", {name} then becomes "well".
        if (row["art"].Split(AnyName) is not [var prefix, ""]) return [(row.Name, row["art"])];
        return bakedNames.Where(art => art.StartsWith(prefix, StringComparison.Ordinal))
            .Select(art => (row.Name.Replace(AnyName, art[prefix.Length..]), art));
    }

    IEnumerable<(string Number, string Art)> FromTable(RecipeRow row, GroupCollection cell)
    {
        var table = cell["table"].Value;
        var column = ReadColumn(row, table == MapsTable ? "maps.txt" : $"tables/{table}.tsv", cell["column"].Value);
        if (!cell["row"].Success)
            return column.Select(entry => (entry.Id, (table == MapsTable ? "Place/" : "") + entry.Cell + cell["suffix"].Value));
        // Find returns a default pair if no id matches, and its null Cell leads to the error.
        var list = column.Find(entry => entry.Id == cell["row"].Value).Cell ?? throw row.Line.Mistake($"{table} has no row {cell["row"]}");
        // The position in the list, counted from 1, is the number: "a|b" gives 1 for a and 2 for
        // b.
        return list.Split('|').Select((art, index) => ($"{index + 1}", art));
    }

    List<(string Id, string Cell)> ReadColumn(RecipeRow asker, string file, string column)
    {
        var path = Path.Combine(build.Content, file);
        if (!File.Exists(path)) throw asker.Line.Mistake($"there is no table {file}");
        var lines = Array.ConvertAll(File.ReadAllLines(path), line => line.Split('\t'));
        var index = Array.IndexOf(lines[0], column);
        if (index < 0) throw asker.Line.Mistake($"{file} has no column '{column}'");
        // Only rows with a whole number in front are data, which also drops the header. A row too
        // short for the column gives an empty cell.
        return [.. lines.Where(cells => int.TryParse(cells[0], out _)).Select(cells => (cells[0], cells.ElementAtOrDefault(index) ?? ""))];
    }
}
