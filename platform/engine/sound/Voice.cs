namespace Tavoro.Engine;

/// <summary>One playing of a sound. It follows the real clock of the steps, whether or not anything is heard.</summary>
public sealed class Voice
{
    float fade, fadePerSecond;

    internal Voice(string name, SoundTake take, SoundGroup group, SoundOptions options, float pitch)
    {
        (Name, Take, Group, Loops, Volume, Pitch) = (name, take, group, options.Loop, options.Volume, pitch);
        (fade, fadePerSecond) = options.FadeIn > 0 ? (0, 1 / options.FadeIn) : (1, 0);
    }

    /// <summary>The name that was asked for.</summary>
    public string Name { get; }

    /// <summary>The recording that was chosen.</summary>
    public SoundTake Take { get; }

    public SoundGroup Group { get; }
    public bool Loops { get; }
    public float Pitch { get; }

    /// <summary>From 0 to 1, within its group.</summary>
    public float Volume { get; set => field = Sound.ToVolume(value); }

    /// <summary>The real seconds of one round.</summary>
    public float Length => (Take.End - Take.Start) / Pitch;

    /// <summary>The real seconds that it has played.</summary>
    public double Elapsed { get; private set; }

    /// <summary>It has neither run out nor been stopped; a paused or fading one still plays.</summary>
    public bool IsPlaying => !WasStopped && (Loops || Elapsed + Time.Tolerance < Length);

    /// <summary>How loud it is now, from 0 to 1, with its fade and its group; silent while the program is in the background.</summary>
    public float Loudness => WasStopped || Group.Muted || Stage.IsPaused ? 0 : Volume * fade * Group.Volume;

    internal bool WasStopped { get; private set; }

    /// <summary>Ends it, at once or fading over so many real seconds. Harmless when it is over already.</summary>
    public void Stop(float fadeOut = 0)
    {
        if (fadeOut > 0 && !Sound.Paused) fadePerSecond = -1 / fadeOut;
        else WasStopped = true;
    }

    internal void Step()
    {
        if (Sound.Paused) return;
        Elapsed += Time.RealDelta;
        fade = Math.Clamp(fade + fadePerSecond * Time.RealDelta, 0, 1);
        WasStopped |= fadePerSecond < 0 && fade <= Time.Tolerance;
    }
}
