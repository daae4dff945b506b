using SkiaSharp;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>
/// The landscapes of <c>places.tsv</c>: the layers of a battle, "Place/NAME-back" and "-front", and three views of them.
/// "-card" announces the place, "-strip" is its row in the world map, "-round" its stage in the strip of maps.
/// </summary>
sealed class PlaceBaker(ContentBuild build, SourcePackages sources, SceneLibrary scenes)
{
    // In canvas units.
    const int CanvasWidth = 1080, BackHeight = 1340, NearTop = 540;
    const int StripWidth = 1000, StripHeight = 256, RoundView = 560, RoundSide = 72;
    static readonly Vector2 CardCorner = new(150, 210), CardSize = new(780, 952);

    /// <summary>Parts near from far: hills stand out against each other, as they hardly do in a hazy painting.</summary>
    const float DepthReach = 30, DepthPower = .36f;

    /// <summary>Pixels for a unit of the back layer, as most paintings hold no more.</summary>
    const float BackZoom = .8f;

    readonly List<RecipeRow> rows = RecipeRow.ReadAll(build, "art/places.tsv");
    readonly Dictionary<string, RecipeRow> lights = RecipeRow.ReadAll(build, "art/lights.tsv").ToDictionary(row => row.Name);

    public IEnumerable<Sheet> Sheets() => rows
        .Select(row => new Sheet($"place-{row.Name}", () => Inputs(row), sheet => row.Line.Blame(() => Bake(sheet, row))))
        .Prepend(new("places-round", () => rows.SelectMany(Inputs), BakeRound));

    IEnumerable<string> Inputs(RecipeRow row) =>
    [
        row.Text, LightOf(row).Text, .. scenes.Inputs(Floor(row)), .. scenes.Inputs(Near(row)),
        .. SceneOf(row) is { } scene ? scenes.Inputs(scene) : [Sheet.Stamp(sources.Find(row))],
    ];

    RecipeRow LightOf(RecipeRow row) =>
        lights.GetValueOrDefault(row["light"]) ?? throw row.Line.Mistake($"there is no light '{row["light"]}'");

    Layer Floor(RecipeRow row) => PictureOf(row, $"floor-{row["region"]}");

    Layer Near(RecipeRow row) => PictureOf(row, $"near-{row["region"]}");

    /// <summary>The composed picture that a place shows, unless it is a painting of a package.</summary>
    Layer? SceneOf(RecipeRow row) => row["package"] == "scene" ? PictureOf(row, row["path"]) : null;

    Layer PictureOf(RecipeRow row, string name) =>
        scenes.Pictures.GetValueOrDefault(name) ?? throw row.Line.Mistake($"there is no picture '{name}'");

    Raster Load(RecipeRow row) =>
        SceneOf(row) is { } scene ? new ScenePainter(scenes).Paint(scene, zoom: 1) : Raster.Load(sources.Find(row));

    void Bake(SheetWriter sheet, RecipeRow row)
    {
        var name = $"Place/{row.Name}";
        var back = PaintBack(row, Load(row));
        var layer = Add($"{name}-back", back, 1 / BackZoom);
        sheet.Catalog.Add(layer with { Name = $"{name}-card", Source = new(layer.Source.Min + CardCorner * BackZoom, CardSize * BackZoom) });
        Add($"{name}-strip", AroundHorizon(row, back, StripWidth, StripHeight), 1 / BackZoom);
        Add($"{name}-front", PaintGround(row, Floor(row), zoom: 1));

        Sprite Add(string title, Raster picture, float scale = 1)
        {
            var sprite = sheet.Pack(PageStyle.Exact, (title, picture.ToBitmap()))[0] with { Scale = scale };
            sheet.Catalog.Add(sprite);
            return sprite;
        }
    }

    void BakeRound(SheetWriter sheet)
    {
        foreach (var sprite in sheet.Pack(PageStyle.Exact, SheetWriter.PaintAll(rows, "Place/{0}-round", Round))) sheet.Catalog.Add(sprite);
    }

    /// <summary>The whole place. In a battle the front layer covers its ground once more, before the enemy.</summary>
    Raster PaintBack(RecipeRow row, Raster painting)
    {
        var view = Continue(painting, row.Box("crop"));
        var back = view.Resize(Curve.Round(CanvasWidth * BackZoom), Curve.Round(BackHeight * BackZoom));
        if (back.Width > view.Width) back.Sharpen(2f * back.Width / view.Width, .5f);
        back.Sharpen(DepthReach, DepthPower);
        Grade(back, row);
        back = new PlaceLight(LightOf(row)).On(back);
        back.Lay(PaintGround(row, Near(row), BackZoom), top: (int)(NearTop * BackZoom));
        var ground = PaintGround(row, Floor(row), BackZoom);
        back.Lay(ground, top: back.Height - ground.Height);
        return back;
    }

    /// <summary>What stands or lies on the ground, in the light of the place.</summary>
    Raster PaintGround(RecipeRow row, Layer picture, float zoom)
    {
        var ground = new ScenePainter(scenes).Paint(picture, zoom);
        new PlaceLight(LightOf(row)).OnGround(ground);
        return ground;
    }

    /// <summary>A part of a painting. Above and below its edges it goes on as its own mirror image, drawn out and blurred.</summary>
    static Raster Continue(Raster painting, SKRectI box)
    {
        const float Softness = 26, Reach = 32, Stretch = 4;
        var part = painting.Crop(box.Left, 0, box.Width, painting.Height);
        if (box.Top >= 0 && box.Bottom <= part.Height) return part.Crop(0, box.Top, box.Width, box.Height);

        var blurred = part.Blur(Softness);
        return new(box.Width, box.Height, (x, y) =>
        {
            var row = y + box.Top;
            var beyond = Math.Max(-row, row - part.Height + 1);
            if (beyond <= 0) return part[x, row];
            var mirrored = row < 0 ? (int)(beyond / Stretch) : part.Height - 1 - (int)(beyond / Stretch);
            return Vector4.Lerp(part[x, mirrored], blurred[x, mirrored], Curve.Smooth(beyond / Reach));
        });
    }

    Bitmap Round(RecipeRow row)
    {
        var picture = AroundHorizon(row, PaintBack(row, Load(row)), RoundView, RoundView).Resize(RoundSide, RoundSide);
        picture.CutRound();
        return picture.ToBitmap();
    }

    /// <summary>The middle of the back layer at the height where the place has most to show; the size is in canvas units.</summary>
    static Raster AroundHorizon(RecipeRow row, Raster back, float width, float height)
    {
        var (columns, lines) = ((int)(width * BackZoom), (int)(height * BackZoom));
        return back.Crop((back.Width - columns) / 2, (int)(row.Number("horizon_y") * BackZoom) - lines / 2, columns, lines);
    }

    static void Grade(Raster picture, RecipeRow row)
    {
        const float MiddleGrey = .502f;
        var (brightness, saturation) = (row.Number("brightness"), row.Number("saturation"));
        var (tint, amount) = (Colour.Parse(row["tint"]), row.Number("tint_amount"));
        picture.Recolour(colour => Vector3.Lerp(colour.Saturate(saturation), tint * colour.Lightness() / MiddleGrey, amount) * brightness);
    }
}
