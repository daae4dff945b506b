namespace Tavoro.Hotfix;

/// <summary>What a row offers by turns: the button that leads to the deed, the one that claims its reward, and a mark.</summary>
public sealed class GoOrClaim(Button go, Button claim, Node mark)
{
    public void Show(ClaimState state)
    {
        go.Node.Active = state == ClaimState.Waiting;
        claim.Node.Active = state == ClaimState.Claimable;
        mark.Active = state == ClaimState.Claimed;
    }
}
