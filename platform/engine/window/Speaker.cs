using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>Makes the voices heard. The sound card is asked for once, when the first one starts; without one the game is silent.</summary>
sealed unsafe class Speaker : IDisposable
{
    const ushort FloatSamples = 0x8120, FramesPerBlock = 1024;

    readonly Mixer mixer = new();
    GCHandle<Mixer> handle;
    uint? card;

    public void Play(Voice voice)
    {
        card ??= OpenCard();
        if (card != 0) mixer.Add(voice);
    }

    /// <inheritdoc cref="Mixer.Follow"/>
    public void Follow() => mixer.Follow();

    public void Dispose()
    {
        if (card is { } open and not 0) Sdl.CloseAudio(open);
        handle.Dispose();
        mixer.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint mixer, void* block, int bytes) =>
        GCHandle<Mixer>.FromIntPtr(mixer).Target.Fill(new(block, bytes / sizeof(Vector2)));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void IgnoreComplaint() { }

    /// <summary>Left to themselves, Linux's sound libraries print a dozen lines about a card that isn't there.</summary>
    static void QuietenLinux()
    {
        Sdl.SetHint("SDL_AUDIODRIVER", "pulseaudio,alsa");
        if (!NativeLibrary.TryLoad("libasound.so.2", out var alsa)) return;
        var setHandler = (delegate* unmanaged[Cdecl]<void*, int>)NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler");
        setHandler((delegate* unmanaged[Cdecl]<void>)&IgnoreComplaint);
    }

    uint OpenCard()
    {
        if (OperatingSystem.IsLinux()) QuietenLinux();
        handle = new(mixer);
        var wanted = new SdlAudioFormat
        {
            Rate = Mixer.Rate,
            Samples = FloatSamples,
            Channels = 2,
            FramesPerBlock = FramesPerBlock,
            Fill = &Fill,
            Owner = GCHandle<Mixer>.ToIntPtr(handle),
        };
        var opened = Sdl.Start(Sdl.Audio) == 0 ? Sdl.OpenAudio(name: 0, records: 0, &wanted, null, allowedChanges: 0) : 0;
        if (opened == 0) Log.Warning("No sound device: the game plays without sound.");
        else Sdl.PauseAudio(opened, paused: 0);
        return opened;
    }
}
