namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// An activity's gifts of the table SevenDaySignInInfo as they stand for a role: each day played opens the next, and none is lost by a
/// pause.
/// </summary>
sealed class SevenDaySignIn(Player player, int activityId, long daysPlayed, ActivityTally claims)
{
    readonly List<GMSevenDaySignInInfo> days =
        [.. player.Tables.All<GMSevenDaySignInInfo>().Where(row => row.Activity == activityId)];

    public int Waiting => days.Count(day => StateOf(day.Gift) == ClaimState.Claimable);

    public bool IsAllClaimed => days.TrueForAll(day => claims.Has(day.Gift));

    public WelfareSevenDaySignData Describe(bool isOpen) => new()
    {
        mIsOpen = isOpen ? ActivityItemData.Open : ActivityItemData.Closed,
        mWelfareSevenDaySignItemDataList =
            days.ConvertAll(day => new WelfareSevenDaySignItemData { mId = day.Gift, mReward = day.Reward, mIsReward = StateOf(day.Gift) }),
    };

    public GetWelfareReward Claim(int gift)
    {
        claims.Claim(gift, StateOf(gift) == ClaimState.Claimable);
        Rewards.Give(player, days.First(day => day.Gift == gift).Reward);
        RedDots.Refresh(player);
        return new() { mValue = WelfareDao.Granted, mId = gift };
    }

    ClaimState StateOf(int gift) =>
        ClaimState.Of(claims.Has(gift), days.FindIndex(day => day.Gift == gift) is >= 0 and var place && place < daysPlayed);
}
