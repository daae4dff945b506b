using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>The C library's heap, in which pages are unpacked and software drivers keep their textures.</summary>
static unsafe class NativeHeap
{
    const int MappingThreshold = -3, LargeBlock = 128 << 10;

    /// <summary>Left to itself, Linux's C library learns to keep freed blocks of up to 32 MB, and the working set never shrinks.</summary>
    public static void ReturnLargeBlocks()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var setOption))
            ((delegate* unmanaged[Cdecl]<int, int, int>)setOption)(MappingThreshold, LargeBlock);
    }

    /// <summary>Small blocks leave holes, which that library gives back only when asked.</summary>
    public static void ReturnHoles()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
    }
}
