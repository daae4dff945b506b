namespace Tavoro.Engine;

/// <summary>What timers, routines and tweens belong to. Ending it cancels all that were started in it; new ones may follow.</summary>
/// <param name="outer">A scope whose end is this one's end too.</param>
public sealed class Scope(Scope? outer = null)
{
    int ends;

    /// <summary>Ends with the program.</summary>
    public static Scope Application { get; } = new();

    /// <summary>Ends on the way back to the login screen.</summary>
    public static Scope Session { get; } = new(Application);

    /// <summary>Ends when the battle starts anew, and with the session.</summary>
    public static Scope Battle { get; } = new(Session);

    /// <summary>Changes at every end: keep it to learn later whether the scope has ended meanwhile.</summary>
    public int Epoch => ends + (outer?.Epoch ?? 0);

    /// <summary>Its owner is gone for good: what is started in it is over at once.</summary>
    internal bool IsClosed { get; set; }

    public void End() => ends++;
}
