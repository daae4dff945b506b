/*
 * Bakes a figure's row twice: heads share sheets of up to 49, and the body gets a sheet of its
 * own. Both routes make a FigurePainter from the row and its painting, and both count the row's
 * text and the painting's stamp as inputs.
 */
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The painted figures of <c>figures.tsv</c> and their round heads.</summary>
sealed class FigureBaker(ContentBuild build, SourcePackages sources)
{
    const int HeadsOnSheet = 49;

    readonly List<RecipeRow> rows = RecipeRow.ReadAll(build, "art/figures.tsv");

    public IEnumerable<Sheet> Sheets() => rows.Chunk(HeadsOnSheet).Select(Heads).Concat(rows.Select(Figure));

    /// <summary>
    /// The first row of the chunk names the sheet: with 60 rows the second sheet is named after row
    /// 50, and a row inserted before that renames it.
    /// </summary>
    Sheet Heads(RecipeRow[] figures) => new($"heads-{figures[0].Name}", () => figures.SelectMany(Inputs), sheet =>
    {
        var heads = SheetWriter.PaintAll(figures, "Head/{0}", row => Painter(row).Head().ToBitmap());
        foreach (var sprite in sheet.Pack(PageStyle.Shrinkable, heads)) sheet.Catalog.Add(sprite);
    });

    Sheet Figure(RecipeRow row) => new($"figure-{row.Name}", () => Inputs(row), sheet =>
    {
        var painter = Painter(row);
        var sprite = sheet.Pack(PageStyle.Shrinkable, ($"Figure/{row.Name}", row.Line.Blame(painter.Figure).ToBitmap()))[0];
        var faces = Enum.Parse<Facing>(row.OneOf("faces", "front", "left", "right"), ignoreCase: true);
        sheet.Catalog.Add(sprite with { Stance = new(painter.Foot, faces, painter.IsWhole) { StageScale = row.Number("scale") } });
    });

    IEnumerable<string> Inputs(RecipeRow row) => [row.Text, Sheet.Stamp(sources.Find(row))];

    FigurePainter Painter(RecipeRow row) => new(row, sources.Find(row));
}
