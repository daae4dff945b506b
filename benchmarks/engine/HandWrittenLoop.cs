/*
 * Copies a draw list into plain arrays once, in the constructor, and then replays it with direct
 * calls to the graphics device. Draw gives each run its shader pass, texture and clip; DrawPlainly
 * sends the same quads through a sprite batch and ignores the clips. Dispose releases what the
 * constructor and the field initialisers made, but not the textures, which belong to the window's
 * renderer.
 */
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Tavoro.Benchmarks;

/// <summary>The yardstick for drawing: a fixed picture put on the screen with no tree, no layout and no cache of textures.</summary>
sealed class HandWrittenLoop : IDisposable
{
    readonly GraphicsDevice graphics;
    readonly Xna.Graphics.Effect[] effects;
    readonly VertexDeclaration declaration = CanvasShader.DeclareVertex();
    readonly SpriteBatch spriteBatch;
    readonly Vertex[] vertices;
    readonly short[] indices;
    readonly (EffectPass Pass, Texture2D Texture, Xna.Rectangle Clip, int First, int Count)[] runs;
    readonly RasterizerState clipping = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    readonly Xna.Matrix scale;

    /// <summary>Copies a list whose textures are loaded.</summary>
    public HandWrittenLoop(WindowDevice window, DrawList list)
    {
        graphics = window.Surface.Graphics;
        (effects, spriteBatch) = (CanvasShader.CreateAll(graphics), new(graphics));
        scale = Xna.Matrix.CreateScale(window.Surface.Letterbox.PixelsPerUnit);
        vertices = [.. list.Vertices];
        int[] corners = [0, 1, 2, 0, 2, 3];
        // Four vertices make a quad and six indices its two triangles: quad 2 gives 8, 9, 10, 8,
        // 10, 11.
        indices = [.. Enumerable.Range(0, vertices.Length / 4).SelectMany(_ => corners, (quad, corner) => (short)(4 * quad + corner))];
        // Passes, textures and clips are looked up here, so that Draw pays for none of it. The
        // scissor takes window pixels, hence the conversion.
        runs =
        [
            .. from run in list.Runs.ToArray()
               let clip = window.Surface.Letterbox.ToWindow(run.Clip)
               let pass = effects[(int)CanvasShader.KindOf(list, run)].CurrentTechnique.Passes[0]
               let texture = window.Renderer.Textures.Find(run.Page)
               select (pass, texture, new Xna.Rectangle(clip.X, clip.Y, clip.Width, clip.Height), run.FirstQuad, run.QuadCount),
        ];
    }

    /// <summary>The very same picture.</summary>
    public void Draw()
    {
        graphics.Clear(Xna.Color.Black);
        // Set in every call, because the sprite batch leaves its own states on the device.
        graphics.BlendState = BlendState.AlphaBlend;
        graphics.RasterizerState = clipping;
        foreach (var (pass, texture, clip, first, count) in runs)
        {
            pass.Apply();
            graphics.Textures[0] = texture;
            graphics.ScissorRectangle = clip;
            // The indices count from the vertex offset, so each run starts at index 0. A run with
            // first 3 and count 2 reads vertices 12 to 19 as four triangles.
            graphics.DrawUserIndexedPrimitives(
                PrimitiveType.TriangleList, vertices, 4 * first, 4 * count, indices, 0, 2 * count, declaration);
        }
    }

    /// <summary>The same boxes through the library's sprite batch. Its shader can't cut out glyphs, so they come as blocks.</summary>
    public void DrawPlainly()
    {
        graphics.Clear(Xna.Color.Black);
        spriteBatch.Begin(rasterizerState: RasterizerState.CullNone, transformMatrix: scale);
        foreach (var (_, texture, _, first, count) in runs)
        {
            var size = new Vector2(texture.Width, texture.Height);
            for (var i = 4 * first; i < 4 * (first + count); i += 4)
            {
                // Vertices 0 and 2 lie on the diagonal that both triangles share, so they span the
                // box.
                var (from, to) = (vertices[i], vertices[i + 2]);
                var tint = new Xna.Color(from.Color.R, from.Color.G, from.Color.B, from.Color.A);
                spriteBatch.Draw(texture, Between(from.Position, to.Position), Between(from.Uv * size, to.Uv * size), tint);
            }
        }
        spriteBatch.End();
    }

    public void Dispose()
    {
        foreach (var resource in (GraphicsResource[])[.. effects, declaration, spriteBatch, clipping]) resource.Dispose();
    }

    static Xna.Rectangle Between(Vector2 a, Vector2 b)
    {
        var box = Rect.Between(a, b);
        // The corner is cut off but the size is rounded: X 10.7 and width 4.7 become 10 and 5.
        return new((int)box.X, (int)box.Y, (int)MathF.Round(box.Width), (int)MathF.Round(box.Height));
    }
}
