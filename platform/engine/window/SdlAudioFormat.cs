using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>What the window library is to feed a sound card with, and whom it asks for each block.</summary>
[StructLayout(LayoutKind.Explicit, Size = 32)]
unsafe struct SdlAudioFormat
{
    [FieldOffset(0)] public int Rate;
    [FieldOffset(4)] public ushort Samples;
    [FieldOffset(6)] public byte Channels;
    [FieldOffset(8)] public ushort FramesPerBlock;
    [FieldOffset(16)] public delegate* unmanaged[Cdecl]<nint, void*, int, void> Fill;
    [FieldOffset(24)] public nint Owner;
}
