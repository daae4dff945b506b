using static Tavoro.Engine.PoseChannel;

namespace Tavoro.Engine;

/// <summary>
/// Plays named motions in game time and always reports their events, picture or not. A figure on its node bends by its pose;
/// any other node is moved, swelled, turned and faded as a whole.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>As a count of plays: once or for ever, as the motion itself says.</summary>
    public const int AsWritten = -1;

    /// <summary>As a count of plays.</summary>
    public const int Forever = 0;

    const float UsualFadeIn = 0.05f;

    Pose fadeFrom;
    float fadeIn, age;
    int playsLeft, serial;
    bool announced;

    /// <summary>Raised with the motion's name in its first step.</summary>
    public event Action<string>? Started;

    /// <summary>Raised with the name of each frame event as the motion passes it.</summary>
    public event Action<string>? FrameEvent;

    /// <summary>Raised with the motion's name after its last play; never for one that was replaced or stopped.</summary>
    public event Action<string>? Completed;

    /// <summary>Its own motions are written "Repertoire/name", and go before the common ones of the same name.</summary>
    public string Repertoire { get; init; } = "";

    /// <summary>The names of its own motions, in the order of their file.</summary>
    public IEnumerable<string> MotionNames => Motion.NamesIn(Repertoire);

    /// <summary>The name of the last motion played; empty before the first.</summary>
    public string Current { get; private set; } = "";

    public Motion? Motion { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The seconds into the present play.</summary>
    public float Elapsed { get; private set; }

    public float Speed { get; set; } = 1;

    /// <summary>A finished motion leaves its last pose.</summary>
    public Pose Pose { get; private set; }

    /// <summary>Starts a motion from its beginning, blending over from the present pose. A negative fade-in takes the usual one.</summary>
    public void Play(string name, int times = AsWritten, float fadeInSeconds = -1)
    {
        Motion = (Repertoire.Length > 0 ? Motion.Find($"{Repertoire}/{name}") : null) ?? Motion.Find(name);
        if (Motion is null) Log.Missing("motion", name, Where);
        Motion ??= Motion.Blank;

        playsLeft = times != AsWritten ? times : Motion.Loops ? Forever : 1;
        fadeFrom = Pose;
        fadeIn = Current.Length == 0 ? 0 : fadeInSeconds < 0 ? UsualFadeIn : fadeInSeconds;
        Current = name;
        IsPlaying = true;
        announced = false;
        Elapsed = 0;
        age = 0;
        serial++;
        Show();
    }

    /// <summary>Ends the motion without a report, and keeps its present pose.</summary>
    public void Freeze()
    {
        IsPlaying = false;
        serial++;
    }

    /// <summary>Ends the motion without a report and returns to rest.</summary>
    public void Stop()
    {
        Current = "";
        Motion = null;
        IsPlaying = false;
        Elapsed = 0;
        serial++;
        Show();
    }

    protected override void Update()
    {
        if (!IsPlaying || Motion is not { } motion) return;
        var (playing, before) = (serial, Elapsed);
        Elapsed = Math.Min(Elapsed + Time.Delta * Speed, motion.Seconds);
        age += Time.Delta * Speed;
        Show();

        // Any listener may start another motion; this one then has nothing more to say.
        if (!announced)
        {
            announced = true;
            Guard.Call(Started, Current);
        }
        foreach (var (name, at) in motion.Events)
        {
            if (serial == playing && Reached(at, Elapsed) && !Reached(at, before)) Guard.Call(FrameEvent, name);
        }
        if (serial == playing && Reached(motion.Seconds, Elapsed)) EndPlay();
    }

    protected override Component Copy() => new Animator { Repertoire = Repertoire };

    static bool Reached(float moment, float elapsed) => elapsed + Time.Tolerance >= moment;

    void EndPlay()
    {
        if (playsLeft == Forever || --playsLeft > 0)
        {
            Elapsed = 0;
            return;
        }
        IsPlaying = false;
        Guard.Call(Completed, Current);
    }

    void Show()
    {
        var (before, target) = (Pose, Motion?.At(Elapsed) ?? default);
        Pose = Motion != null && age < fadeIn ? Pose.Lerp(fadeFrom, target, age / fadeIn) : target;
        if (Node.Get<Figure>() != null) return;

        Node.Nudge = new(Pose[Forward], Pose[Rise]);
        Node.Swell = 1 + Pose[Grow];
        Node.Rotation -= Pose[Turn] - before[Turn];
        if (Pose[Fade] != before[Fade]) Node.Alpha = 1 - Pose[Fade];
    }
}
