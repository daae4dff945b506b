namespace Tavoro.Hotfix;

/// <summary>The red dot of a button that leads to the applications.</summary>
sealed class ApplicationDot(Node button, string name)
{
    readonly RedDotUtil dot = new(button);

    /// <summary>Shows the dot if an application waits.</summary>
    public void Refresh()
    {
        if (UnionDao.Instance.UnionApplicationList.Count > 0) dot.InitByName(name, Vector2.One, Vector2.Zero);
        else Remove();
    }

    public void Remove()
    {
        dot.Hide();
        dot.RemoveEvent();
    }
}
