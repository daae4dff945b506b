namespace Tavoro.Engine;

/// <summary>
/// One object of the tree: a named rectangle with children and components. It lives while it hangs below <see cref="Stage.Root"/>.
/// </summary>
public sealed partial class Node
{
    static int lastId;

    readonly List<Node> children = [];
    bool isRoot, active = true;
    Scope? scope;
    long hearsTapsFrom, hearsRepeatsFrom;
    bool? hearsEveryTap;

    /// <summary>A point in the middle of its parent. Without a parent it rests until it gets one.</summary>
    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent);
    }

    /// <summary>While set, a failed look-up goes on with what this gives, so that a check can list all that a layout lacks.</summary>
    public static StandInMaker? StandIns { get; set; }

    /// <summary>Unique in the process and never reused.</summary>
    public int Id { get; } = ++lastId;

    /// <summary>Its segment of a path; empty for decoration.</summary>
    public string Name { get; set; }

    /// <summary>The layout file that this node is the root of, if any.</summary>
    public string? Layout { get; internal set; }

    /// <summary>The root of the layout that this node belongs to; outside any, the topmost node.</summary>
    public Node LayoutRoot => Layout is null && Parent != null ? Parent.LayoutRoot : this;

    public Node? Parent { get; private set; }

    /// <summary>Later children lie on top.</summary>
    public IReadOnlyList<Node> Children => children;

    public bool IsDestroyed { get; private set; }

    /// <summary>The node's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Parent?.InvalidateLayout();
            RefreshActivity();
        }
    }

    /// <summary>Switched on, like all its ancestors up to the stage's root.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>For timers, routines and tweens that end when the node is switched off or destroyed.</summary>
    public Scope Scope => scope ??= new() { IsClosed = IsDestroyed };

    /// <summary>The names from below the root down to here.</summary>
    public string Path => Parent is { isRoot: false } ? $"{Parent.Path}/{Name}" : Name;

    /// <summary>The place among its parent's children; a value out of range means first or last.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.InvalidateLayout();
        }
    }

    /// <summary>Opacity of the node and all below it.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>The node and all below it are neither drawn nor hit, but their timers, routines and tweens go on.</summary>
    public bool OutOfSight { get; set; }

    /// <summary>The node and all below it are drawn without colour, text included.</summary>
    public bool Grey { get; set; }

    /// <summary>Nothing below the node is drawn or hit outside its rectangle, whatever its order.</summary>
    public bool Clips { get; set; }

    /// <summary>
    /// The node and all below it are drawn at this order, higher on top; null follows the parent. Equal orders go by the tree.
    /// </summary>
    public int? SortingOrder { get; set; }

    /// <summary>Like <see cref="SortingOrder"/>, but counted from the nearest ancestor that has one, so it moves with its form.</summary>
    public int? OrderOffset { get; set; }

    /// <summary>The order at which the node is drawn.</summary>
    public int EffectiveOrder => SortingOrder ?? (OrderOffset is { } offset ? BaseOrder + offset : Parent?.EffectiveOrder ?? 0);

    /// <summary>The pointer ends on this node's rectangle and reaches nothing beneath it.</summary>
    public bool TakesPointer { get; set; }

    /// <summary>The pointer passes through the node and all below it.</summary>
    public bool IgnoresPointer { get; set; }

    /// <summary>
    /// Presses also count on what has only just come under the resting pointer, as where the player fights. Unset, it follows the parent.
    /// </summary>
    public bool HearsEveryTap { get => hearsEveryTap ?? Parent?.HearsEveryTap ?? false; set => hearsEveryTap = value; }

    internal List<Node> ChildList => children;

    int BaseOrder => SortingOrder ?? Parent?.BaseOrder ?? 0;

    /// <summary>
    /// Swallows the presses on the node and all below it for so many real seconds, in which a stall doesn't count. Drags still work.
    /// </summary>
    public void SwallowTaps(float seconds) => hearsTapsFrom = StepAfter(seconds);

    /// <summary>Swallows another press on the node itself for so many real seconds, unless something else is pressed between.</summary>
    public void SwallowRepeats(float seconds) => hearsRepeatsFrom = StepAfter(seconds);

    public void BringToFront() => SiblingIndex = int.MaxValue;

    public void SendToBack() => SiblingIndex = 0;

    /// <summary>
    /// Becomes the last child of another node. It keeps its anchored position, or with <paramref name="keepPlace"/> its place on the
    /// canvas.
    /// </summary>
    public void SetParent(Node? parent, bool keepPlace = false)
    {
        if (parent == Parent) return;
        if (parent != null && (IsDestroyed || parent.IsDestroyed))
            throw new InvalidOperationException($"'{Name}' or its new parent '{parent.Name}' is destroyed");
        if (parent?.IsWithin(this) == true) throw new InvalidOperationException($"'{Path}' can't hang below itself");

        var place = keepPlace ? Position : default;
        Parent?.children.Remove(this);
        Parent?.InvalidateLayout();
        Parent = parent;
        parent?.children.Add(this);
        parent?.InvalidateLayout();
        if (keepPlace) Position = place;
        RefreshActivity();
    }

    /// <summary>Whether this is the given node or lies below it.</summary>
    public bool IsWithin(Node ancestor) => this == ancestor || Parent?.IsWithin(ancestor) == true;

    /// <summary>The node at a path such as "Bg/Title/Text", switched on or not. The exception names the layout that lacks it.</summary>
    public Node Find(string path) => TryFind(path) ?? Lacking<Node>(path, $"no node '{path}'");

    /// <summary>The node at a path, or null. The empty path is the node itself.</summary>
    public Node? TryFind(ReadOnlySpan<char> path)
    {
        if (path.IsEmpty) return this;
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name) && (slash < 0 ? child : child.TryFind(path[(slash + 1)..])) is { } found) return found;
        }
        return null;
    }

    /// <summary>The node and all below it, in the order of the tree.</summary>
    public IEnumerable<Node> SelfAndDescendants()
    {
        var pending = new Stack<Node>([this]);
        while (pending.TryPop(out var node))
        {
            yield return node;
            for (var i = node.children.Count - 1; i >= 0; i--) pending.Push(node.children[i]);
        }
    }

    /// <summary>A copy with its children, name and switch. The engine's components keep their looks; listeners are not copied.</summary>
    public Node Clone(Node? parent)
    {
        var copy = new Node(Name)
        {
            Layout = Layout,
            active = active,
            Alpha = Alpha,
            OutOfSight = OutOfSight,
            Grey = Grey,
            Clips = Clips,
            SortingOrder = SortingOrder,
            OrderOffset = OrderOffset,
            IgnoresPointer = IgnoresPointer,
        };
        CopyGeometryTo(copy);
        foreach (var child in children) child.Clone(copy);
        foreach (var component in components) copy.Add(component.CreateCopy());
        copy.TakesPointer = TakesPointer;
        copy.SetParent(parent);
        return copy;
    }

    /// <summary>Takes the node and all below it out of the tree for good, at once.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        scope?.IsClosed = true;
        scope?.End();
        RefreshActivity();
        DestroyChildren();
        while (components.Count > 0) Remove(components[^1]);
        SetParent(null);
    }

    public void DestroyChildren()
    {
        foreach (var child in children.ToArray())
        {
            // The end of one child may have moved another away, as into a pool.
            if (child.Parent == this) child.Destroy();
        }
    }

    public override string ToString() => Path;

    internal bool HearsTapOf(long step) => step >= hearsTapsFrom && Parent?.HearsTapOf(step) != false;

    internal bool HearsRepeatOf(long step) => step >= hearsRepeatsFrom;

    internal static Node CreateRoot() => new("Root") { isRoot = true, ActiveInTree = true, SizeDelta = Canvas.Size };

    static long StepAfter(float seconds) =>
        float.IsFinite(seconds) ? Time.Frame + (long)MathF.Round(seconds * Time.StepsPerSecond) : long.MaxValue;

    T Lacking<T>(string path, string what)
    {
        var fault = new MissingNodeException(this, what);
        return StandIns is null ? throw fault : (T)StandIns(fault, this, path, typeof(T));
    }
}
