/*
 * Lays the window library's events over one block of 56 bytes, where fields of different kinds
 * share offsets. WindowDevice polls into it and checks Kind before trusting another field; SdlKeys
 * fills the same layout to make key presses.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Tavoro.Engine;

enum SdlEventKind
{
    Quit = 0x100,
    Window = 0x200,
    KeyDown = 0x300,
    Composing = 0x302,
    Text = 0x303,
    Move = 0x400,
    ButtonDown = 0x401,
    ButtonUp = 0x402,
    Wheel = 0x403,
    SoundCardFound = 0x1100,
    SoundCardLost = 0x1101,
}

enum SdlWindowChange : byte { Minimized = 7, Maximized = 8, Restored = 9 }

/// <summary>An event of the window library: a union, whose kind says which fields hold.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
unsafe struct SdlEvent
{
    public const byte LeftButton = 1;

    const int TextBytes = 32;

    [FieldOffset(0)] public SdlEventKind Kind;
    [FieldOffset(8)] public uint Card;
    /// <summary>
    /// Sound card events count only where this is 0, so recording devices never reach the speaker.
    /// </summary>
    [FieldOffset(12)] public byte Records;
    [FieldOffset(12)] public SdlWindowChange Change;
    [FieldOffset(13)] public byte IsRepeat;
    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;
    [FieldOffset(20)] public int KeyCode;
    [FieldOffset(24)] public ushort Modifiers;
    [FieldOffset(32)] public float Notches;
    [FieldOffset(12)] fixed byte text[TextBytes];

    /// <summary>At most 31 bytes of UTF-8.</summary>
    public string Text
    {
        get
        {
            fixed (byte* bytes = text) return Marshal.PtrToStringUTF8((nint)bytes)!;
        }
        init
        {
            // The last of the 32 bytes stays zero from initialisation and ends the string for the
            // getter; longer text makes GetBytes throw.
            fixed (byte* bytes = text) Encoding.UTF8.GetBytes(value, new Span<byte>(bytes, TextBytes - 1));
        }
    }
}
