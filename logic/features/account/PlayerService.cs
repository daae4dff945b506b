namespace Tavoro.Hotfix;

/// <summary>The hub of a logged-in session.</summary>
public sealed class PlayerService : Singleton<PlayerService>
{
    /// <summary>Whether a text holds a blocked word; with <paramref name="showTips"/> the player is told so.</summary>
    public bool CheckFilter(string text, bool showTips)
    {
        var isBlocked = WordFilter.Instance.Filter(text);
        if (isBlocked && showTips) UiManager.Instance.ShowTips("输入的内容含有敏感字!");
        return isBlocked;
    }
}
