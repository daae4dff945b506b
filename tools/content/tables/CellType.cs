using System.Globalization;
using System.Security.Cryptography;
using System.Text;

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

    public static readonly CellType Ints =
        new("int[]", "whole numbers between ',' or '|'", "int[]", "Ints", cell => Pieces(cell).All(IsInt), WriteText);

    public static readonly CellType Text = new("text", "a text", "string", "Text", _ => true, WriteText);

    public static readonly CellType Texts = new("text[]", "texts between ',' or '|'", "string[]", "Texts", _ => true, WriteText);

    /// <summary>A text of several lines.</summary>
    public static readonly CellType Lines =
        new("lines", "a text with a backslash only before n", "string", "Lines", IsLines, WriteText);

    /// <summary>A text for whoever edits the table. It is not shipped, so the row class doesn't have it.</summary>
    public static readonly CellType Note = new("note", "a text", "string", "", _ => true, WriteText);

    /// <summary>A JSON list of goods and their counts, kept as text; <see cref="TextChecks"/> looks inside.</summary>
    public static readonly CellType Reward = new("reward", "a reward list", "string", "Text", _ => true, WriteText);

    /// <summary>A text that whoever has the package must not read: only the digest of its capitals is shipped.</summary>
    public static readonly CellType Secret = new("secret", "a text", "string", "Text", _ => true, WriteText)
    {
        Shipped = cell => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(cell.ToUpperInvariant()))),
    };

    public static readonly IReadOnlyList<CellType> All =
    [
        Int,
        Reward,
        Secret,
        new("float", "a number", "float", "Float", IsFloat, WriteFloats),
        new("double", "a number", "double", "Double", cell => IsNumber(cell, out _), (file, cell) => file.Write(double.Parse(cell))),
        new("bool", "true or false", "bool", "Bool", cell => bool.TryParse(cell, out _), (file, cell) => file.Write(bool.Parse(cell))),
        Text,
        Lines,
        Note,
        new("vector2", "two numbers as x,y", "Vector2", "Vector2", cell => IsVector(cell, 2), WriteFloats),
        new("vector3", "three numbers as x,y,z", "Vector3", "Vector3", cell => IsVector(cell, 3), WriteFloats),
        new("vector4", "four numbers as x,y,z,w", "Vector4", "Vector4", cell => IsVector(cell, 4), WriteFloats),
        new("quaternion", "four numbers as x,y,z,w", "Quaternion", "Quaternion", cell => IsVector(cell, 4), WriteFloats),
        new("rect", "four numbers as x,y,width,height", "Rect", "Rect", cell => IsVector(cell, 4), WriteFloats),
        new("color", "four numbers from 0 to 1 as r,g,b,a", "Color", "Color", cell => IsVector(cell, 4), WriteFloats),
        new("color32", "four whole numbers from 0 to 255 as r,g,b,a", "Color", "Color32", IsFourBytes, WriteBytes),
        new("datetime", "a date as 2026-01-05 12:00:00", "DateTime", "DateTime", cell => DateTime.TryParse(cell, out _), WriteTicks),
        Ints,
        new("float[]", "numbers between ',' or '|'", "float[]", "Floats", cell => Pieces(cell).All(IsFloat), WriteText),
        Texts,
    ];

    /// <summary>What stands for a cell in the shipped files.</summary>
    public Func<string, string> Shipped { get; private init; } = cell => cell;

    /// <summary>The entries of a list cell.</summary>
    public static string[] Pieces(string cell) => cell.Split(',', '|');

    public static bool IsInt(string text) => int.TryParse(text, NumberStyles.AllowLeadingSign, null, out _);

    public static bool IsNumber(string text, out double number) =>
        double.TryParse(text, Decimal, null, out number) && double.IsFinite(number);

    static bool IsLines(string cell) => !cell.Replace("\\n", "").Contains('\\');

    static bool IsFloat(string text) => IsNumber(text, out var number) && float.IsFinite((float)number);

    static bool IsVector(string cell, int size) => cell.Split(',') is var pieces && pieces.Length == size && pieces.All(IsFloat);

    static bool IsFourBytes(string cell) => cell.Split(',') is { Length: 4 } pieces && pieces.All(piece => byte.TryParse(piece, out _));

    static void WriteBytes(BinaryWriter file, string cell) => file.Write([.. cell.Split(',').Select(byte.Parse)]);

    static void WriteTicks(BinaryWriter file, string cell) => file.Write(DateTime.Parse(cell).Ticks);

    static void WriteText(BinaryWriter file, string cell) => file.Write(cell);

    static void WriteFloats(BinaryWriter file, string cell)
    {
        foreach (var piece in cell.Split(',')) file.Write(float.Parse(piece));
    }
}
