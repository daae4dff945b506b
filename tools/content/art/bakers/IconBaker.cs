using System.Text.Json;
using System.Xml.Linq;
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>The icons of <c>icons.tsv</c>: glyphs, painted in the materials of <c>materials.tsv</c>.</summary>
sealed class IconBaker
{
    const string GlyphPackage = "@iconify-json/game-icons";

    /// <summary>Icons are baked at twice their native size, as most are shown larger than that.</summary>
    const float Scale = .5f;

    const int IconsOnSheet = 24;

    readonly List<RecipeRow> rows;
    readonly Dictionary<string, RecipeRow> materials;
    readonly Lazy<FileInfo> glyphFile;
    readonly Lazy<Dictionary<string, string>> glyphs;

    public IconBaker(ContentBuild build, SourcePackages sources)
    {
        rows = RecipeRow.ReadAll(build, "art/icons.tsv");
        materials = RecipeRow.ReadAll(build, "art/materials.tsv").ToDictionary(row => row.Name);
        glyphFile = new(() => sources.Find(new("art/icons.tsv", 1, "glyph"), GlyphPackage, "icons.json"));
        glyphs = new(ReadGlyphs);
    }

    public IEnumerable<Sheet> Sheets() => rows.Chunk(IconsOnSheet).Select(SheetOf);

    public RecipeRow? Find(string name) => rows.Find(row => row.Name == name);

    public IEnumerable<string> Inputs(params RecipeRow[] icons) =>
        icons.Concat(materials.Values).Select(row => row.Text).Append(Sheet.Stamp(glyphFile.Value));

    public Bitmap Paint(RecipeRow row) => Paint(row, zoom: 1);

    Bitmap Paint(RecipeRow row, int zoom)
    {
        var turn = Turn(row["turn"]);
        var body = glyphs.Value.GetValueOrDefault(row["glyph"]) ?? throw row.Line.Mistake($"there is no glyph '{row["glyph"]}'");
        var glyph = SKPath.ParseSvgPathData(XElement.Parse($"<g>{body}</g>").Descendants().Attributes("d").First().Value);
        glyph.Transform(turn);
        using var icon = new IconPainter(new(glyph, Material(row["material"])), Areas(row["under"], turn), Areas(row["parts"], turn));
        return icon.Paint(zoom);
    }

    Sheet SheetOf(RecipeRow[] icons) => new($"icons-{icons[0].Name}", () => Inputs(icons), sheet =>
    {
        var sprites = sheet.Pack(PageStyle.Shrinkable, SheetWriter.PaintAll(icons, "Icon/{0}", Paint));
        foreach (var (row, sprite) in icons.Zip(sprites))
            sheet.Catalog.Add(sheet.Sharpened(sprite with { Scale = Scale }, Paint(row, SheetWriter.SharperZoom)));
    });

    Dictionary<string, string> ReadGlyphs()
    {
        using var file = JsonDocument.Parse(File.ReadAllBytes(glyphFile.Value.FullName));
        return file.RootElement.GetProperty("icons").EnumerateObject()
            .ToDictionary(glyph => glyph.Name, glyph => glyph.Value.GetProperty("body").ToString());
    }

    // Shapes are turned, not the canvas, so that light and shadow keep their side. Mirroring comes last wherever it is written.
    static SKMatrix Turn(string words)
    {
        const float Middle = IconPainter.GlyphSide / 2;
        return words.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(SKMatrix.Identity, (turn, word) => word == "flip"
            ? SKMatrix.CreateScale(-1, 1, Middle, Middle).PreConcat(turn)
            : turn.PreConcat(SKMatrix.CreateRotationDegrees(float.Parse(word), Middle, Middle)));
    }

    IconShape[] Areas(string list, SKMatrix turn) =>
        [.. list.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(entry => Area(entry, turn))];

    /// <summary>Reads "material@x,y x,y x,y" (a polygon) or "material@x,y,r" (a circle).</summary>
    IconShape Area(string entry, SKMatrix turn)
    {
        if (entry.Split('@') is not [var material, var outline]) throw new InvalidDataException($"'{entry}' must be material@points");
        var points = Array.ConvertAll(
            outline.Split(' ', StringSplitOptions.RemoveEmptyEntries), point => Array.ConvertAll(point.Split(','), float.Parse));
        using var shape = new SKPathBuilder();
        if (points is [[var x, var y, var radius]]) shape.AddCircle(x, y, radius);
        else shape.AddPoly([.. points.Select(point => new SKPoint(point[0], point[1]))], true);
        var path = shape.Detach();
        path.Transform(turn);
        return new(path, Material(material));
    }

    Material Material(string name)
    {
        var row = materials.GetValueOrDefault(name) ?? throw new InvalidDataException($"there is no material '{name}'");
        return row.Line.Blame(() => new Material(Tone("light"), Tone("middle"), Tone("dark")));

        SKColor Tone(string column) => Colour.Parse(row[column]).ToSkia();
    }
}
