using SkiaSharp;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>
/// The landscapes of <c>places.tsv</c>. Beside "Place/NAME" and "Place/NAME-tall" each has the layers of the battle,
/// "-back" and "-front", and "-round" for the strip of maps.
/// </summary>
sealed class PlaceBaker(ContentBuild build, SourcePackages sources)
{
    const string Crop = "crop_1080x1320", TallCrop = "crop_1080x1920";

    // In canvas units. The front layer fades in from above, so that a figure between the layers sinks into the ground without a seam.
    const float CanvasWidth = 1080, BackHeight = 1340, FrontHeight = 470, FrontFade = 60;
    const int RoundSide = 72;

    readonly List<RecipeRow> rows = RecipeRow.ReadAll(build, "art/places.tsv");

    public IEnumerable<Sheet> Sheets() => rows
        .Select(row => new Sheet($"place-{row.Name}", () => Inputs(row), sheet => Bake(sheet, row)))
        .Prepend(new("places-round", () => rows.SelectMany(Inputs), BakeRound));

    IEnumerable<string> Inputs(RecipeRow row) => [row.Text, Sheet.Stamp(sources.Find(row))];

    void Bake(SheetWriter sheet, RecipeRow row)
    {
        var (name, place) = ($"Place/{row.Name}", Paint(row, Crop));
        sheet.Catalog.Add(sheet.Pack(PageStyle.Exact, (name, place.ToBitmap()))[0]);
        sheet.Catalog.Add(sheet.Pack(PageStyle.Exact, ($"{name}-tall", Paint(row, TallCrop).ToBitmap()))[0]);

        var scale = Math.Max(BackHeight / place.Height, CanvasWidth / place.Width);
        var field = EveningLight.On(place);
        var back = sheet.Pack(PageStyle.Exact, ($"{name}-back", field.ToBitmap()))[0];
        var front = sheet.Pack(PageStyle.Exact, ($"{name}-front", Front(field, scale).ToBitmap()))[0];
        sheet.Catalog.Add(Layer(back, BackHeight, scale));
        sheet.Catalog.Add(Layer(front, FrontHeight, scale));
    }

    void BakeRound(SheetWriter sheet)
    {
        foreach (var sprite in sheet.Pack(PageStyle.Exact, SheetWriter.PaintAll(rows, "Place/{0}-round", Round))) sheet.Catalog.Add(sprite);
    }

    /// <summary>The lower middle of a sprite, as wide as the canvas. It may begin within a pixel, so that the layers agree.</summary>
    static Sprite Layer(Sprite sprite, float height, float scale)
    {
        var size = new Vector2(CanvasWidth, height) / scale;
        var corner = new Vector2(sprite.Source.Center.X - size.X / 2, sprite.Source.Max.Y - size.Y);
        return sprite with { Source = new(corner, size), Scale = scale };
    }

    static Raster Front(Raster place, float scale)
    {
        var height = (int)MathF.Ceiling(FrontHeight / scale);
        var front = place.Crop(0, place.Height - height, place.Width, height);
        front.Multiply((_, y) => Curve.Smooth(y * scale / FrontFade));
        return front;
    }

    Bitmap Round(RecipeRow row)
    {
        var crop = row.Box(Crop);
        var square = SKRectI.Create(crop.Left, crop.MidY - crop.Width / 2, crop.Width, crop.Width);
        var picture = Raster.Load(sources.Find(row)).Crop(square).Resize(RoundSide, RoundSide);
        Grade(picture, row);
        picture.CutRound();
        return picture.ToBitmap();
    }

    Raster Paint(RecipeRow row, string column) => row.Line.Blame(() =>
    {
        var crop = row.Box(column);
        // Never more pixels than the canvas has, and half as many where that takes little enlarging.
        var factor = crop.Width > CanvasWidth ? CanvasWidth / crop.Width : Math.Clamp(CanvasWidth / 2 / crop.Width, 1, 1.6f);
        var picture = Raster.Load(sources.Find(row)).Crop(crop).Resize(factor);
        if (factor > 1.05f) picture.Sharpen(2, .5f);
        Grade(picture, row);
        return picture;
    });

    static void Grade(Raster picture, RecipeRow row)
    {
        const float MiddleGrey = .502f;
        var (brightness, saturation) = (row.Number("brightness"), row.Number("saturation"));
        var (tint, amount) = (Colour.Parse(row["tint"]), row.Number("tint_amount"));
        picture.Recolour(colour => Vector3.Lerp(colour.Saturate(saturation), tint * colour.Lightness() / MiddleGrey, amount) * brightness);
    }
}
