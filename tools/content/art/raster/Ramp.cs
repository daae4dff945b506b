namespace Tavoro.Content;

/// <summary>Colours over 0 to 1, written "#a #b #c" for even steps or "0:#a .3:#b 1:#c".</summary>
sealed class Ramp
{
    const int Last = 255;

    readonly Vector4[] steps = new Vector4[Last + 1];

    public Ramp(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var stops = words.Select((word, i) => word.Split(':') is [var at, var hex]
            ? (At: float.Parse(at), Colour: Colour.ParseWithAlpha(hex))
            : (At: i / Math.Max(1f, words.Length - 1), Colour: Colour.ParseWithAlpha(word))).ToArray();
        for (var i = 0; i <= Last; i++)
        {
            var place = i / (float)Last;
            var next = Array.FindIndex(stops, stop => stop.At >= place) is >= 0 and var found ? found : stops.Length - 1;
            var (from, to) = (stops[Math.Max(0, next - 1)], stops[next]);
            steps[i] = Vector4.Lerp(from.Colour, to.Colour, to.At <= from.At ? 1 : Curve.Unit((place - from.At) / (to.At - from.At)));
        }
    }

    /// <summary>The colour at a place, not multiplied by its alpha.</summary>
    public Vector4 this[float place]
    {
        get
        {
            var exact = Curve.Unit(place) * Last;
            var step = (int)exact;
            return step >= Last ? steps[Last] : Vector4.Lerp(steps[step], steps[step + 1], exact - step);
        }
    }

    /// <summary>The pixel of the colour at a place, laid on so thickly.</summary>
    public Vector4 Pixel(float place, float cover = 1)
    {
        var colour = this[place];
        return cover <= 0 ? default : colour.AsVector3().Premultiply(cover * colour.W);
    }
}
