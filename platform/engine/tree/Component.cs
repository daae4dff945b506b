using System.Reflection;

namespace Tavoro.Engine;

/// <summary>A trait of a node. Every call that the engine makes into it is guarded on its own.</summary>
public abstract class Component
{
    static readonly List<Component> updated = [];
    static readonly Dictionary<Type, bool> wantsSteps = [];

    Node? node;
    bool awake, started, listed, detached;

    public Node Node => node ?? throw new InvalidOperationException($"{GetType().Name} has not been added to a node");

    /// <summary>The component's own switch.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            InvalidateLayout();
            Refresh();
        }
    } = true;

    /// <summary>Enabled, on a node that is active in the tree.</summary>
    public bool IsLive { get; private set; }

    /// <summary>It has been put on a node.</summary>
    protected bool IsAttached => node != null;

    /// <summary>Called once when the component is put on its node, living or not.</summary>
    protected virtual void OnAttach() { }

    /// <summary>Called once, when its node is first active in the tree.</summary>
    protected virtual void Awake() { }

    /// <summary>Called whenever it becomes live.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Called once, before its first update.</summary>
    protected virtual void Start() { }

    /// <summary>Called every step while it is live.</summary>
    protected virtual void Update() { }

    /// <summary>Called whenever it stops being live.</summary>
    protected virtual void OnDisable() { }

    /// <summary>Called once at its end, if it ever woke.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>Its counterpart on a cloned node: a fresh one, unless the class says what to take along.</summary>
    protected virtual Component Copy() => (Component)Activator.CreateInstance(GetType(), nonPublic: true)!;

    /// <summary>Says that the room which this component asks for has changed.</summary>
    protected void InvalidateLayout() => node?.InvalidateLayout();

    /// <summary>Sets a field on which the layout depends, and says whether it changed.</summary>
    protected bool SetLaidOut<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        InvalidateLayout();
        return true;
    }

    /// <summary>Its node's path, for messages.</summary>
    private protected string Where => node is null ? $"a new {GetType().Name}" : $"'{node.Path}'";

    internal static void UpdateAll()
    {
        for (int i = 0, count = updated.Count; i < count; i++)
        {
            var component = updated[i];
            if (component.IsLive && !component.started)
            {
                component.started = true;
                component.Call(static c => c.Start());
            }
            if (component.IsLive) component.Call(static c => c.Update());
        }
        updated.RemoveAll(static component => !(component.listed = component.IsLive));
    }

    internal virtual Component CreateCopy()
    {
        var copy = Copy();
        copy.Enabled = Enabled;
        return copy;
    }

    internal void Attach(Node to)
    {
        if (node != null) throw new InvalidOperationException($"{GetType().Name} is on '{node.Path}' already");
        node = to;
        Call(static c => c.OnAttach());
    }

    internal void Detach()
    {
        detached = true;
        Refresh();
        if (awake) Call(static c => c.OnDestroy());
    }

    /// <summary>Brings the component in line with its node's and its own switch.</summary>
    internal void Refresh()
    {
        if (node is null) return;
        if (!awake && !detached && node.ActiveInTree)
        {
            awake = true;
            Call(static c => c.Awake());
        }

        var live = Enabled && !detached && node.ActiveInTree;
        if (live == IsLive) return;
        IsLive = live;
        if (live && !listed && WantsSteps(GetType()))
        {
            listed = true;
            updated.Add(this);
        }
        Call(live ? static c => c.OnEnable() : static c => c.OnDisable());
    }

    void Call(Action<Component> call)
    {
        try { call(this); }
        catch (Exception exception) { Log.Caught(exception, $"{GetType().Name} on {Where}"); }
    }

    // Most components are pictures that never update: they stay off the list.
    static bool WantsSteps(Type type)
    {
        if (!wantsSteps.TryGetValue(type, out var wants))
            wantsSteps[type] = wants = Overrides(type, nameof(Update)) || Overrides(type, nameof(Start));
        return wants;
    }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)?.DeclaringType != typeof(Component);
}
