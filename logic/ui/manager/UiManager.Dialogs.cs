namespace Tavoro.Hotfix;

// Tips and the common dialogs.
public sealed partial class UiManager
{
    /// <summary>Raised with the text of every floating tip.</summary>
    public event Action<string>? TipShown;

    /// <summary>Tells the player something in a floating line of text.</summary>
    public void ShowTips(string content) => TipShown?.Invoke(content);
}
