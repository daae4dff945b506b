namespace Tavoro;

/// <summary>Geometry for moving things.</summary>
public static class VectorUtils
{
    /// <summary>The way from a point P to the nearest point of a segment from A to B.</summary>
    public static Vector3 PointToSegment(Vector3 AP, Vector3 AB) => AB * Math.Clamp(PartAlong(AP, AB), 0, 1) - AP;

    /// <summary>The same as <paramref name="offset"/>; the result is -1 for a point before A, 1 for one beyond B, else 0.</summary>
    public static int PointToSegment(Vector3 AP, Vector3 AB, out Vector3 offset)
    {
        offset = PointToSegment(AP, AB);
        return PartAlong(AP, AB) switch { < 0 => -1, > 1 => 1, _ => 0 };
    }

    /// <inheritdoc cref="PointToSegment(Vector3, Vector3)"/>
    public static Vector3 PointToSegment(Vector3 P, Vector3 A, Vector3 B) => PointToSegment(P - A, B - A);

    /// <inheritdoc cref="PointToSegment(Vector3, Vector3, out Vector3)"/>
    public static int PointToSegment(Vector3 P, Vector3 A, Vector3 B, out Vector3 offset) => PointToSegment(P - A, B - A, out offset);

    /// <summary>Whether a circle overlaps an upright rectangle around the origin. Touching is not enough.</summary>
    public static bool CircleAndRectOverlap(Vector2 RectSize, Vector2 CircleCenter, float Radius) =>
        Vector2.Max(Vector2.Abs(CircleCenter) - RectSize / 2, Vector2.Zero).LengthSquared() < Radius * Radius;

    public static Vector3 IgnoreY(Vector3 V) => V with { Y = 0 };

    public static void IgnoreYNonAlloc(ref Vector3 V) => V.Y = 0;

    /// <summary>Whether an interceptor can meet a target that keeps its velocity, and where at the earliest.</summary>
    public static bool PredictionIntercept(
        Vector3 Target, Vector3 Interceptor, Vector3 TargetSpeed, float InterceptorSpeed, out Vector3 InterceptPoint) =>
        PredictionIntercept(Target, Interceptor, TargetSpeed, InterceptorSpeed, out InterceptPoint, out _) > 0;

    /// <summary>At how many points an interceptor can meet a target that keeps its velocity; a point that doesn't exist is zero.</summary>
    public static int PredictionIntercept(
        Vector3 Target, Vector3 Interceptor, Vector3 TargetSpeed, float InterceptorSpeed, out Vector3 ClosePoint, out Vector3 FarPoint)
    {
        var times = InterceptorSpeed > 0 ? MeetingTimes(Interceptor - Target, TargetSpeed, InterceptorSpeed) : [];
        var points = times.Where(time => time >= 0 && float.IsFinite(time)).Distinct().Order()
            .Select(time => Target + TargetSpeed * time).ToList();
        ClosePoint = points.ElementAtOrDefault(0);
        FarPoint = points.ElementAtOrDefault(1);
        return points.Count;
    }

    static float PartAlong(Vector3 point, Vector3 segment) =>
        segment == Vector3.Zero ? 0 : Vector3.Dot(point, segment) / segment.LengthSquared();

    // The roots of a t² - 2 b t + c = 0; without any, the square root is not a number.
    static float[] MeetingTimes(Vector3 distance, Vector3 velocity, float speed)
    {
        if (velocity == Vector3.Zero) return [0];

        var (a, b, c) = (velocity.LengthSquared() - speed * speed, Vector3.Dot(velocity, distance), distance.LengthSquared());
        var root = MathF.Sqrt(b * b - a * c);
        return a == 0 ? [c / (2 * b)] : [(b - root) / a, (b + root) / a];
    }
}
