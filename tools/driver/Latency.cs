namespace Tavoro.Driver;

/// <summary>How many milliseconds a message takes, either way: always as many, or by luck as many as two figures allow.</summary>
readonly record struct Latency(int Least, int Most)
{
    /// <summary>Reads "300", or "80-1500" for an uneven link.</summary>
    public static Latency Parse(string text) =>
        text.Split('-') is [var least, .. var rest] && int.TryParse(least, out var from) && int.TryParse(rest is [var most] ? most : least, out var to)
        && rest.Length < 2 && 0 <= from && from <= to
            ? new(from, to)
            : throw new ScriptException($"'{text}' is no time in milliseconds, nor two with a '-' between them");

    /// <summary>The seconds of one message.</summary>
    public double Draw(Random luck) => luck.Next(Least, Most + 1) / 1000d;
}
