using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>The C library that a program on Linux runs with.</summary>
static class LinuxLibrary
{
    /// <summary>The address of a function; 0 where there is none, as on any other system.</summary>
    public static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var found) ? found : 0;
}
