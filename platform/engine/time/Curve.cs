/*
 * Parse refuses an empty or unordered list of keys, so At can walk them in order and divide by the
 * time between neighbours without checks of its own.
 */
namespace Tavoro.Engine;

/// <summary>
/// A value over time, written as keys "time:value". It eases in and out between them; "time:value:Ease" says how to arrive.
/// </summary>
public sealed class Curve
{
    readonly (float Time, float Value, Ease Ease)[] keys;

    Curve((float, float, Ease)[] keys) => this.keys = keys;

    public static Curve Parse(string text)
    {
        var curve = new Curve([.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ParseKey)]);
        // A single key makes no pairs and passes; its curve is constant.
        var ascends = curve.keys.Zip(curve.keys.Skip(1)).All(pair => pair.First.Time < pair.Second.Time);
        return curve.keys.Length > 0 && ascends ? curve : throw new FormatException("expected keys with ascending times");
    }

    public float At(float time)
    {
        if (time <= keys[0].Time) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            var (from, to) = (keys[i - 1], keys[i]);
            // The later key's ease shapes the stretch, so the first key's is never used. With "0:0
            // 2:10:Linear", time 0.5 is a quarter of the way and gives 2.5.
            if (time < to.Time) return float.Lerp(from.Value, to.Value, to.Ease.At((time - from.Time) / (to.Time - from.Time)));
        }
        return keys[^1].Value;
    }

    /// <summary>
    /// An ease in the wrong case, such as "inquad", fails the guard and ends in the exception.
    /// </summary>
    static (float, float, Ease) ParseKey(string key) => key.Split(':') switch
    {
        [var time, var value] => (float.Parse(time), float.Parse(value), Ease.InOutSine),
        [var time, var value, var word] when Enum.TryParse<Ease>(word, out var ease) => (float.Parse(time), float.Parse(value), ease),
        _ => throw new FormatException($"'{key}' is neither time:value nor time:value:Ease"),
    };
}
