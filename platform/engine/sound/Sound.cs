namespace Tavoro.Engine;

/// <summary>Plays sounds and music by name. It keeps the voices; a device that has a loudspeaker makes them heard.</summary>
public static class Sound
{
    /// <summary>More of one sound at once only make a din, so the oldest gives way.</summary>
    public const int MostVoicesOfOneSound = 4;

    const float PitchSpread = 0.06f, LowestPitch = 0.25f, HighestPitch = 4;

    static readonly Dictionary<string, SoundGroup> groups = [];
    static readonly Dictionary<string, int> lastTakes = [];
    static readonly HashSet<string> missing = [];
    static readonly List<Voice> voices = [];

    /// <summary>Raised for every voice as it starts.</summary>
    public static event Action<Voice>? Started;

    /// <summary>What is playing, oldest first.</summary>
    public static IEnumerable<Voice> Voices => voices.Where(voice => voice.IsPlaying);

    /// <summary>All voices keep their place and are silent.</summary>
    public static bool Paused { get; set; }

    /// <summary>The group of a name; it is made when first asked for.</summary>
    public static SoundGroup Group(string name) => groups.TryGetValue(name, out var group) ? group : groups[name] = new(name);

    /// <summary>Starts a sound or a piece of music; of several takes, another than last time. Null for an unknown name.</summary>
    public static Voice? Play(string name, SoundGroup group, SoundOptions? options = null)
    {
        var takes = SoundFiles.Find(name);
        if (takes.Count == 0)
        {
            if (missing.Add(name)) Log.Missing("sound", name, $"the sound group '{group.Name}'");
            return null;
        }

        options ??= SoundOptions.Plain;
        MakeRoomFor(name);
        var voice = new Voice(name, takes[ChooseTake(name, takes.Count)], group, options, ChoosePitch(options));
        voices.Add(voice);
        Guard.Call(Started, voice);
        return voice;
    }

    internal static void Step()
    {
        foreach (var voice in voices) voice.Step();
        voices.RemoveAll(static voice => !voice.IsPlaying);
    }

    internal static void Reset()
    {
        voices.ForEach(voice => voice.Stop());
        voices.Clear();
        groups.Clear();
        lastTakes.Clear();
        missing.Clear();
        Paused = false;
        Started = null;
    }

    /// <summary>Volumes come from stored settings too, where anything may stand.</summary>
    internal static float ToVolume(float value) => value > 0 ? Math.Min(value, 1) : 0;

    static void MakeRoomFor(string name)
    {
        var newer = 0;
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            if (voices[i].IsPlaying && voices[i].Name == name && ++newer >= MostVoicesOfOneSound) voices[i].Stop();
        }
    }

    static int ChooseTake(string name, int count) =>
        lastTakes[name] = count > 1 && lastTakes.TryGetValue(name, out var last)
            ? (last + Stage.Dice.Next(1, count)) % count
            : Stage.Dice.Next(count);

    static float ChoosePitch(SoundOptions options)
    {
        var variation = options.Varied ? 1 + PitchSpread * (2 * Stage.Dice.NextSingle() - 1) : 1;
        return Math.Clamp(options.Pitch * variation, LowestPitch, HighestPitch);
    }
}
