/*
 * Renders SVG drawings into interface sprites on two sheets: rows with a margin other than zero go
 * to the sliced one, the rest to the whole one. Both paint at zoom 1, pack, and pass the sprites
 * to Add, which attaches margins and bleed and, where a row asks for it, a sharper version. The
 * sliced sheet also begins with a white and a transparent sprite.
 */
using Svg.Skia;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The pieces of the interface: <c>pieces/*.svg</c>, with their margins in <c>pieces.tsv</c>.</summary>
sealed class PieceBaker(ContentBuild build)
{
    /// <summary>The name of the transparent sprite.</summary>
    public const string Blank = "blank";

    const string White = "Piece/white";
    const int PlainSide = 4;

    readonly List<RecipeRow> rows = RecipeRow.ReadAll(build, "art/pieces.tsv");

    public IEnumerable<Sheet> Sheets() =>
    [
        new("pieces-sliced", () => rows.Where(IsSliced).SelectMany(Inputs), BakeSliced),
        new("pieces-whole", () => rows.Where(IsWhole).SelectMany(Inputs), BakeWhole),
    ];

    public RecipeRow? Find(string name) => rows.Find(row => row.Name == name);

    /// <summary>
    /// The drawing's full text is the input, so an edit to the SVG counts even when its row is
    /// unchanged.
    /// </summary>
    public IEnumerable<string> Inputs(RecipeRow row) => [row.Text, Drawing(row)];

    public Bitmap Paint(RecipeRow row) => Paint(row, zoom: 1);

    Bitmap Paint(RecipeRow row, int zoom)
    {
        using var svg = new SKSvg();
        var drawing = svg.FromSvg(Drawing(row)) ?? throw row.Line.Mistake("its SVG file draws nothing");
        var (width, height) = ((int)MathF.Ceiling(drawing.CullRect.Width), (int)MathF.Ceiling(drawing.CullRect.Height));
        // Sizes are rounded up first: a drawing 31.2 wide counts as 32, and the table must say 32.
        if (width != row.Number("width") || height != row.Number("height")) throw row.Line.Mistake($"its SVG file is {width} x {height}");
        // At least one pixel must remain to stretch: at a width of 32, margins of 16 and 16 are
        // refused, 15 and 16 pass.
        if (Slices(row).Sum.X >= width || Slices(row).Sum.Y >= height) throw row.Line.Mistake("its margins leave no middle");
        var picture = Bitmap.Draw(width * zoom, height * zoom, canvas =>
        {
            canvas.Scale(zoom);
            canvas.DrawPicture(drawing);
        });
        return row["painted"] == "" ? picture : new Raster(picture).Overpaint(zoom).ToBitmap();
    }

    static Sides Slices(RecipeRow row) => new(row.Number("left"), row.Number("top"), row.Number("right"), row.Number("bottom"));

    static bool IsSliced(RecipeRow row) => Slices(row) != default;

    static bool IsWhole(RecipeRow row) => !IsSliced(row);

    string Drawing(RecipeRow row) => Path.Combine(build.Content, "art/pieces", $"{row.Name}.svg") is var file && File.Exists(file)
        ? File.ReadAllText(file)
        : throw row.Line.Mistake($"there is no file pieces/{row.Name}.svg");

    void BakeWhole(SheetWriter sheet) => Add(sheet, rows.Where(IsWhole), sheet.Pack(PageStyle.Shrinkable, PaintAll(rows.Where(IsWhole))));

    void BakeSliced(SheetWriter sheet)
    {
        var white = new Bitmap(PlainSide, PlainSide);
        // Filling every byte with 255 makes the pixels white and opaque at once, whatever the
        // channel order.
        Array.Fill(white.Bytes, byte.MaxValue);
        var pieces = rows.FindAll(IsSliced);
        // The two plain sprites must stay first, as they are picked out by index below and the
        // pieces are taken from the third on.
        var sprites = sheet.Pack(PageStyle.Exact, [(White, white), (Blank, new(PlainSide, PlainSide)), .. PaintAll(pieces)]);
        sheet.Catalog.Add(sprites[0]);
        sheet.Catalog.Add(sprites[1] with { KeepsLayoutSize = true });
        Add(sheet, pieces, sprites[2..]);
    }

    List<(string, Bitmap)> PaintAll(IEnumerable<RecipeRow> pieces) => SheetWriter.PaintAll(pieces, "Piece/{0}", Paint);

    void Add(SheetWriter sheet, IEnumerable<RecipeRow> pieces, Sprite[] sprites)
    {
        // Rows and sprites are paired by position, so callers must pass the rows in the order in
        // which they were packed.
        foreach (var (row, sprite) in pieces.Zip(sprites))
        {
            var piece = sprite with { Slices = Slices(row), Bleed = row.Number("bleed") };
            // The larger version is rendered from the SVG again, which keeps edges crisp where
            // enlarging the packed pixels would blur them.
            sheet.Catalog.Add(row["enlarged"] == "" ? piece : sheet.Sharpened(piece, Paint(row, SheetWriter.SharperZoom)));
        }
    }
}
