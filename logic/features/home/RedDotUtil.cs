namespace Tavoro.Hotfix;

/// <summary>The red dot of one control. No counts are kept yet, so none shows.</summary>
public sealed class RedDotUtil(Node node)
{
    public Node Node => node;

    /// <summary>Binds the dot to an id, at an offset from the control's upper right corner; 0 means no dot.</summary>
    public void Init(int id, Vector2 offset = default)
    {
    }

    /// <summary>Shows or hides the dot by its count.</summary>
    public void RefreshData()
    {
    }

    /// <summary>Refreshes the dot and follows its count.</summary>
    public void AddEvent()
    {
    }

    public void RemoveEvent()
    {
    }
}
