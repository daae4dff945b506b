namespace Tavoro.Hotfix;

/// <summary>The base of the classes that a layout names as a node's script.</summary>
public class HotfixForBehaviour
{
    /// <summary>The host's component that made this object.</summary>
    public BehaviourForHotfix? Mono { get; private set; }

    /// <summary>The node that carries it; null once that is gone.</summary>
    public Node? Node => Mono?.Node is { IsDestroyed: false } node ? node : null;

    public virtual void Init(BehaviourForHotfix behaviour) => Mono = behaviour;
}
