namespace Tavoro.Content;

/// <summary>
/// A cell, or a piece of one, that knows its place. Reading it as something that it is not reports the fault and stops the check.
/// </summary>
readonly record struct Cell(SourceRow Row, string Column, string Text)
{
    const int LongestQuote = 60;

    public bool IsEmpty => Text.Length == 0;

    public int Int => CellType.IsInt(Text) ? int.Parse(Text) : throw Stop("a whole number");

    public bool Bool => bool.TryParse(Text, out var value) ? value : throw Stop("true or false");

    /// <summary>The number; a big one beyond the range of <see cref="double"/> is infinite.</summary>
    public double Number => Scientific is (var plain, 0) ? plain : double.Parse(Text);

    /// <summary>The decimal logarithm, by which numbers of any size from 0 up can be compared.</summary>
    public double Log10 => Scientific is ( >= 0 and var mantissa, var exponent) ? Math.Log10(mantissa) + exponent : throw Stop("0 or more");

    /// <summary>The entries of a list, between ',' or '|'.</summary>
    public Cell[] Pieces => With(CellType.Pieces(Text));

    public int[] Ints => Array.ConvertAll(Pieces, piece => piece.Int);

    public double[] Numbers => Array.ConvertAll(Pieces, piece => piece.Number);

    (double Mantissa, int Exponent) Scientific => Text.Split('e', 'E') switch
    {
        [var plain] when CellType.IsNumber(plain, out var number) => (number, 0),
        [var digits, var power] when CellType.IsNumber(digits, out var number) && CellType.IsInt(power) => (number, int.Parse(power)),
        _ => throw Stop("a number such as 1.5 or 1.5e300"),
    };

    public Cell[] Split(char separator) => With(Text.Split(separator));

    /// <summary>The two halves of "key|value".</summary>
    public (Cell Key, Cell Value) Pair => Split('|') is [var key, var value] ? (key, value) : throw Stop("two values joined by '|'");

    /// <summary>The row of another table that has this id.</summary>
    public SourceRow RowIn(SourceTable table) => table.Has(Int) ? table.Row(Int) : throw Stop($"an id of {table.Name}");

    /// <summary>Fails the build, unless something holds of this cell.</summary>
    public void Expect(bool holds, string expected)
    {
        if (!holds) Fault(expected);
    }

    /// <summary>Fails the build, unless the cell holds this number, for this reason.</summary>
    public void ExpectInt(int value, string reason) => Expect(Int == value, $"{value}, {reason}");

    /// <summary>Fails the build with the place, what belongs there and what is there.</summary>
    public void Fault(string expected)
    {
        var found = Text.Length > LongestQuote ? Text[..LongestQuote] + "…" : Text;
        Row.Table.Fault(Row.Line, $"row {Row.Id}, column {Column}: expected {expected}; found '{found}'");
    }

    /// <summary>Reports a fault behind which a check cannot go on; throw the result.</summary>
    public CheckStoppedException Stop(string expected)
    {
        Fault(expected);
        return new();
    }

    Cell[] With(string[] texts)
    {
        var (row, column) = (Row, Column);
        return Array.ConvertAll(texts, text => new Cell(row, column, text));
    }
}
