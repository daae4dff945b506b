using System.Globalization;

namespace Tavoro.Content;

/// <summary>A type that the second head line can give to a column: what its cells look like and what they become.</summary>
/// <param name="Name">The word in the head line.</param>
/// <param name="Expected">What a cell must hold, for messages.</param>
/// <param name="Property">The type of the row class's property.</param>
/// <param name="ReadMethod">The method of the row reader that yields it.</param>
/// <param name="Accepts">Whether a cell is well formed.</param>
/// <param name="Write">Writes a well-formed cell in the binary form.</param>
sealed record CellType(
    string Name, string Expected, string Property, string ReadMethod, Func<string, bool> Accepts, Action<BinaryWriter, string> Write)
{
    const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;

    public static readonly CellType Int =
        new("int", "a whole number of 32 bits", "int", "Int", IsInt, (file, cell) => file.Write7BitEncodedInt(int.Parse(cell)));

    public static readonly CellType Text = new("text", "a text", "string", "Text", _ => true, WriteText);

    public static readonly CellType Texts = new("text[]", "texts between ',' or '|'", "string[]", "Texts", _ => true, WriteText);

    /// <summary>A JSON list of goods and their counts, kept as text; <see cref="TextChecks"/> looks inside.</summary>
    public static readonly CellType Reward = new("reward", "a reward list", "string", "Text", _ => true, WriteText);

    public static readonly IReadOnlyList<CellType> All =
    [
        Int,
        Reward,
        new("float", "a number", "float", "Float", IsFloat, WriteFloats),
        new("double", "a number", "double", "Double", cell => IsNumber(cell, out _), (file, cell) => file.Write(double.Parse(cell))),
        new("bool", "true or false", "bool", "Bool", cell => bool.TryParse(cell, out _), (file, cell) => file.Write(bool.Parse(cell))),
        Text,
        new("vector2", "two numbers as x,y", "Vector2", "Vector2", cell => IsVector(cell, 2), WriteFloats),
        new("vector3", "three numbers as x,y,z", "Vector3", "Vector3", cell => IsVector(cell, 3), WriteFloats),
        new("int[]", "whole numbers between ',' or '|'", "int[]", "Ints", cell => Pieces(cell).All(IsInt), WriteText),
        new("float[]", "numbers between ',' or '|'", "float[]", "Floats", cell => Pieces(cell).All(IsFloat), WriteText),
        Texts,
    ];

    /// <summary>The entries of a list cell.</summary>
    public static string[] Pieces(string cell) => cell.Split(',', '|');

    public static bool IsInt(string text) => int.TryParse(text, NumberStyles.AllowLeadingSign, null, out _);

    public static bool IsNumber(string text, out double number) =>
        double.TryParse(text, Decimal, null, out number) && double.IsFinite(number);

    static bool IsFloat(string text) => IsNumber(text, out var number) && float.IsFinite((float)number);

    static bool IsVector(string cell, int size) => cell.Split(',') is var pieces && pieces.Length == size && pieces.All(IsFloat);

    static void WriteText(BinaryWriter file, string cell) => file.Write(cell);

    static void WriteFloats(BinaryWriter file, string cell)
    {
        foreach (var piece in cell.Split(',')) file.Write(float.Parse(piece));
    }
}
