namespace Tavoro.Hotfix;

/// <summary>The game logic's way to forms and tips.</summary>
public sealed partial class UiManager : Singleton<UiManager>
{
    /// <summary>Raised with the text of every floating tip.</summary>
    public event Action<string>? TipShown;

    /// <summary>Tells the player something in a floating line of text.</summary>
    public void ShowTips(string content) => TipShown?.Invoke(content);
}
