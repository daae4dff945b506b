namespace Tavoro.Hotfix;

/// <summary>How a reward stands; the numbers are those that records carry.</summary>
public enum ClaimState { Waiting, Claimable, Claimed }

/// <summary>The button that claims a row's reward: grey while that waits, and replaced by a mark once it is claimed.</summary>
public sealed class ClaimButton(Button button, Node mark)
{
    /// <summary>The state of a record that says it in two flags.</summary>
    public static ClaimState StateOf(bool isClaimed, bool isReached) =>
        isClaimed ? ClaimState.Claimed : isReached ? ClaimState.Claimable : ClaimState.Waiting;

    public void Show(ClaimState state)
    {
        mark.Active = state is not (ClaimState.Waiting or ClaimState.Claimable);
        button.Node.Active = !mark.Active;
        button.SetDisable(state != ClaimState.Claimable);
    }
}
