namespace Tavoro.Server;

/// <summary>What tells the saved records of one type apart: a number or a text.</summary>
public readonly record struct Key(string Text)
{
    public static implicit operator Key(long number) => new(number.ToString());

    public static implicit operator Key(string text) => new(text);
}
