namespace Tavoro.Hotfix;

/// <summary>A part of a form that opens and closes on its own, as its tab is chosen and left.</summary>
public abstract class Page(Node node)
{
    public Node Node => node;

    public bool isOpen { get; private set; }

    /// <summary>Whether the page has ever been open.</summary>
    public bool isInit { get; private set; }

    /// <summary>Subscriptions that end when the page closes; make them in <see cref="AddEvent"/>.</summary>
    protected Subscriptions Events { get; } = new();

    /// <summary>For timers, routines and tweens that end when the page closes.</summary>
    protected Scope Scope => node.Scope;

    /// <summary>Hides the page; also called for one that is not open.</summary>
    public virtual void CloseForm()
    {
        if (isOpen) RemoveEvent();
        Events.Clear();
        isOpen = false;
        node.Active = false;
    }

    /// <summary>Called once, when the page first opens: the place to give buttons their handlers.</summary>
    protected virtual void Init() { }

    /// <summary>Called whenever the page opens.</summary>
    protected virtual void AddEvent() { }

    /// <summary>
    /// Called whenever the open page closes, for what <see cref="Events"/> and <see cref="Scope"/> don't end by themselves.
    /// </summary>
    protected virtual void RemoveEvent() { }

    private protected void Enter()
    {
        node.Active = true;
        if (!isInit)
        {
            isInit = true;
            AwaitedRows.WatchIn(node);
            Init();
        }
        if (!isOpen) AddEvent();
        isOpen = true;
        node.Parent?.GetOrAdd<PageTurn>().To(node);
    }
}
