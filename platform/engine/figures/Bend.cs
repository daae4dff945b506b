using static Tavoro.Engine.PoseChannel;

namespace Tavoro.Engine;

/// <summary>A figure's pose and breath at one moment. It moves points of the painting, counted from the feet and upwards.</summary>
/// <param name="forward">1 for a painting that looks right, -1 for one that looks left.</param>
readonly struct Bend(Pose pose, float height, float forward, double time)
{
    const float BreathSeconds = 3.1f, SwaySeconds = 4.7f, BreathRise = 0.011f, BreathWidth = 0.014f, Sway = 0.007f;

    readonly float breath = (float)Math.Sin(time / BreathSeconds * Math.Tau);
    readonly float topLean = forward * pose[Lean] + Sway * (float)Math.Sin(time / SwaySeconds * Math.Tau);

    readonly Matrix3x2 whole = Matrix3x2.CreateScale(new Vector2(1 - pose[Stretch] / 2, 1 + pose[Stretch]) * (1 + pose[Grow]))
        * Matrix3x2.CreateRotation(float.DegreesToRadians(-forward * pose[Turn]))
        * Matrix3x2.CreateTranslation(forward * pose[Forward], pose[Rise]);

    public Pose Pose { get; } = pose;

    public Vector2 Apply(Vector2 point)
    {
        var up = Math.Clamp(point.Y / height, 0, 1);
        var chest = 6.75f * up * up * (1 - up);
        var lean = topLean * up;

        // A leaning body also tips its shoulders, or it would look sheared.
        var x = point.X * (1 + breath * BreathWidth * chest) + lean * up * height;
        var y = point.Y * (1 + breath * BreathRise * up) - lean * point.X;
        return Vector2.Transform(new(x, y), whole);
    }
}
