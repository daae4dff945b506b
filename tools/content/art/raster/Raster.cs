using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>How a picture is laid on another. All but <see cref="Over"/> only colour what is there already.</summary>
enum Blend { Over, Screen, Multiply, Soft }

/// <summary>A picture in the making: floating point, colours multiplied by alpha. Methods that return nothing change it in place.</summary>
sealed class Raster
{
    public Raster(int width, int height)
    {
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        Pixels = new Vector4[Width * Height];
    }

    public Raster(int width, int height, Func<int, int, Vector4> pixel) : this(width, height)
    {
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                this[x, y] = pixel(x, y);
    }

    public Raster(Bitmap bitmap) : this(bitmap.Width, bitmap.Height)
    {
        var channels = MemoryMarshal.Cast<Vector4, float>(Pixels.AsSpan());
        for (var i = 0; i < channels.Length; i++) channels[i] = bitmap.Bytes[i] / 255f;
    }

    public int Width { get; }
    public int Height { get; }
    public Vector4[] Pixels { get; }

    public ref Vector4 this[int x, int y] => ref Pixels[y * Width + x];

    public static Raster Load(FileInfo file)
    {
        using var codec = SKCodec.Create(file.FullName) ?? throw new InvalidDataException($"{file.Name} is no picture");
        var format = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        if (codec.GetPixels(format, out var bytes) != SKCodecResult.Success) throw new InvalidDataException($"{file.Name} is damaged");

        var raster = new Raster(format.Width, format.Height);
        for (var i = 0; i < raster.Pixels.Length; i++)
            raster.Pixels[i] = (new Vector3(bytes[4 * i], bytes[4 * i + 1], bytes[4 * i + 2]) / 255).Premultiply(bytes[4 * i + 3] / 255f);
        return raster;
    }

    /// <summary>Draws on a clear ground.</summary>
    public static Raster Draw(int width, int height, Action<SKCanvas> draw) => new(Bitmap.Draw(width, height, draw));

    public Bitmap ToBitmap()
    {
        var bitmap = new Bitmap(Width, Height);
        var channels = MemoryMarshal.Cast<Vector4, float>(Pixels.AsSpan());
        // No colour may exceed its alpha, or the pixel would glow when it is drawn.
        for (var i = 0; i < channels.Length; i++) bitmap.Bytes[i] = Colour.ToByte(Math.Min(channels[i], channels[i | 3]));
        return bitmap;
    }

    public Field Measure(Func<Vector4, float> measure) => new(Width, Height, [.. Pixels.Select(measure)]);

    public Field Alpha() => Measure(pixel => pixel.W);

    public void Multiply(Field mask)
    {
        for (var i = 0; i < Pixels.Length; i++) Pixels[i] *= mask.Values[i];
    }

    public void Multiply(Func<int, int, float> mask) => Multiply(new Field(Width, Height, mask));

    /// <summary>Changes every colour as it would be without its alpha.</summary>
    public void Recolour(Func<Vector3, Vector3> change)
    {
        foreach (ref var pixel in Pixels.AsSpan())
            if (pixel.W > 0)
                pixel = Vector3.Clamp(change(pixel.AsVector3() / pixel.W), Vector3.Zero, Vector3.One).Premultiply(pixel.W);
    }

    /// <summary>A part of the picture; what lies outside it is clear.</summary>
    public Raster Crop(int x, int y, int width, int height)
    {
        var part = new Raster(width, height);
        var (left, right) = (Math.Max(0, -x), Math.Min(width, Width - x));
        for (var row = Math.Max(0, -y); left < right && row < height && row + y < Height; row++)
            Array.Copy(Pixels, (row + y) * Width + x + left, part.Pixels, row * width + left, right - left);
        return part;
    }

    public Raster Crop(SKRectI box) => Crop(box.Left, box.Top, box.Width, box.Height);

    /// <summary>A copy with a clear margin on every side.</summary>
    public Raster Pad(int margin) => Crop(-margin, -margin, Width + 2 * margin, Height + 2 * margin);

    public Raster Copy() => Pad(0);

    public Raster Flip(bool across, bool down) => new(Width, Height, (x, y) => this[across ? Width - 1 - x : x, down ? Height - 1 - y : y]);

    /// <summary>The box around all pixels that are more opaque than this.</summary>
    public SKRectI Bounds(float alpha)
    {
        var (left, top, right, bottom) = (Width, Height, 0, 0);
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                if (this[x, y].W > alpha)
                {
                    left = Math.Min(left, x);
                    top = Math.Min(top, y);
                    right = Math.Max(right, x + 1);
                    bottom = y + 1;
                }

        return right == 0 ? new(0, 0, 1, 1) : new(left, top, right, bottom);
    }

    /// <summary>Makes all clear but the largest circle.</summary>
    public void CutRound() => Multiply((x, y) => Curve.Unit(Width / 2f - float.Hypot(x + .5f - Width / 2f, y + .5f - Height / 2f)));

    /// <summary>Lays another picture on this one, with its upper left corner at a point.</summary>
    public void Lay(Raster upper, int left = 0, int top = 0, Blend blend = Blend.Over, float opacity = 1)
    {
        for (var y = Math.Max(0, -top); y < upper.Height && y + top < Height; y++)
            for (var x = Math.Max(0, -left); x < upper.Width && x + left < Width; x++)
                if (upper[x, y] * opacity is { W: > 0 } pixel)
                    this[x + left, y + top] = Mix(pixel, this[x + left, y + top], blend);
    }

    static Vector4 Mix(Vector4 upper, Vector4 lower, Blend blend) => blend switch
    {
        Blend.Over => upper + lower * (1 - upper.W),
        Blend.Screen => (upper * lower.W + lower - upper * lower) with { W = lower.W },
        Blend.Multiply => (upper * lower + lower * (1 - upper.W)) with { W = lower.W },
        _ when lower.W <= 0 => lower,
        _ => (lower * (1 - upper.W) + SoftLight(upper / upper.W, lower / lower.W) * upper.W * lower.W) with { W = lower.W },
    };

    static Vector4 SoftLight(Vector4 upper, Vector4 lower) => (Vector4.One - 2 * upper) * lower * lower + 2 * upper * lower;
}
