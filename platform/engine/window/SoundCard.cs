using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>An open sound card, which asks a mixer of its own for each block.</summary>
sealed unsafe class SoundCard : IDisposable
{
    /// <summary>Names the library, or several to try, through which the system's cards are reached.</summary>
    public const string DriverHint = "SDL_AUDIODRIVER";

    const ushort FloatSamples = 0x8120, FramesPerBlock = 1024;

    GCHandle<Mixer> handle;

    SoundCard() => handle = new(Mixer);

    /// <summary>The window library's number for it; 0 while it is shut.</summary>
    public uint Id { get; private set; }

    public Mixer Mixer { get; } = new();

    /// <summary>Opens the system's present card, if there is one.</summary>
    public static SoundCard? TryOpen()
    {
        if (OperatingSystem.IsLinux()) QuietenLinux();
        var card = new SoundCard();
        if (Sdl.Start(Sdl.Audio) == 0 && card.Open()) return card;

        card.Dispose();
        return null;
    }

    public void Dispose()
    {
        if (Id != 0) Sdl.CloseAudio(Id);
        handle.Dispose();
        Mixer.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint mixer, void* block, int bytes) =>
        GCHandle<Mixer>.FromIntPtr(mixer).Target.Fill(new(block, bytes / sizeof(Vector2)));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void IgnoreComplaint() { }

    /// <summary>Left to themselves, Linux's sound libraries print a dozen lines about a card that isn't there.</summary>
    static void QuietenLinux()
    {
        Sdl.SetDefaultHint(DriverHint, "pulseaudio,alsa");
        if (!NativeLibrary.TryLoad("libasound.so.2", out var alsa)) return;
        var setHandler = (delegate* unmanaged[Cdecl]<void*, int>)NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler");
        setHandler((delegate* unmanaged[Cdecl]<void>)&IgnoreComplaint);
    }

    bool Open()
    {
        var wanted = new SdlAudioFormat
        {
            Rate = Mixer.Rate,
            Samples = FloatSamples,
            Channels = 2,
            FramesPerBlock = FramesPerBlock,
            Fill = &Fill,
            Owner = GCHandle<Mixer>.ToIntPtr(handle),
        };
        Id = Sdl.OpenAudio(name: 0, records: 0, &wanted, null, allowedChanges: 0);
        if (Id != 0) Sdl.PauseAudio(Id, paused: 0);
        return Id != 0;
    }
}
