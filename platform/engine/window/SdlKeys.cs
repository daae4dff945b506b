namespace Tavoro.Engine;

/// <summary>Which key code of the window library is which <see cref="Key"/>.</summary>
static class SdlKeys
{
    const ushort Control = 0x00C0, Alt = 0x0300, Command = 0x0C00;

    /// <summary>Marks the codes of keys that stand for no character.</summary>
    const int Unprintable = 1 << 30;

    static readonly ushort shortcut = OperatingSystem.IsMacOS() ? Command : Control;

    static readonly (Key Key, int Code, ushort Modifier)[] table =
    [
        (Key.Escape, 27, 0),
        (Key.Enter, '\r', 0),
        (Key.Enter, Unprintable | 88, 0),
        (Key.Tab, '\t', 0),
        (Key.Backspace, '\b', 0),
        (Key.Delete, 127, 0),
        (Key.Home, Unprintable | 74, 0),
        (Key.End, Unprintable | 77, 0),
        (Key.Right, Unprintable | 79, 0),
        (Key.Left, Unprintable | 80, 0),
        (Key.SelectAll, 'a', shortcut),
        (Key.Copy, 'c', shortcut),
        (Key.Cut, 'x', shortcut),
        (Key.Paste, 'v', shortcut),
    ];

    /// <summary>The key of an event, or <see cref="Key.None"/>. A held Escape counts once, or it would close form after form.</summary>
    public static Key KeyOf(in SdlEvent pressed)
    {
        // With Alt, keys belong to the system or make other characters.
        if ((pressed.Modifiers & Alt) != 0) return Key.None;
        foreach (var (key, code, modifier) in table)
        {
            if (code != pressed.KeyCode || (modifier != 0 && (pressed.Modifiers & modifier) == 0)) continue;
            return key == Key.Escape && pressed.IsRepeat != 0 ? Key.None : key;
        }
        return Key.None;
    }

    /// <summary>The event that a key makes.</summary>
    public static SdlEvent EventOf(Key key)
    {
        var (_, code, modifier) = table.First(row => row.Key == key);
        return new() { Kind = SdlEventKind.KeyDown, KeyCode = code, Modifiers = modifier };
    }
}
