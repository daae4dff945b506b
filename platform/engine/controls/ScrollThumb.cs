namespace Tavoro.Engine;

/// <summary>
/// Shows beside its node's right edge which part of its content the scroll view above is showing, as long as there is more.
/// It lights up while the content moves.
/// </summary>
public sealed class ScrollThumb : Graphic
{
    const float Width = 6, Inset = 14, ShortestLength = 60;
    const float RestingAlpha = 0.75f, GlowSeconds = 0.8f;

    static readonly Sprite? Thumb = Sprites.Find("Piece/scroll_thumb");

    ScrollView? view;
    double movedAt = double.NegativeInfinity;

    protected override void Awake()
    {
        view = Node.GetInParents<ScrollView>();
        view?.Scrolled += _ => movedAt = Time.Real;
    }

    protected internal override void Draw(DrawList list, in Placed placed)
    {
        if (Thumb is null || view is not { Vertical: true, Range.Height: > Inset and var beyond }) return;

        var track = placed.Size.Y - 2 * Inset;
        var length = Math.Min(track, Math.Max(ShortestLength, track * placed.Size.Y / (placed.Size.Y + beyond)));
        var box = new Rect(placed.Size.X, Inset + Math.Clamp(view.Progress.Y, 0, 1) * (track - length), Width, length);
        var alpha = float.Lerp(1, RestingAlpha, (float)Math.Min(1, (Time.Real - movedAt) / GlowSeconds));
        new SpriteBrush(list, Thumb, placed.Matrix, Ink(Color.WithAlpha(alpha), placed), Look(placed)).Draw(box);
    }
}
