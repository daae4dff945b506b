namespace Tavoro.Hotfix;

/// <summary>The rules of the boards, with a toggle for each type. Its data is the type to begin with.</summary>
public sealed class RankRuleForm(Node node) : RankToStrongerForm
{
    readonly Toggle[] toggles = [.. node.Find("Main/Types").GetAllInChildren<Toggle>()];

    /// <summary>The type of the board that is chosen, from 1.</summary>
    public int Type => Array.FindIndex(toggles, toggle => toggle.IsOn) + 1;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        (toggles.ElementAtOrDefault(Link.DataOf<int>(userData) - 1) ?? toggles[0]).IsOn = true;
    }
}
