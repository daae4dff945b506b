namespace Tavoro.Hotfix;

/// <summary>How a reward stands; the numbers are those that records carry.</summary>
public enum ClaimState { Waiting, Claimable, Claimed }

/// <summary>Makes a <see cref="ClaimState"/>.</summary>
public static class ClaimStates
{
    extension(ClaimState)
    {
        /// <summary>The state of a record that says it in two flags.</summary>
        public static ClaimState Of(bool isClaimed, bool isReached) =>
            isClaimed ? ClaimState.Claimed : isReached ? ClaimState.Claimable : ClaimState.Waiting;
    }
}
