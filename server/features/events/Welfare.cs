namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The record of the welfare hall that a login brings, and the gifts for each day's time online.</summary>
static class Welfare
{
    const int ChatNumberParam = 3381;

    /// <summary>The time is saved and told as each minute fills. Of a longer silence than this, the rest was not spent online.</summary>
    const long LongestStretch = 90 * TimeSpan.MillisecondsPerSecond;

    /// <summary>By so many seconds a client's own count may run ahead.</summary>
    const int Leeway = 3;

    [Snapshot(nameof(AllData.mWelfareData))]
    [Command(Command_WelfareRefreshData, ReadOnly = true)]
    public static WelfareData Section(Player player)
    {
        var record = new WelfareData
        {
            mOnlineSecond = SecondsOnline(player),
            mWelfareOnlineItemDatas = Gifts(player),
            mQQAccount = long.Parse(player.Params.GetStringValue(ChatNumberParam)),
            mRefreshDataTime = Today(player).End,
        };
        Rebates.DescribeStones(player, record);
        return record;
    }

    [Command(Command_WelfareOnlineReward)]
    static RewardData Claim(Player player, NetIntValue id)
    {
        Calendar.Demand(player, WelfareNodeInfo.Online);
        var gift = player.Tables.Demand<GMOnlineGiftInfo>(id.Value);
        Claims(player).Claim(gift.Id, SecondsOnline(player) + Leeway >= gift.Seconds);
        Rewards.Give(player, gift.Reward);
        RedDots.Refresh(player);
        return new() { mId = gift.Id, mValue = WelfareDao.Granted };
    }

    [On]
    static void Count(Player player, Pulse _)
    {
        var (before, now) = (Kept(player).Millis, MillisOnline(player, player.Now));
        if (now / TimeSpan.MillisecondsPerMinute == before / TimeSpan.MillisecondsPerMinute) return;

        Keep(player, now);
        player.Push(Command_WelfarePushOnlineData, new WelfareOnLineData(SecondsOnline(player)));
        if (Gifts(player).Exists(gift => gift.mIsComplete && gift.mTarget * TimeSpan.MillisecondsPerSecond > before))
            RedDots.Refresh(player);
    }

    // The last session counts until its client was last heard.
    [On]
    static void Resume(Player player, LoggingIn _) => Keep(player, MillisOnline(player, player.Role.LastOffline));

    [On]
    static void Renew(Player player, DayPlayed _) => Keep(player, 0);

    [On]
    static void Tell(Player player, EventsStale _) => player.Push(Command_WelfareRefreshData, Section(player));

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.WelfareForm2, Gifts(player).Count(gift => gift.State == ClaimState.Claimable), EnumSystemId.WelfareForm);

    static List<WelfareOnlineItemData> Gifts(Player player)
    {
        var (claims, seconds) = (Claims(player), SecondsOnline(player));
        return
        [
            .. player.Tables.All<GMOnlineGiftInfo>().Select(gift => new WelfareOnlineItemData
            {
                mId = gift.Id,
                mTarget = gift.Seconds,
                mReward = gift.Reward,
                mIsReward = claims.Has(gift.Id),
                mIsComplete = seconds >= gift.Seconds,
            }),
        ];
    }

    static Period Today(Player player) => Period.DayOf(player.World.Today);

    static ActivityTally Claims(Player player) => ActivityTally.Of(player, WelfareNodeInfo.Online, Today(player));

    static int SecondsOnline(Player player) => (int)(MillisOnline(player, player.Now) / TimeSpan.MillisecondsPerSecond);

    static long MillisOnline(Player player, long until) => Kept(player) is var kept && Today(player).Contains(kept.At)
        ? kept.Millis + Math.Clamp(until - kept.At, 0, LongestStretch)
        : 0;

    static TimeOnline Kept(Player player) => player.State<TimeOnline>();

    static void Keep(Player player, long millis)
    {
        Kept(player).Millis = millis;
        Kept(player).At = player.Now;
    }

    /// <summary>How long the role had been online on the day of a moment, at that moment.</summary>
    [Saved("time-online")]
    sealed class TimeOnline
    {
        public long Millis;
        public long At;
    }
}
