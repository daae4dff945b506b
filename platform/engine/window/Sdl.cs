/*
 * Binds the SDL2 functions that the engine calls directly. The static constructor installs a
 * resolver that turns the one library name used by the imports into the file name of the running
 * system. Most imports are called as they stand; those that return text or need a fixed argument
 * are private, behind small members that convert the text and, for the clipboard, free the native
 * copy. Failures come back as return values rather than exceptions, and Error then gives the
 * reason.
 */
using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>The calls of the window library that the graphics library doesn't pass on.</summary>
static unsafe partial class Sdl
{
    /// <summary>
    /// Bits for Start, which can be combined with the or operator.
    /// </summary>
    public const uint Audio = 0x10, Video = 0x20;

    /// <summary>As a coordinate of a window: in the middle of the display.</summary>
    public const int Centered = 0x2FFF0000;

    /// <summary>
    /// A key for the resolver below, not a file name.
    /// </summary>
    const string Library = "SDL2";

    /// <summary>
    /// An explicit static constructor runs before the first call of any static method here, so the
    /// resolver is in place before the first import is bound. The runtime accepts one resolver for
    /// each assembly and throws at a second.
    /// </summary>
    static Sdl()
    {
        var file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        // Returning 0 hands the search back to the runtime, both for other libraries of this
        // assembly and when the file can't be loaded.
        NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, (name, assembly, _) =>
            name == Library && NativeLibrary.TryLoad(file, assembly, null, out var handle) ? handle : 0);
    }

    /// <summary>Why the last call failed.</summary>
    public static string Error => Marshal.PtrToStringUTF8(SDL_GetError()) ?? "";

    /// <summary>
    /// Null until the video subsystem has been started.
    /// </summary>
    public static string? VideoDriver => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver());

    public static string Clipboard
    {
        get
        {
            // SDL returns a copy that the caller must free with SDL's own function, and only after
            // the text has been turned into a managed string.
            var bytes = SDL_GetClipboardText();
            var text = Marshal.PtrToStringUTF8(bytes) ?? "";
            SDL_free(bytes);
            return text;
        }
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Gives a hint that holds unless there is another.</summary>
    public static void SetDefaultHint(string name, string value) => SDL_SetHintWithPriority(name, value, priority: 0);

    /// <summary>
    /// Returns 0 on success and a negative number on failure.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    public static partial int Start(uint subsystem);

    /// <summary>
    /// Has normal priority, so it replaces a default hint, but not one from an environment
    /// variable.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    public static partial void SetHint(string name, string value);

    /// <summary>
    /// Returns 1 if it took an event from the queue and 0 if the queue was empty, so callers repeat
    /// it until 0.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_PollEvent")]
    public static partial int PollEvent(out SdlEvent happened);

    [LibraryImport(Library, EntryPoint = "SDL_PushEvent")]
    public static partial void PushEvent(in SdlEvent happened);

    /// <summary>
    /// SDL writes four ints straight into the box, which relies on the order of PixelBox's fields.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetUsableBounds(int display, out PixelBox bounds);

    [LibraryImport(Library, EntryPoint = "SDL_GL_GetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint GetGlFunction(string name);

    [LibraryImport(Library, EntryPoint = "SDL_ShowWindow")]
    public static partial void ShowWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowSize")]
    public static partial void GetWindowSize(nint window, out int width, out int height);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowSize")]
    public static partial void SetWindowSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    public static partial void SetWindowMinimumSize(nint window, int width, int height);

    /// <summary>
    /// Centered can stand for either coordinate or both.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetWindowPosition")]
    public static partial void SetWindowPosition(nint window, int x, int y);

    /// <summary>
    /// SDL keeps a copy of the picture, so the surface may be freed afterwards.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    public static partial void SetWindowIcon(nint window, nint surface);

    /// <summary>
    /// The surface uses the caller's pixels without copying them: they must stay in place until
    /// FreeSurface, which leaves them alone.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceWithFormatFrom")]
    public static partial nint CreateSurface(void* pixels, int width, int height, int bitsPerPixel, int bytesPerRow, uint format);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    public static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_StartTextInput")]
    public static partial void StartTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_StopTextInput")]
    public static partial void StopTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_SetTextInputRect")]
    public static partial void SetTextInputRect(in PixelBox caret);

    /// <summary>
    /// Returns 0 on failure. A new device is paused, and asks for no sound until PauseAudio is
    /// called with 0. Fill then runs on a thread of SDL's, so what it uses must stay alive until
    /// CloseAudio has returned.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_OpenAudioDevice")]
    public static partial uint OpenAudio(nint name, int records, SdlAudioFormat* wanted, SdlAudioFormat* obtained, int allowedChanges);

    [LibraryImport(Library, EntryPoint = "SDL_PauseAudioDevice")]
    public static partial void PauseAudio(uint card, int paused);

    [LibraryImport(Library, EntryPoint = "SDL_CloseAudioDevice")]
    public static partial void CloseAudio(uint card);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial void SDL_SetHintWithPriority(string name, string value, int priority);

    /// <summary>
    /// Text comes back as a bare address because the generated marshalling of a returned string
    /// would free it, and this memory belongs to SDL.
    /// </summary>
    [LibraryImport(Library)]
    private static partial nint SDL_GetError();

    [LibraryImport(Library)]
    private static partial nint SDL_GetCurrentVideoDriver();

    [LibraryImport(Library)]
    private static partial nint SDL_GetClipboardText();

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial void SDL_SetClipboardText(string text);

    [LibraryImport(Library)]
    private static partial void SDL_free(nint memory);
}
