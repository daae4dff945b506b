/*
 * Turns rows of effects.tsv into films on one sheet: Inputs stamps a row's text and its picture
 * files, while Bake loads those same files, packs a row's pictures together and catalogues the
 * result.
 */
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The films of <c>effects.tsv</c>, each on a page of its own.</summary>
sealed class EffectBaker(ContentBuild build, SourcePackages sources)
{
    readonly List<RecipeRow> rows = RecipeRow.ReadAll(build, "art/effects.tsv");

    public IEnumerable<Sheet> Sheets() => [new("effects", () => rows.SelectMany(Inputs), Bake)];

    IEnumerable<string> Inputs(RecipeRow row) => Files(row).Select(Sheet.Stamp).Append(row.Text);

    IEnumerable<FileInfo> Files(RecipeRow row) =>
        row["files"].Split(',').Select(file => sources.Find(row.Line, row["package"], row["folder"] + file));

    void Bake(SheetWriter sheet)
    {
        foreach (var row in rows)
        {
            // The column holds milliseconds and FilmFrame takes seconds, so 80 becomes 0.08.
            var (name, seconds) = ($"Effect/{row.Name}", row.Number("frame_ms") / 1000);
            var pictures = Files(row).Select(file => (name, row.Line.Blame(() => Raster.Load(file)).ToBitmap()));
            var sprites = sheet.Pack(PageStyle.Together, [.. pictures]);
            var additive = row.OneOf("blend", "add", "alpha") == "add";
            // The pictures of a row share one name, so this first sprite and the film are both
            // catalogued under it.
            sheet.Catalog.Add(sprites[0]);
            sheet.Catalog.Add(new Film(name, [.. sprites.Select(sprite => new FilmFrame(sprite, seconds))], additive));
        }
    }
}
