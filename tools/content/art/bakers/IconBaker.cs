/*
 * Bakes icons from glyph outlines in a JSON package, coloured by named materials. Sheets splits
 * the rows into groups of 24; for each icon, Paint resolves the row that holds the shape, builds
 * turned paths with their materials and hands them to an IconPainter. A row may borrow another
 * icon's shape and swap its materials, so shape columns are read from the resolved row and dyes
 * from the icon's own. The glyph file is located and parsed lazily, and shared from then on.
 */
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
        // Deferred until Inputs or a first painting needs it, so constructing the baker does not
        // search the package.
        glyphFile = new(() => sources.Find(new("art/icons.tsv", 1, "glyph"), GlyphPackage, "icons.json"));
        glyphs = new(ReadGlyphs);
    }

    public IEnumerable<Sheet> Sheets() => rows.Chunk(IconsOnSheet).Select(SheetOf);

    public RecipeRow? Find(string name) => rows.Find(row => row.Name == name);

    /// <summary>
    /// Includes the row a shape is borrowed from and the whole materials table, so a change to
    /// either alters the inputs of the icons that depend on it. An unborrowed icon contributes its
    /// own row twice.
    /// </summary>
    public IEnumerable<string> Inputs(params RecipeRow[] icons) =>
        icons.Concat(icons.Select(ShapeOf)).Concat(materials.Values).Select(row => row.Text).Append(Sheet.Stamp(glyphFile.Value));

    public Bitmap Paint(RecipeRow row) => Paint(row, zoom: 1);

    Bitmap Paint(RecipeRow row, int zoom)
    {
        // ShapeOf follows a single link. If the target's glyph is itself "=NAME", that text is
        // looked up as a glyph below and ends in the mistake reported there.
        var (shape, dyes) = (ShapeOf(row), DyesOf(row));
        var turn = Turn(shape["turn"]);
        var body = glyphs.Value.GetValueOrDefault(shape["glyph"]) ?? throw row.Line.Mistake($"there is no glyph '{shape["glyph"]}'");
        // The body is a fragment of SVG, so it is wrapped in one root element to parse as XML. The
        // outline comes from the first "d" attribute found in it.
        var glyph = SKPath.ParseSvgPathData(XElement.Parse($"<g>{body}</g>").Descendants().Attributes("d").First().Value);
        glyph.Transform(turn);
        // The painter owns the glyph's path and those of the areas, and disposes them after
        // painting. They are therefore built afresh for each call and must not be cached.
        using var icon = new IconPainter(new(glyph, Material(Dyed(shape["material"]))), Areas("under"), Areas("parts"));
        return icon.Paint(zoom);

        // A material without a dye keeps its name, so a borrowing icon lists just what differs.
        string Dyed(string material) => dyes.GetValueOrDefault(material, material);

        IconShape[] Areas(string column) =>
        [
            .. shape[column].Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Select(entry => Area(entry, turn, Dyed)),
        ];
    }

    /// <summary>The row that tells an icon's shape: its own, or with the glyph "=NAME" that of another icon.</summary>
    RecipeRow ShapeOf(RecipeRow row) =>
        row["glyph"] is not ['=', .. var other] ? row : Find(other) ?? throw row.Line.Mistake($"no icon has the name in '{row["glyph"]}'");

    /// <summary>What the icon has in place of the materials of another whose shape it takes: "old>new old>new".</summary>
    static Dictionary<string, string> DyesOf(RecipeRow row) => row["glyph"] is not ['=', ..] ? [] : new(row["material"].Split(' ').Select(dye =>
        dye.Split('>') is [var old, var fresh] ? KeyValuePair.Create(old, fresh) : throw row.Line.Mistake($"'{dye}' must be old>new")));

    Sheet SheetOf(RecipeRow[] icons) => new($"icons-{icons[0].Name}", () => Inputs(icons), sheet =>
    {
        var sprites = sheet.Pack(PageStyle.Shrinkable, SheetWriter.PaintAll(icons, "Icon/{0}", Paint));
        // Sprites are matched to rows by position, so Pack must get the pictures in row order. The
        // sharper version is painted again from the outlines, not enlarged from the first.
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
        // PreConcat lets its argument act first, so "flip 90" and "90 flip" both rotate by 90
        // degrees and then mirror. The pivot is the glyph's centre, 256.
        return words.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(SKMatrix.Identity, (turn, word) => word == "flip"
            ? SKMatrix.CreateScale(-1, 1, Middle, Middle).PreConcat(turn)
            : turn.PreConcat(SKMatrix.CreateRotationDegrees(float.Parse(word), Middle, Middle)));
    }

    /// <summary>Reads "material@x,y x,y x,y" (a polygon) or "material@x,y,r" (a circle).</summary>
    IconShape Area(string entry, SKMatrix turn, Func<string, string> dyed)
    {
        if (entry.Split('@') is not [var material, var outline]) throw new InvalidDataException($"'{entry}' must be material@points");
        var points = Array.ConvertAll(
            outline.Split(' ', StringSplitOptions.RemoveEmptyEntries), point => Array.ConvertAll(point.Split(','), float.Parse));
        using var shape = new SKPathBuilder();
        // One point of three numbers is a circle: "256,256,40" has radius 40. Otherwise the first
        // two numbers of each point form a corner.
        if (points is [[var x, var y, var radius]]) shape.AddCircle(x, y, radius);
        else shape.AddPoly([.. points.Select(point => new SKPoint(point[0], point[1]))], true);
        var path = shape.Detach();
        // Areas are written for the unturned glyph and must take the same turn to stay in place on
        // it.
        path.Transform(turn);
        return new(path, Material(dyed(material)));
    }

    Material Material(string name)
    {
        var row = materials.GetValueOrDefault(name) ?? throw new InvalidDataException($"there is no material '{name}'");
        // The colours are parsed inside Blame, so a bad tone is tied to the material's row and not
        // to the icon's.
        return row.Line.Blame(() => new Material(Tone("light"), Tone("middle"), Tone("dark")));

        SKColor Tone(string column) => Colour.Parse(row[column]).ToSkia();
    }
}
