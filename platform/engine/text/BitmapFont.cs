namespace Tavoro.Engine;

/// <summary>A font of a few painted characters: the sprites "NAME/0", "NAME/1" and so on. It writes one line, without tags.</summary>
public sealed class BitmapFont
{
    /// <summary>Painted letters have room for their outline around them, by which neighbours overlap: a part of their height.</summary>
    const float Overlap = 0.2f;

    readonly string name;
    readonly Dictionary<char, Sprite> letters = [];

    BitmapFont(string name) => this.name = name;

    /// <summary>The font of that name; every one has the digits.</summary>
    public static BitmapFont? Find(string name) => Sprites.Find($"{name}/0") is null ? null : new(name);

    /// <summary>The width of a line that is 1 high.</summary>
    internal float WidthOf(string line)
    {
        var width = Overlap;
        foreach (var letter in line) width += AdvanceOf(letter);
        return width;
    }

    internal float AdvanceOf(char letter) => SpriteOf(letter).Size.X / SpriteOf(letter).Size.Y - Overlap;

    internal Sprite SpriteOf(char letter) => letters.TryGetValue(letter, out var sprite)
        ? sprite
        : letters[letter] = Sprites.Find($"{name}/{letter}") ?? Art.Placeholder("letter", $"{name}/{letter}", "a text");
}
