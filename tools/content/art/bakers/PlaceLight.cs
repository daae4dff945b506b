namespace Tavoro.Content;

/// <summary>
/// The light of a place, a row of <c>lights.tsv</c>: the air from the zenith to the ground, and a sun behind the enemy.
/// It is painted into both layers of a battle, so they meet without a seam and the screen needs no veils.
/// </summary>
sealed class PlaceLight(RecipeRow row)
{
    /// <summary>The air's colours are multiplied by this, so that air may also brighten: #cccccc leaves a colour as it is.</summary>
    const float AirPower = 1.25f;

    static readonly Vector3 EdgeColour = new(.6f, .54f, .82f);

    readonly Ramp air = new(row["air"]);
    readonly Vector3 sunColour = Colour.Parse(row["sun"]), groundColour = Colour.Parse(row["ground"]) * AirPower;
    readonly float sunPower = row.Number("power"), haze = row.Number("haze");
    readonly Vector2 sun = new(.5f, row.Number("sun_y")), sunReach = new(.46f, .23f);

    /// <summary>A copy of an opaque picture in this light.</summary>
    public Raster On(Raster place) => new(place.Width, place.Height, (x, y) =>
        new(Light(place[x, y].AsVector3(), new((x + .5f) / place.Width, (y + .5f) / place.Height)), 1));

    /// <summary>Lights the ground in front. The sun lies low behind it, and so catches its far edge.</summary>
    public void OnGround(Raster ground)
    {
        for (var y = 0; y < ground.Height; y++)
        {
            var lit = sunPower * .5f * MathF.Pow(1 - (y + .5f) / ground.Height, 3);
            for (var x = 0; x < ground.Width; x++)
            {
                ref var pixel = ref ground[x, y];
                var colour = pixel.AsVector3() * groundColour;
                var share = Curve.Unit(lit * (.3f + 1.4f * colour.Lightness()) * (1 - Math.Abs(2f * x / ground.Width - 1) * .7f));
                pixel = new(Vector3.Min(colour + (new Vector3(pixel.W) - colour) * sunColour * share, new(pixel.W)), pixel.W);
            }
        }
    }

    Vector3 Light(Vector3 colour, Vector2 point)
    {
        var lightness = colour.Lightness();
        var air = this.air[point.Y];
        var lit = Vector3.Lerp(colour.Saturate(1.25f), new(lightness), air.W) * air.AsVector3() * AirPower;
        lit *= Vector3.Lerp(Vector3.One, EdgeColour, Curve.Smooth(Math.Abs(point.X - .5f) * 3 - .6f) * .7f);

        // The sun catches what is bright already, so that shadows keep their depth; the haze parts a dark enemy from a dark wood.
        var nearness = MathF.Exp(-((point - sun) / sunReach).LengthSquared());
        lit = Vector3.Clamp(lit, Vector3.Zero, Vector3.One);
        return lit + (Vector3.One - lit) * sunColour * Curve.Unit(nearness * (haze + sunPower * lightness));
    }
}
