using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>Quads that follow each other with one texture and one clip rectangle, in screen points.</summary>
public readonly record struct DrawRun(TexturePage Page, Rect Clip, int FirstQuad, int QuadCount);

/// <summary>One picture of the stage as quads, from the back to the front. It knows no graphics card.</summary>
public sealed class DrawList
{
    readonly List<DrawRun> runs = [];
    readonly PaintOrder order = new();
    Vertex[] vertices = new Vertex[4 * 4096];
    int quads;

    /// <summary>Device pixels for one canvas unit: text sets its edges by it.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>Four for each quad, clockwise.</summary>
    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, 4 * quads);

    public ReadOnlySpan<DrawRun> Runs => CollectionsMarshal.AsSpan(runs);

    /// <summary>The part of the screen that the graphic being drawn may cover.</summary>
    public Rect Clip { get; private set; }

    /// <summary>The array that begins with <see cref="Vertices"/>; the graphics library takes no span.</summary>
    internal Vertex[] VertexStore => vertices;

    /// <summary>Fills the list anew with a tree.</summary>
    public void Build(Node root, float pixelsPerUnit)
    {
        quads = 0;
        PixelsPerUnit = pixelsPerUnit;
        runs.Clear();
        order.Collect(root, forPointer: false);
        for (var i = 0; i < order.Count; i++)
        {
            ref readonly var placed = ref order[i];
            Clip = placed.Clip;
            foreach (var component in placed.Node.ComponentList)
            {
                if (component is Graphic { Enabled: true } graphic) Draw(graphic, placed);
            }
        }
    }

    /// <summary>Adds a part of a page, given in pixels, over a box that the matrix takes to the screen.</summary>
    public void Quad(TexturePage page, in Matrix3x2 matrix, Rect box, Rect source, Color color, Color effect) =>
        Quad(page, matrix, box, source, color, color, effect);

    /// <summary>The same, shaded from top to bottom.</summary>
    public void Quad(TexturePage page, in Matrix3x2 matrix, Rect box, Rect source, Color top, Color bottom, Color effect)
    {
        var corner = Vector2.Transform(box.Min, matrix);
        var (across, down) = (new Vector2(matrix.M11, matrix.M12) * box.Width, new Vector2(matrix.M21, matrix.M22) * box.Height);
        var (first, last) = (page.ToUv(source.Min), page.ToUv(source.Max));
        Quad(page, new Vertex(corner, first, top, effect), new(corner + across, new(last.X, first.Y), top, effect),
            new(corner + across + down, last, bottom, effect), new(corner + down, new(first.X, last.Y), bottom, effect));
    }

    /// <summary>Adds any four corners; a triangle repeats its last one. What lies wholly outside the clip is dropped.</summary>
    public void Quad(TexturePage page, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        var min = Vector2.MinNative(Vector2.MinNative(a.Position, b.Position), Vector2.MinNative(c.Position, d.Position));
        var max = Vector2.MaxNative(Vector2.MaxNative(a.Position, b.Position), Vector2.MaxNative(c.Position, d.Position));
        if (max.X <= Clip.X || max.Y <= Clip.Y || min.X >= Clip.Max.X || min.Y >= Clip.Max.Y) return;

        if (runs.Count > 0 && runs[^1] is var run && run.Page == page && run.Clip == Clip)
            runs[^1] = run with { QuadCount = run.QuadCount + 1 };
        else runs.Add(new(page, Clip, quads, 1));

        if (vertices.Length == 4 * quads) Array.Resize(ref vertices, 2 * vertices.Length);
        var corners = vertices.AsSpan(4 * quads++, 4);
        corners[0] = a;
        corners[1] = b;
        corners[2] = c;
        corners[3] = d;
    }

    void Draw(Graphic graphic, in Placed placed)
    {
        try { graphic.Draw(this, placed); }
        catch (Exception exception) { Log.Caught(exception, $"drawing '{placed.Node.Path}'"); }
    }
}
