namespace Tavoro.Engine;

/// <summary>The keys that the engine and the game know. The last four stand for the system's shortcuts.</summary>
public enum Key { None, Escape, Enter, Tab, Backspace, Delete, Left, Right, Home, End, SelectAll, Copy, Cut, Paste }

/// <summary>What an <see cref="InputEvent"/> reports.</summary>
public enum InputKind { Move, Down, Up, Wheel, Key, Typed, Composing }

/// <summary>Something that the player did, as a device or a script reports it. Points are screen points.</summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Point = default, float Notches = 0, Key Key = Key.None, string Text = "")
{
    public static InputEvent Move(Vector2 point) => new(InputKind.Move, point);

    public static InputEvent Down(Vector2 point) => new(InputKind.Down, point);

    public static InputEvent Up(Vector2 point) => new(InputKind.Up, point);

    /// <summary>A turn of the wheel where the pointer is; positive is away from the player.</summary>
    public static InputEvent Wheel(float notches) => new(InputKind.Wheel, Notches: notches);

    public static InputEvent KeyDown(Key key) => new(InputKind.Key, Key: key);

    public static InputEvent Typed(string text) => new(InputKind.Typed, Text: text);

    /// <summary>What an input method has gathered so far; empty when it is done or given up.</summary>
    public static InputEvent Composing(string text) => new(InputKind.Composing, Text: text);
}
