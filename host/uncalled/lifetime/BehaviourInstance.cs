namespace Tavoro;

/// <summary>A component that exists once on a stage: the first to wake stays, a later one destroys its own node.</summary>
public abstract class BehaviourInstance<T> : Component where T : BehaviourInstance<T>
{
    public static T? instance { get; private set; }

    protected override void Awake()
    {
        if (instance is { Node.IsDestroyed: false }) Node.Destroy();
        else instance = (T)this;
    }
}
