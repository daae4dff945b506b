namespace Tavoro.Hotfix;

/// <summary>A page of a <see cref="ParentForm"/>: a part of that form's layout, known by its feature, with a tab of its own.</summary>
public abstract class ChildForm(Node node, EnumSystemId systemId, int bubbleId = 0, Vector2 bubbleOffset = default, bool isButton = false)
{
    /// <summary>The updates for which a request holds back the next, unless its answer comes first.</summary>
    const int SendDelay = 5;

    bool isInit;
    int sendTimeLeft;

    public Node Node => node;

    public EnumSystemId systemId => navData.systemId;

    public NavData navData { get; } = new(systemId, bubbleId, bubbleOffset, isButton);

    public bool isOpen { get; private set; }

    /// <summary>The form that the page belongs to; set by <see cref="ParentForm.SetForms"/>.</summary>
    public ParentForm parent { get; internal set; } = null!;

    /// <summary>Subscriptions that end when the page closes; make them in <see cref="AddEvent"/>.</summary>
    protected Subscriptions Events { get; } = new();

    /// <summary>For timers, routines and tweens that end when the page closes.</summary>
    protected Scope Scope => node.Scope;

    /// <summary>Shows the page; an override draws it, after the base.</summary>
    public virtual void OpenForm()
    {
        node.Active = true;
        if (!isInit)
        {
            isInit = true;
            Init();
        }
        if (!isOpen) AddEvent();
        isOpen = true;
    }

    /// <summary>Hides the page; also called for one that is not open.</summary>
    public virtual void CloseForm()
    {
        if (isOpen) RemoveEvent();
        Events.Clear();
        (isOpen, node.Active) = (false, false);
    }

    /// <summary>Called every step for the current page; an override calls the base.</summary>
    public virtual void Update() => sendTimeLeft = Math.Max(0, sendTimeLeft - 1);

    /// <summary>Whether a request may go out now; if so, the next is held back for a moment.</summary>
    public bool IsCanSend()
    {
        if (sendTimeLeft > 0) return false;
        sendTimeLeft = SendDelay;
        return true;
    }

    /// <summary>The answer has come: the next request may go out at once.</summary>
    public void CanSend() => sendTimeLeft = 0;

    /// <summary>Called once, when the page first opens: the place to give buttons their handlers.</summary>
    protected virtual void Init() { }

    /// <summary>Called whenever the page opens.</summary>
    protected virtual void AddEvent() { }

    /// <summary>
    /// Called whenever the open page closes, for what <see cref="Events"/> and <see cref="Scope"/> don't end by themselves.
    /// </summary>
    protected virtual void RemoveEvent() { }
}
