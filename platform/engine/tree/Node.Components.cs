namespace Tavoro.Engine;

public sealed partial class Node
{
    // A stack of batches: a component that is being told may switch other nodes in turn.
    static readonly List<Component> toTell = [];

    readonly List<Component> components = [];

    public IReadOnlyList<Component> Components => components;

    internal List<Component> ComponentList => components;

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Attaches a component; on a living node it wakes at once.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        components.Add(component);
        InvalidateLayout();
        component.Refresh();
        return component;
    }

    /// <summary>Takes a component off for good.</summary>
    public void Remove(Component component)
    {
        if (!components.Remove(component)) return;
        InvalidateLayout();
        component.Detach();
    }

    /// <summary>The node's first component of a type, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found) return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The component of the node at a path. The exception names the layout that lacks it.</summary>
    public T Find<T>(string path) where T : class => Find(path).Get<T>() ?? Lacking<T>(path, $"no {typeof(T).Name} at '{path}'");

    public T? TryFind<T>(string path) where T : class => TryFind(path)?.Get<T>();

    /// <summary>The nearest component of a type on this node or above it.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>The first component of a type on this node or below it, switched on or not.</summary>
    public T? GetInChildren<T>() where T : class
    {
        var found = Get<T>();
        for (var i = 0; found is null && i < children.Count; i++) found = children[i].GetInChildren<T>();
        return found;
    }

    /// <summary>Every component of a type on this node and below it, switched on or not.</summary>
    public IEnumerable<T> GetAllInChildren<T>() => SelfAndDescendants().SelectMany(node => node.components.OfType<T>());

    // The whole subtree gets its new state before any component hears of it.
    void RefreshActivity()
    {
        var first = toTell.Count;
        SpreadActivity();
        for (var i = first; i < toTell.Count; i++) toTell[i].Refresh();
        toTell.RemoveRange(first, toTell.Count - first);
    }

    void SpreadActivity()
    {
        var living = active && !IsDestroyed && (Parent?.ActiveInTree ?? isRoot);
        if (living == ActiveInTree) return;
        ActiveInTree = living;
        if (!living)
        {
            scope?.End();
            Nudge = Vector2.Zero;
            Swell = 1;
        }
        toTell.AddRange(components);
        foreach (var child in children) child.SpreadActivity();
    }
}
