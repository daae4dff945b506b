namespace Tavoro.Hotfix;

/// <summary>A page of a <see cref="ParentForm"/>: a part of that form's layout, known by its feature, with a tab of its own.</summary>
public abstract class ChildForm(Node node, EnumSystemId systemId, int bubbleId = 0, Vector2 bubbleOffset = default, bool isButton = false)
    : Page(node)
{
    /// <summary>The updates for which a request holds back the next, unless its answer comes first.</summary>
    const int SendDelay = 5;

    int sendTimeLeft;

    public EnumSystemId systemId => navData.systemId;

    public NavData navData { get; } = new(systemId, bubbleId, bubbleOffset, isButton);

    /// <summary>The form that the page belongs to; set by <see cref="ParentForm.SetForms"/>.</summary>
    public ParentForm parent { get; internal set; } = null!;

    /// <summary>Shows the page; an override draws it, after the base.</summary>
    public virtual void OpenForm() => Enter();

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
}
