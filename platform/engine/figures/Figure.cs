namespace Tavoro.Engine;

/// <summary>
/// A painting on a mesh that bends. It breathes by itself and takes the pose of its <see cref="Animator"/>.
/// Its feet stand on the middle of the node's lower edge; a node of <see cref="NaturalHeight"/>, or of no height, shows its natural size.
/// </summary>
public sealed class Figure : Graphic, IMeasurable
{
    public const float NaturalHeight = 560;

    const int Columns = 6, Rows = 8;

    /// <summary>Seconds by which one node's breath lags behind the next one's, so that no two breathe in step.</summary>
    const double BreathLag = 1.9;

    string name = "";
    (Motion? For, Film? Film) move;

    public Sprite? Sprite { get; private set; }

    public bool Mirrored { get; set; }

    /// <summary>
    /// Canvas units over which a painting that ends at a cut fades out towards it; 0 leaves the edge for something to hide.
    /// </summary>
    public float CutFade { get; set; }

    /// <summary>Makes it a part of another figure, standing on the same spot: it bends and breathes with that one.</summary>
    public Figure? Body { get; set; }

    /// <summary>Plays its motions; added to the node when first asked for.</summary>
    public Animator Animator => field ??= Node.GetOrAdd<Animator>();

    /// <summary>Shows a painting, any other sprite, or a small unit ("Unit/wolf"); an empty name shows nothing.</summary>
    public void Load(string? sprite)
    {
        name = sprite ?? "";
        move = default;
        Sprite = name.Length == 0 ? null : Sprites.Find(name) ?? Art.Placeholder("figure", name, Where);
    }

    /// <summary>Mirrors the painting if it looks the other way.</summary>
    public void Face(Facing side) =>
        Mirrored = side != Facing.Front && Sprite?.Stance is { Faces: not Facing.Front and var faces } && faces != side;

    /// <summary>Where a point of the painting, given from the feet and upwards at natural size, is now: as a canvas point.</summary>
    public Vector2 PointAt(Vector2 fromFeet)
    {
        var inBox = Vector2.Transform(BendNow().Apply(fromFeet), FeetToBox(Node.Size));
        return Node.ToCanvas(Node.Down(inBox - Node.PivotInBox(Node.Size)));
    }

    public Vector2 Measure(float width) => new(NaturalHeight);

    protected internal override void Draw(DrawList list, in Placed placed)
    {
        if (CurrentPicture() is not { } sprite || Node.Get<Animator>()?.Pose[PoseChannel.Fade] >= 1) return;
        Span<Vertex> mesh = stackalloc Vertex[(Columns + 1) * (Rows + 1)];
        BendMesh(mesh, sprite, placed);
        for (var cell = 0; cell < Columns * Rows; cell++)
        {
            var at = cell + cell / Columns;
            list.Quad(sprite.Page, mesh[at], mesh[at + 1], mesh[at + Columns + 2], mesh[at + Columns + 1]);
        }
    }

    protected override Component Copy() => new Figure { name = name, Sprite = Sprite, Mirrored = Mirrored, CutFade = CutFade };

    void BendMesh(Span<Vertex> mesh, Sprite sprite, in Placed placed)
    {
        var bend = BendNow();
        var color = Color.WithAlpha(Alpha * (1 - bend.Pose[PoseChannel.Fade]));
        var look = Look(placed, bend.Pose[PoseChannel.Flash], bend.Pose[PoseChannel.Dissolve]);
        var (matrix, size) = (FeetToBox(placed.Size) * placed.Matrix, sprite.Source.Size);
        var foot = sprite.Stance?.Foot ?? new(size.X / 2, size.Y - sprite.Bleed);

        // With a fading cut, the last row of cells is exactly the fading strip.
        var strip = sprite.Stance is { IsWhole: false } ? Math.Min(CutFade / sprite.Scale, size.Y / 2) : 0;
        for (var row = 0; row <= Rows; row++)
        {
            var y = row == Rows ? size.Y : strip > 0 ? (size.Y - strip) * row / (Rows - 1) : size.Y * row / Rows;
            var ink = Ink(row == Rows && strip > 0 ? Color.Clear : color, placed);
            for (var column = 0; column <= Columns; column++)
            {
                var pixel = new Vector2(size.X * column / Columns, y);
                var position = Vector2.Transform(bend.Apply(Node.Down(pixel - foot) * sprite.Scale), matrix);
                mesh[row * (Columns + 1) + column] = new(position, sprite.Page.ToUv(sprite.Source.Min + pixel), ink, look);
            }
        }
    }

    Sprite? CurrentPicture()
    {
        if (!name.StartsWith("Unit/", StringComparison.Ordinal)) return Sprite;
        var animator = (Body ?? this).Node.Get<Animator>();
        var motion = animator?.Motion;
        if (move.For != motion || move.Film is null)
            move = (motion, Sprites.FindFilm($"{name}/{motion?.Move}") ?? Sprites.FindFilm($"{name}/stand"));
        if (move.Film is not { Duration: > 0 } film) return Sprite;
        return film.At(motion is { Loops: false } ? film.Duration * animator!.Elapsed / motion.Seconds : (float)(Time.Now % film.Duration));
    }

    Matrix3x2 FeetToBox(Vector2 size)
    {
        var scale = size.Y > 0 ? size.Y / NaturalHeight : 1;
        return new(Mirrored ? -scale : scale, 0, 0, -scale, size.X / 2, size.Y);
    }

    Bend BendNow()
    {
        if (Body != null) return Body.BendNow();
        var height = Sprite is null ? NaturalHeight : (Sprite.Stance?.Foot.Y ?? Sprite.Source.Height) * Sprite.Scale;
        var forward = Sprite?.Stance?.Faces == Facing.Left ? -1 : 1;
        return new(Node.Get<Animator>()?.Pose ?? default, Math.Max(1, height), forward, Time.Now + Node.Id * BreathLag);
    }
}
