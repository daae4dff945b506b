namespace Tavoro.Content;

/// <summary>
/// The light in which every battle is fought: a violet sky, a low sun behind the enemy and a dark floor for the party.
/// It is painted into both layers of a place, so they meet without a seam and the screen needs no veils.
/// </summary>
static class EveningLight
{
    /// <summary>By height, from 0 at the top to 1: the colour that white takes, and how much of a place's own hue gives way.</summary>
    static readonly (float Height, Vector3 Colour, float Share)[] Air =
    [
        (0, new(.27f, .13f, .62f), .85f),
        (.16f, new(.62f, .30f, .82f), .7f),
        (.32f, new(1.15f, .72f, .76f), .2f),
        (.58f, new(1.1f, 1.02f, 1.14f), .05f),
        (.8f, new(.9f, .86f, 1.18f), .2f),
        (1, new(.5f, .44f, .88f), .5f),
    ];

    static readonly Vector2 Sun = new(.5f, .37f), SunReach = new(.46f, .23f);
    static readonly Vector3 SunColour = new(1, .64f, .18f);
    static readonly Vector3 EdgeColour = new(.6f, .54f, .82f);

    /// <summary>A copy of an opaque picture in this light.</summary>
    public static Raster On(Raster place) => new(place.Width, place.Height, (x, y) =>
        new(Light(place[x, y].AsVector3(), new((x + .5f) / place.Width, (y + .5f) / place.Height)), 1));

    static Vector3 Light(Vector3 colour, Vector2 point)
    {
        var lightness = colour.Lightness();
        var (air, share) = AirAt(point.Y);
        var lit = Vector3.Lerp(colour.Saturate(1.25f), new(lightness), share) * air;
        lit *= Vector3.Lerp(Vector3.One, EdgeColour, Curve.Smooth(Math.Abs(point.X - .5f) * 3 - .6f));

        // The sun catches what is bright already, so that shadows keep their depth.
        var sun = MathF.Exp(-((point - Sun) / SunReach).LengthSquared());
        lit = Vector3.Clamp(lit, Vector3.Zero, Vector3.One);
        return lit + (Vector3.One - lit) * SunColour * Curve.Unit(sun * (.08f + 1.3f * lightness));
    }

    static (Vector3 Colour, float Share) AirAt(float height)
    {
        var next = Array.FindIndex(Air, 1, key => key.Height >= height);
        var (from, to) = (Air[next - 1], Air[next]);
        var part = (height - from.Height) / (to.Height - from.Height);
        return (Vector3.Lerp(from.Colour, to.Colour, part), float.Lerp(from.Share, to.Share, part));
    }
}
