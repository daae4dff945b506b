using System.IO.Compression;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Writes the texture pages of one sheet into a folder, and gathers its sprites and films.</summary>
sealed class SheetWriter(string name, string folder)
{
    /// <summary>The folder of the resources that all pages end up in.</summary>
    public const string PageFolder = "pages";

    /// <summary>A sharper picture has so many times the pixels across.</summary>
    public const int SharperZoom = 2;

    /// <summary>A low level, as it bears on the first build's time and little else.</summary>
    static readonly BrotliCompressionOptions Compression = new() { Quality = 4 };

    int pageCount;

    public SpriteCatalog Catalog { get; } = new();

    /// <summary>Puts pictures on new pages and returns their sprites, in the same order; the caller adds them to the catalogue.</summary>
    public Sprite[] Pack(PageStyle style, params IReadOnlyList<(string Name, Bitmap Pixels)> pictures)
    {
        var sprites = new Sprite[pictures.Count];
        foreach (var plan in PagePlan.Arrange([.. pictures.Select(picture => (picture.Pixels.Width, picture.Pixels.Height))], style))
        {
            var page = new TexturePage($"{PageFolder}/{name}.{pageCount++}.page", plan.Width, plan.Height, style.Mipmapped);
            var pixels = new Bitmap(plan.Width, plan.Height);
            foreach (var (index, x, y) in plan.Spots)
            {
                var (spriteName, picture) = pictures[index];
                CopyWithEdge(picture, pixels, x, y, style.Edge);
                sprites[index] = new(spriteName, page, new(x, y, picture.Width, picture.Height));
            }
            Save(pixels, Path.GetFileName(page.File));
        }
        return sprites;
    }

    /// <summary>Gives a finished sprite its <see cref="Sprite.Sharper"/> from a painting of <see cref="SharperZoom"/>.</summary>
    public Sprite Sharpened(Sprite sprite, Bitmap painting)
    {
        var slices = sprite.Slices;
        var sharper = Pack(PageStyle.Exact, ("", painting))[0] with
        {
            Scale = sprite.Scale / SharperZoom,
            Slices = new(slices.Left * SharperZoom, slices.Top * SharperZoom, slices.Right * SharperZoom, slices.Bottom * SharperZoom),
            Bleed = sprite.Bleed * SharperZoom,
        };
        return sprite with { Sharper = sharper };
    }

    /// <summary>Paints one picture for each row, on all cores.</summary>
    /// <param name="spriteName">A format that takes the row's name.</param>
    public static List<(string Name, Bitmap Pixels)> PaintAll(
        IEnumerable<RecipeRow> rows, string spriteName, Func<RecipeRow, Bitmap> paint) =>
        [.. rows.AsParallel().AsOrdered().Select(row => (string.Format(spriteName, row.Name), row.Line.Blame(() => paint(row))))];

    static void CopyWithEdge(Bitmap picture, Bitmap page, int left, int top, int edge)
    {
        for (var y = -edge; y < picture.Height + edge; y++)
        {
            var source = picture.Row(Math.Clamp(y, 0, picture.Height - 1));
            var target = page.Row(top + y);
            target.Slice(left - edge, edge).Fill(source[0]);
            source.CopyTo(target[left..]);
            target.Slice(left + source.Length, edge).Fill(source[^1]);
        }
    }

    void Save(Bitmap pixels, string file)
    {
        using var stream = new BrotliStream(File.Create(Path.Combine(folder, file)), Compression);
        PagePixels.Write(stream, pixels.Bytes, pixels.Width);
    }
}
