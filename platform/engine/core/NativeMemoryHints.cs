using Microsoft.Win32.SafeHandles;

namespace Tavoro.Engine;

/// <summary>Tells Linux and its C library which memory isn't worth keeping. Elsewhere it does nothing.</summary>
static unsafe class NativeMemoryHints
{
    const int MappingThreshold = -3, LargeBlock = 80 << 10, NotNeeded = 4;

    static readonly delegate* unmanaged[Cdecl]<int, int, int> setOption =
        (delegate* unmanaged[Cdecl]<int, int, int>)LinuxLibrary.Find("mallopt");
    static readonly delegate* unmanaged[Cdecl]<nuint, int> trim =
        (delegate* unmanaged[Cdecl]<nuint, int>)LinuxLibrary.Find("malloc_trim");
    static readonly delegate* unmanaged[Cdecl]<nint, nuint, int, int> advise =
        (delegate* unmanaged[Cdecl]<nint, nuint, int, int>)LinuxLibrary.Find("madvise");

    /// <summary>Left to itself, the library learns to keep freed blocks of up to 32 MB, and the working set never shrinks.</summary>
    public static void ReturnLargeBlocks()
    {
        if (setOption != null) setOption(MappingThreshold, LargeBlock);
    }

    /// <summary>Small blocks leave holes, which the library gives back only when asked.</summary>
    public static void ReturnHoles()
    {
        if (trim != null) trim(0);
    }

    /// <summary>Gives up what has been read of a mapped file, which is far more than was touched. It stays readable.</summary>
    public static void LetGo(SafeMemoryMappedViewHandle view)
    {
        if (advise != null) advise(view.DangerousGetHandle(), (nuint)view.ByteLength, NotNeeded);
    }
}
