namespace Tavoro;

/// <summary>Plays the animations of a unit or a model by name and reports their events, also where the node shows no figure.</summary>
public sealed class SkeletonAnimationBind : Component
{
    readonly Dictionary<string, Listener> listeners = [];

    /// <summary>The first animator at or below the node when the bind was put on it; if there was none, one is added.</summary>
    public Animator armature { get; private set; } = null!;

    /// <summary>The order at which the armature is drawn.</summary>
    public int sortingOrder { get => armature.Node.EffectiveOrder; set => armature.Node.SortingOrder = value; }

    /// <summary>Fades an animation in. One that is still running goes on unless it <paramref name="must"/> start anew.</summary>
    /// <returns>Whether it started.</returns>
    public bool PlayAnimation(string name, bool must = false, int playTimes = Animator.AsWritten, float fadeInTime = -1)
    {
        if (!must && armature.IsPlaying && armature.Current == name) return false;
        armature.Play(name, playTimes, fadeInTime);
        return true;
    }

    /// <summary>
    /// Listens to one of the <see cref="EventObject"/> events; the action gets the event's type and the name of the animation or frame
    /// event. Each event has one action, the first given, which runs once for every registration.
    /// </summary>
    public void AddDBEventListener(string eventName, Action<string, string> action)
    {
        var known = listeners.GetValueOrDefault(eventName);
        listeners[eventName] = new(known.Action ?? action, known.Registrations + 1);
    }

    /// <summary>Takes one registration of an event away, and its action.</summary>
    public void RemoveDBEventListener(string eventName)
    {
        if (listeners.TryGetValue(eventName, out var known)) listeners[eventName] = new(null, Math.Max(0, known.Registrations - 1));
    }

    protected override void OnAttach()
    {
        armature = Node.GetInChildren<Animator>() ?? Node.GetInChildren<Figure>()?.Animator ?? Node.Add<Animator>();
        armature.Started += name => Report(EventObject.START, name);
        armature.Completed += name => Report(EventObject.COMPLETE, name);
        armature.FrameEvent += name => Report(EventObject.FRAME_EVENT, name);
    }

    void Report(string eventType, string name)
    {
        var (action, registrations) = listeners.GetValueOrDefault(eventType);
        for (var i = 0; i < registrations; i++) action?.Invoke(eventType, name);
    }

    readonly record struct Listener(Action<string, string>? Action, int Registrations);
}
