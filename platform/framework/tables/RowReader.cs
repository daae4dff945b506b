using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tavoro.Framework;

/// <summary>Hands out the cells of one row in file order. A missing or malformed cell throws a <see cref="FormatException"/>.</summary>
public abstract class RowReader
{
    const string ListSeparators = ",|";

    /// <summary>A reader of one cell in the text form.</summary>
    public static RowReader OfCell(string cell) => new TextRowReader($"\t{cell}");

    /// <summary>The column that was asked for last, which is the one to blame for a fault.</summary>
    public string Column { get; private set; } = "";

    public int Int(string column) => At(column).NextInt();

    public float Float(string column) => At(column).NextFloat();

    public double Double(string column) => At(column).NextDouble();

    public bool Bool(string column) => At(column).NextBool();

    public string Text(string column) => At(column).NextText();

    /// <summary>A text whose line feeds the cell can only spell, as a backslash and n.</summary>
    public string Lines(string column) => Text(column).Replace("\\n", "\n", StringComparison.Ordinal);

    public Vector2 Vector2(string column) => new(At(column).NextFloats(stackalloc float[2]));

    public Vector3 Vector3(string column) => new(At(column).NextFloats(stackalloc float[3]));

    public Vector4 Vector4(string column) => new(At(column).NextFloats(stackalloc float[4]));

    public Quaternion Quaternion(string column) => Vector4(column).AsQuaternion();

    /// <summary>From x, y, width and height.</summary>
    public Rect Rect(string column) => Unsafe.BitCast<Vector4, Rect>(Vector4(column));

    /// <summary>From four channels between 0 and 1.</summary>
    public Color Color(string column)
    {
        var channels = Vector4(column);
        return Engine.Color.FromFloats(channels.X, channels.Y, channels.Z, channels.W);
    }

    /// <summary>From four channels between 0 and 255.</summary>
    public Color Color32(string column) => MemoryMarshal.Read<Color>(At(column).NextBytes(stackalloc byte[4]));

    public DateTime DateTime(string column) => At(column).NextDateTime();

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

    private protected abstract ReadOnlySpan<byte> NextBytes(Span<byte> components);

    private protected abstract DateTime NextDateTime();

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
