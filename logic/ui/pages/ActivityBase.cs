namespace Tavoro.Hotfix;

/// <summary>A page that its form makes once, often from a layout of its own, and opens with some data.</summary>
public abstract class ActivityBase(Node node) : Page(node)
{
    /// <summary>Shows the page; an override draws it, after the base. A hub tells it the id of its activity.</summary>
    public virtual void OpenForm(object? userData) => Enter();

    /// <summary>Asks the server for what the page shows; a hub calls it when the page is first chosen after the hub's opening.</summary>
    public virtual void RequestData(int activityId) { }

    /// <summary>Called every step; a form may call it for its closed pages too.</summary>
    public virtual void Update() { }

    /// <summary>Opens or closes the page, unless it is so already.</summary>
    public void Show(bool isShow, object? userData = null)
    {
        if (isShow == isOpen) Node.Active = isShow;
        else if (isShow) OpenForm(userData);
        else CloseForm();
    }
}
