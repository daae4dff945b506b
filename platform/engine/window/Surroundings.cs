using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Tavoro.Engine;

/// <summary>
/// What a window shows beside the canvas: there the picture goes on, mirrored at its edge, blurred and dim. The canvas is drawn aside
/// for it, and then into the window; where it fills that, nothing of this happens.
/// </summary>
sealed class Surroundings(GraphicsDevice graphics, Xna.Graphics.Effect shader) : IDisposable
{
    /// <summary>So few pixels beside the canvas stay black.</summary>
    const int Negligible = 16;

    /// <summary>A picture of this size is made smaller by mip levels: for one of the window's size that would cost far more.</summary>
    const int SmallWidth = 180, SmallHeight = 320;

    /// <summary>The blurred picture's size, and the distance between the samples of which each of its pixels is made.</summary>
    const int SoftWidth = 36, SoftHeight = 64, SamplesAcross = 5;
    const float SampleGap = 1.3f;

    /// <summary>The part of the picture that is mirrored at most, and its light beside the canvas and far from it.</summary>
    const float Reach = 0.6f, NearLight = 0.56f, FarLight = 0.2f;

    static readonly Vertex[] whole = [.. Cover(Vector2.Zero, 1)];
    static readonly Vertex[] samples = [.. Enumerable.Range(0, SamplesAcross * SamplesAcross).SelectMany(Sample)];
    static readonly int[] indices = Batcher.QuadIndices(samples.Length / 4);

    readonly VertexDeclaration declaration = CanvasShader.DeclareVertex();
    readonly RenderTarget2D small = Target(graphics, SmallWidth, SmallHeight, mipmapped: true);
    readonly RenderTarget2D soft = Target(graphics, SoftWidth, SoftHeight);
    readonly Vertex[] bands = new Vertex[8];
    RenderTarget2D? picture;

    /// <summary>Whether the canvas leaves room in the window.</summary>
    public static bool Has(in Letterbox letterbox) => RoomOf(letterbox) is var room && Math.Max(room.X, room.Y) >= Negligible;

    /// <summary>Has everything drawn aside from now on, on a picture of the canvas alone.</summary>
    public void Begin(in Letterbox letterbox)
    {
        var (width, height) = (letterbox.Area.Width, letterbox.Area.Height);
        if (picture is null || (picture.Width, picture.Height) != (width, height))
        {
            picture?.Dispose();
            picture = Target(graphics, width, height);
        }
        graphics.SetRenderTarget(picture);
    }

    /// <summary>Puts the picture into the window, amid its surroundings.</summary>
    public void End(in Letterbox letterbox)
    {
        graphics.BlendState = BlendState.Opaque;
        graphics.SetRenderTarget(small);
        Draw(picture!, whole);

        graphics.BlendState = BlendState.AlphaBlend;
        graphics.SetRenderTarget(soft);
        Draw(small, samples);

        graphics.BlendState = BlendState.Opaque;
        graphics.SetRenderTarget(null);
        graphics.Viewport = new(0, 0, letterbox.WindowWidth, letterbox.WindowHeight);
        PlaceBands(letterbox);
        Draw(soft, bands);

        graphics.Viewport = new(Batcher.ToRectangle(letterbox.Area));
        Draw(picture!, whole);
    }

    public void Dispose()
    {
        picture?.Dispose();
        small.Dispose();
        soft.Dispose();
        declaration.Dispose();
    }

    static RenderTarget2D Target(GraphicsDevice graphics, int width, int height, bool mipmapped = false) =>
        new(graphics, width, height, mipmapped, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);

    static Vector2 RoomOf(in Letterbox letterbox) =>
        new(letterbox.WindowWidth - letterbox.Area.Width, letterbox.WindowHeight - letterbox.Area.Height);

    /// <summary>A texture over the whole viewport, moved by a part of its size.</summary>
    static IEnumerable<Vertex> Cover(Vector2 shift, float share) =>
        from corner in (Vector2[])[Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY]
        select new Vertex(corner * Canvas.Size, corner + shift, Light(share) with { A = (byte)(share * byte.MaxValue) }, default);

    // Each is laid over the average of those before it: a sum of so many faint ones would lose most shades.
    static IEnumerable<Vertex> Sample(int number)
    {
        var place = new Vector2(number % SamplesAcross, number / SamplesAcross) - new Vector2(SamplesAcross / 2);
        return Cover(place * SampleGap / new Vector2(SoftWidth, SoftHeight), 1f / (number + 1));
    }

    static Color Light(float share)
    {
        var light = (byte)(share * byte.MaxValue);
        return new(light, light, light);
    }

    void PlaceBands(Letterbox letterbox)
    {
        var (room, area) = (RoomOf(letterbox), letterbox.Area);
        var (size, window) = (new Vector2(area.Width, area.Height), new Vector2(letterbox.WindowWidth, letterbox.WindowHeight));
        var (outward, along) = room.X > room.Y ? (Vector2.UnitX, Vector2.UnitY) : (Vector2.UnitY, Vector2.UnitX);

        // In parts of the picture; an odd pixel of room lies on the far side.
        var depth = Vector2.Dot(outward, (room + Vector2.One) / 2 / size);
        Place(bands.AsSpan(0, 4), Vector2.Zero, -outward);
        Place(bands.AsSpan(4), outward, outward);

        void Place(Span<Vertex> corners, Vector2 edge, Vector2 way)
        {
            corners[0] = Corner(edge, way, 0);
            corners[1] = Corner(edge + along, way, 0);
            corners[2] = Corner(edge + along, way, depth);
            corners[3] = Corner(edge, way, depth);
        }

        Vertex Corner(Vector2 edge, Vector2 way, float distance)
        {
            var pixel = new Vector2(area.X, area.Y) + (edge + way * distance) * size;
            var light = Light(distance == 0 ? NearLight : FarLight);
            return new(pixel / window * Canvas.Size, edge - way * Math.Min(distance, Reach), light, default);
        }
    }

    void Draw(Texture2D texture, Vertex[] quads)
    {
        shader.CurrentTechnique.Passes[0].Apply();
        graphics.Textures[CanvasShader.PageSlot] = texture;
        graphics.ScissorRectangle = graphics.Viewport.Bounds;
        graphics.DrawUserIndexedPrimitives(
            PrimitiveType.TriangleList, quads, 0, quads.Length, indices, 0, quads.Length / 2, declaration);
    }
}
