/*
 * Turns a draw list into graphics calls. The constructor makes the effects and the noise texture
 * and draws once with each effect. After that, Draw clears the window, copies the list's vertices
 * into a buffer kept between frames, binds buffers and states, and walks the runs in list order,
 * choosing an effect, a page and a clip for each. If the window has surroundings, the same pass
 * runs between their Begin and End, with the canvas moved to the upper left corner.
 */
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Tavoro.Engine;

/// <summary>Puts a draw list on the back buffer: one upload of vertices, and one call for each run.</summary>
sealed class Batcher : IDisposable
{
    readonly GraphicsDevice graphics;
    readonly Xna.Graphics.Effect[] effects;
    readonly Texture2D noise;
    /// <summary>
    /// Without the scissor test, the clip that is set for each run would have no effect.
    /// </summary>
    readonly RasterizerState clipping = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    readonly SoftwareRenderer? software = SoftwareRenderer.Find();
    readonly Surroundings surroundings;
    DynamicVertexBuffer? vertices;
    IndexBuffer? indices;

    public Batcher(GraphicsDevice graphics)
    {
        this.graphics = graphics;
        effects = CanvasShader.CreateAll(graphics);
        noise = new(graphics, DissolveNoise.Side, DissolveNoise.Side, mipmap: false, SurfaceFormat.Alpha8);
        noise.SetData(DissolveNoise.Make());
        // Borrows an effect that this class owns, so the effects must be made before it.
        surroundings = new(graphics, effects[(int)ShaderKind.Plain]);
        CompileAll();
    }

    /// <summary>Fills the window. Runs whose page isn't loaded are left out.</summary>
    public void Draw(DrawList list, TextureCache textures, in Letterbox letterbox)
    {
        if (!Surroundings.Has(letterbox))
        {
            DrawCanvas(list, textures, letterbox);
            return;
        }

        surroundings.Begin(letterbox);
        DrawCanvas(list, textures, letterbox.Alone);
        surroundings.End(letterbox);
    }

    public void Dispose()
    {
        surroundings.Dispose();
        // The two buffers stay null until a list with runs has been drawn.
        foreach (var resource in (GraphicsResource?[])[.. effects, noise, clipping, vertices, indices]) resource?.Dispose();
    }

    internal static Xna.Rectangle ToRectangle(PixelBox box) => new(box.X, box.Y, box.Width, box.Height);

    /// <summary>The corners of so many quads as two triangles each.</summary>
    internal static int[] QuadIndices(int quads)
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var all = new int[corners.Length * quads];
        // Index 8 lies in quad 8 / 6 = 1 and is entry 8 % 6 = 2 of the pattern, so it names vertex
        // 1 * 4 + 2 = 6. Quad 1 as a whole gets 4, 5, 6, 4, 6, 7.
        for (var i = 0; i < all.Length; i++) all[i] = i / corners.Length * 4 + corners[i % corners.Length];
        return all;
    }

    void DrawCanvas(DrawList list, TextureCache textures, in Letterbox letterbox)
    {
        graphics.Viewport = new(0, 0, letterbox.WindowWidth, letterbox.WindowHeight);
        graphics.Clear(ClearOptions.Target, Xna.Color.Black, 1, 0);
        if (list.Runs.IsEmpty) return;

        // Narrowed only after the clear, so that the bars around the canvas are black too.
        graphics.Viewport = new(ToRectangle(letterbox.Area));
        // May replace both buffers, so it has to come before SetStates, which binds them.
        Upload(list);
        SetStates();
        var drawn = 0;
        foreach (var run in list.Runs)
        {
            if (textures.Find(run.Page) is not { } texture) continue;
            Use(CanvasShader.KindOf(list, run), texture);
            graphics.ScissorRectangle = ToRectangle(letterbox.ToWindow(run.Clip));
            // A run with FirstQuad 3 and QuadCount 2 starts at index 18 and draws 4 triangles.
            graphics.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 6 * run.FirstQuad, 2 * run.QuadCount);
            if (++drawn % SoftwareRenderer.RunsAtOnce == 0) software?.CatchUp();
        }
    }

    /// <summary>A driver compiles at the first draw, which must not come in the middle of a fight.</summary>
    void CompileAll()
    {
        using var declaration = CanvasShader.DeclareVertex();
        SetStates();
        foreach (var kind in Enum.GetValues<ShaderKind>())
        {
            Use(kind, noise);
            // All three vertices are zero and so lie on one point: the triangle has no area and
            // colours no pixel, but the draw still goes through the driver.
            graphics.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, new Vertex[3], 0, 3, QuadIndices(1), 0, 1, declaration);
        }
    }

    void Upload(DrawList list)
    {
        var store = list.VertexStore;
        // Measured by the whole store, not by the vertices in use, so buffers are replaced only
        // when the store has outgrown them. Both go together, because the indices must reach every
        // quad that the vertices can hold.
        if (vertices is null || vertices.VertexCount < store.Length)
        {
            vertices?.Dispose();
            indices?.Dispose();
            var quadIndices = QuadIndices(store.Length / 4);
            vertices = new(graphics, CanvasShader.DeclareVertex(), store.Length, BufferUsage.WriteOnly);
            indices = new(graphics, IndexElementSize.ThirtyTwoBits, quadIndices.Length, BufferUsage.WriteOnly);
            indices.SetData(quadIndices);
        }
        // Discard gives up the old contents, so the driver needn't wait for a frame that still
        // reads them.
        vertices.SetData(store, 0, list.Vertices.Length, SetDataOptions.Discard);
    }

    void SetStates()
    {
        graphics.SetVertexBuffer(vertices);
        graphics.Indices = indices;
        graphics.BlendState = BlendState.AlphaBlend;
        graphics.DepthStencilState = DepthStencilState.None;
        graphics.RasterizerState = clipping;
        graphics.SamplerStates[CanvasShader.PageSlot] = SamplerState.LinearClamp;
        // Noise coordinates are canvas positions divided by the noise's span and pass 1, so this
        // texture must repeat.
        graphics.SamplerStates[CanvasShader.NoiseSlot] = SamplerState.LinearWrap;
    }

    void Use(ShaderKind kind, Texture2D page)
    {
        // Applying an effect clears the texture slots, so it comes first.
        effects[(int)kind].CurrentTechnique.Passes[0].Apply();
        graphics.Textures[CanvasShader.PageSlot] = page;
        graphics.Textures[CanvasShader.NoiseSlot] = noise;
    }
}
