using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The films of <c>effects.tsv</c>, all on shared pages.</summary>
sealed class EffectBaker(ContentBuild build, SourcePackages sources)
{
    readonly List<RecipeRow> rows = RecipeRow.ReadAll(build, "art/effects.tsv");

    public IEnumerable<Sheet> Sheets() => [new("effects", () => rows.SelectMany(Inputs), Bake)];

    IEnumerable<string> Inputs(RecipeRow row) => Files(row).Select(Sheet.Stamp).Append(row.Text);

    IEnumerable<FileInfo> Files(RecipeRow row) =>
        row["files"].Split(',').Select(file => sources.Find(row.Line, row["package"], row["folder"] + file));

    void Bake(SheetWriter sheet)
    {
        var pictures = rows.SelectMany(Files, (row, file) => ($"Effect/{row.Name}", row.Line.Blame(() => Raster.Load(file)).ToBitmap()));
        var sprites = sheet.Pack(PageStyle.Exact, [.. pictures]).ToLookup(sprite => sprite.Name);
        foreach (var row in rows)
        {
            var (name, seconds) = ($"Effect/{row.Name}", row.Number("frame_ms") / 1000);
            var additive = row.OneOf("blend", "add", "alpha") == "add";
            sheet.Catalog.Add(sprites[name].First());
            sheet.Catalog.Add(new Film(name, [.. sprites[name].Select(sprite => new FilmFrame(sprite, seconds))], additive));
        }
    }
}
