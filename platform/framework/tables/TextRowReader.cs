namespace Tavoro.Framework;

/// <summary>Reads the text form: cells between tabs, the first of them unused, quotes at a cell's ends dropped.</summary>
sealed class TextRowReader(string line) : RowReader
{
    readonly string[] cells = line.Split('\t');
    int next = 1;

    public override void SkipComment() => next++;

    private protected override int NextInt() => int.Parse(NextText());

    private protected override float NextFloat() => float.Parse(NextText());

    private protected override double NextDouble() => double.Parse(NextText());

    private protected override bool NextBool() => bool.Parse(NextText());

    private protected override string NextText() =>
        next < cells.Length ? cells[next++].Trim('"') : throw new FormatException("The cell is missing.");

    private protected override Span<float> NextFloats(Span<float> components) => NextNumbers(components);

    private protected override ReadOnlySpan<byte> NextBytes(Span<byte> components) => NextNumbers(components);

    private protected override DateTime NextDateTime() => System.DateTime.Parse(NextText());

    Span<T> NextNumbers<T>(Span<T> components) where T : IParsable<T>
    {
        var pieces = NextText().Split(',');
        if (pieces.Length < components.Length) throw new FormatException($"Expected {components.Length} numbers.");
        for (var index = 0; index < components.Length; index++) components[index] = T.Parse(pieces[index], null);
        return components;
    }
}
