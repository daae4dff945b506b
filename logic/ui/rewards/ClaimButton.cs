namespace Tavoro.Hotfix;

/// <summary>The button that claims a row's reward: grey while that waits, and replaced by a mark once it is claimed.</summary>
public sealed class ClaimButton(Button button, Node mark)
{
    public void Show(ClaimState state)
    {
        mark.Active = state is not (ClaimState.Waiting or ClaimState.Claimable);
        button.Node.Active = !mark.Active;
        button.SetDisable(state != ClaimState.Claimable);
    }
}
