using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>
/// Linux's stand-in for a graphics card. It keeps a copy of its whole state for each run until the picture is finished. When those
/// outgrow its buffer it begins a second one, which then holds on to its copies and textures for minutes: some 60 MB.
/// </summary>
sealed unsafe class SoftwareRenderer
{
    /// <summary>So many runs take a small part of that buffer.</summary>
    public const int RunsAtOnce = 100;

    const string Name = "llvmpipe";
    const uint RendererName = 0x1F01;

    readonly delegate* unmanaged<void> finish = (delegate* unmanaged<void>)Sdl.GetGlFunction("glFinish");

    /// <summary>Null when anything else draws for the current window.</summary>
    public static SoftwareRenderer? Find()
    {
        var getString = (delegate* unmanaged<uint, nint>)Sdl.GetGlFunction("glGetString");
        var name = getString == null ? null : Marshal.PtrToStringUTF8(getString(RendererName));
        return name?.StartsWith(Name, StringComparison.Ordinal) == true ? new() : null;
    }

    /// <summary>Has all runs so far drawn, which empties the buffer.</summary>
    public void CatchUp() => finish();
}
