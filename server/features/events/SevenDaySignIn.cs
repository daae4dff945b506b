namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Gifts for a row of days as they stand for a role: each day played opens the next, and none is lost by a pause.</summary>
/// <param name="Days">The id and the reward of each.</param>
sealed record SevenDaySignIn(List<(int Id, string Reward)> Days, long DaysPlayed, ActivityTally Claims)
{
    public int Waiting => Days.Count(day => StateOf(day.Id) == ClaimState.Claimable);

    public bool IsAllClaimed => Days.TrueForAll(day => Claims.Has(day.Id));

    public WelfareSevenDaySignData Describe(bool isOpen) => new()
    {
        mIsOpen = isOpen ? ActivityItemData.Open : ActivityItemData.Closed,
        mWelfareSevenDaySignItemDataList =
            Days.ConvertAll(day => new WelfareSevenDaySignItemData { mId = day.Id, mReward = day.Reward, mIsReward = StateOf(day.Id) }),
    };

    public GetWelfareReward Claim(Player player, int id)
    {
        Claims.Claim(id, StateOf(id) == ClaimState.Claimable);
        Rewards.Give(player, Days.Find(day => day.Id == id).Reward);
        RedDots.Refresh(player);
        return new() { mValue = WelfareDao.Granted, mId = id };
    }

    ClaimState StateOf(int id) =>
        ClaimState.Of(Claims.Has(id), Days.FindIndex(day => day.Id == id) is >= 0 and var place && place < DaysPlayed);
}
