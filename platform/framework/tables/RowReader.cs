namespace Tavoro.Framework;

/// <summary>Hands out the cells of one row in file order. A missing or malformed cell throws a <see cref="FormatException"/>.</summary>
public abstract class RowReader
{
    const string ListSeparators = ",|";

    /// <summary>The column that was asked for last, which is the one to blame for a fault.</summary>
    public string Column { get; private set; } = "";

    public int Int(string column) => At(column).NextInt();

    public float Float(string column) => At(column).NextFloat();

    public double Double(string column) => At(column).NextDouble();

    public bool Bool(string column) => At(column).NextBool();

    public string Text(string column) => At(column).NextText();

    public Vector2 Vector2(string column) => new(At(column).NextFloats(stackalloc float[2]));

    public Vector3 Vector3(string column) => new(At(column).NextFloats(stackalloc float[3]));

    public int[] Ints(string column) => Numbers<int>(Text(column));

    public float[] Floats(string column) => Numbers<float>(Text(column));

    /// <summary>A list of texts; an empty cell is a list of one empty text.</summary>
    public string[] Texts(string column) => Text(column).Split(ListSeparators.AsSpan());

    /// <summary>Passes over the comment cell, which only the text form has.</summary>
    public virtual void SkipComment()
    {
    }

    private protected abstract int NextInt();

    private protected abstract float NextFloat();

    private protected abstract double NextDouble();

    private protected abstract bool NextBool();

    private protected abstract string NextText();

    private protected abstract Span<float> NextFloats(Span<float> components);

    RowReader At(string column)
    {
        Column = column;
        return this;
    }

    static T[] Numbers<T>(ReadOnlySpan<char> list) where T : ISpanParsable<T>
    {
        var numbers = new T[list.Count(',') + list.Count('|') + 1];
        var index = 0;
        foreach (var piece in list.SplitAny(ListSeparators)) numbers[index++] = T.Parse(list[piece], null);
        return numbers;
    }
}
