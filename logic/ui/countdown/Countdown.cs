namespace Tavoro.Hotfix;

/// <summary>A text that counts down by the server's clock. It needs no timer, and rests while it is out of sight.</summary>
public sealed class Countdown(Text text, CountdownFormat? format = null) : ItemRender(text.Node)
{
    long? finish;
    int shownSeconds;
    double nextExpiry;

    /// <summary>How the time is written; another takes effect with the next <see cref="Until"/>.</summary>
    public CountdownFormat Format { get; set; } = format ?? CountdownFormat.Default;

    /// <summary>Called when the time is up, and again and again until another end is set: the place to ask for the next period.</summary>
    public Action? Expired { get; set; }

    /// <summary>The time from one call of <see cref="Expired"/> to the next; an infinite one leaves it at one call for each end.</summary>
    public float RepeatSeconds { get; init; } = 10;

    /// <summary>Counts down to a moment in milliseconds since 1970. With null, an end not known yet, it reads as ended and waits.</summary>
    public void Until(long? finishTime)
    {
        // An answer that brings the same end must not set off the next request at once.
        if (finishTime != finish)
        {
            finish = finishTime;
            nextExpiry = 0;
        }

        Update();
    }

    public override void Update()
    {
        shownSeconds = SecondsLeft();
        text.Value = Format.Of(shownSeconds);
    }

    protected override void OnEnable()
    {
        if (finish != null) Update();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (finish is null) return;
        if (SecondsLeft() != shownSeconds) Update();
        if (shownSeconds > 0 || Time.Real < nextExpiry) return;

        nextExpiry = Time.Real + RepeatSeconds;
        Expired?.Invoke();
    }

    int SecondsLeft() => finish is { } end ? CountdownFormat.SecondsUntil(end) : 0;
}
