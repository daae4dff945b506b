namespace Tavoro;

public static partial class Util
{
    const int BlurShrink = 4;
    const float BlurBrightness = 0.85f;

    static readonly float[] BlurWeights = [1 / 16f, 4 / 16f, 6 / 16f, 4 / 16f, 1 / 16f];

    /// <summary>Sets the alpha of every picture and text at and below a node, shown or not.</summary>
    public static void SetGoAlpha(Node? go, float alpha)
    {
        foreach (var graphic in go?.GetAllInChildren<Graphic>() ?? []) graphic.Alpha = alpha;
    }

    /// <summary>Whether a node and all below it take the pointer, or let it through.</summary>
    public static void SetGoIsRaycastTarget(Node? go, bool isCatch) => go?.IgnoresPointer = !isCatch;

    /// <summary>A part of the screen, given in screen points, in the window's pixels; null where nothing is drawn.</summary>
    public static Picture? CaptureCamera(Rect rect)
    {
        if (Stage.Device.Capture() is not { } screen) return null;

        var pixelsPerUnit = screen.Width / Canvas.Width;
        return screen.Cut(new(rect.Min * pixelsPerUnit, rect.Size * pixelsPerUnit));
    }

    /// <summary>A blurred and slightly darker copy with a quarter of the width and height, as the ground of a dialog.</summary>
    public static Picture OnBlurTexture(Picture source)
    {
        var dim = Color.FromFloats(BlurBrightness, BlurBrightness, BlurBrightness);
        var (width, height) = (Math.Max(1, source.Width / BlurShrink), Math.Max(1, source.Height / BlurShrink));
        var small = new Picture(width, height, (x, y) => source[x * BlurShrink + BlurShrink / 2, y * BlurShrink + BlurShrink / 2] * dim);
        for (var reach = 1; reach <= 2; reach++) small = Smear(Smear(small, reach, 0), 0, reach);
        return small;
    }

    static Picture Smear(Picture source, int across, int down) => new(source.Width, source.Height, (x, y) =>
    {
        var sum = Vector4.Zero;
        foreach (var (tap, weight) in BlurWeights.Index())
        {
            var offset = tap - BlurWeights.Length / 2;
            var near = source[x + offset * across, y + offset * down];
            sum += new Vector4(near.R, near.G, near.B, near.A) * weight / byte.MaxValue;
        }
        return Color.FromFloats(sum.X, sum.Y, sum.Z, sum.W);
    });
}
