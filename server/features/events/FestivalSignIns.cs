/*
 * Pays one gift for each day of a running festival and keeps the paid days in a tally bound to
 * that festival's window. Describe derives a day's state from the tally and the window's day
 * number, and both the page and the payment rely on it. Today's claim, the make-up for diamonds
 * and the make-up by advert all end in Take; they differ only in the state they expect and in
 * whether they charge.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.FestivalSignInItemData;

/// <summary>A gift for each day of a festival. A missed one can be had for diamonds or for an advert.</summary>
static class FestivalSignIns
{
    const int Activity = FestivalSignInDao.Activity;

    // Every login asks, so between festivals the answer is an empty one and no refusal.
    [Command(Command_FestivalSignInData, ReadOnly = true)]
    static FestivalSignInData Show(Player player) => Calendar.Window(player, Activity) is not { } window ? new() { mId = Activity } : new()
    {
        mId = Activity,
        mFestivalType = Festivals.TypeOf(window),
        mFinishTime = window.End,
        mFestivalSignInItemDataList = [.. player.Tables.All<GMFestivalSignInInfo>().Select(row => Describe(player, row, window))],
    };

    [Command(Command_FestivalSignInGetReward)]
    static FestivalSignInGetData Claim(Player player, NetIntValue day) => Take(player, day.Value, Due, forDiamonds: false);

    [Command(Command_FestivalSignInagain)]
    static FestivalSignInGetData MakeUp(Player player, NetIntValue day) => Take(player, day.Value, Missed, forDiamonds: true);

    [On]
    static void Permit(Player player, AdvertAsked advert)
    {
        // Without a missed day the advert could pay nothing, so asking for it is refused. Adverts
        // of other places pass through.
        if (IsOwn(player, advert.Place)) Refusal.Unless(Has(player, Missed), ErrorCode.NotClaimable);
    }

    [On]
    static void MakeUp(Player player, AdvertWatched advert)
    {
        if (!IsOwn(player, advert.Place)) return;

        // The advert's data is the row id of the day. Its state is checked anew, as the day may
        // have been claimed since the advert was asked for.
        var outcome = Take(player, advert.Data, Missed, forDiamonds: false);
        Refusal.Unless(outcome.mValue == FestivalSignInGetData.Done, ErrorCode.NotClaimable);
        player.PushAfterReply(Command_FestivalSignInagain, outcome);
    }

    [On]
    static void Tell(Player player, EventsStale _) => player.Push(Command_FestivalSignInData, Show(player));

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.FestivalSignIn, Has(player, Due), sum: EnumSystemId.FestivalForm);

    /// <summary>Pays a day that is in the expected state. Either way the answer holds the day as it stands.</summary>
    static FestivalSignInGetData Take(Player player, int id, int expected, bool forDiamonds)
    {
        var window = Festivals.Demand(player, Activity);
        var row = player.Tables.Demand<GMFestivalSignInInfo>(id);
        var day = Describe(player, row, window);
        if (day.mState != expected) return new() { mValue = NetValue.Refused, mId = id, mTaskData = day };

        // The price goes first, so an exception from it leaves the day unclaimed and no gift paid.
        if (forDiamonds) Inventory.Take(player, ArticleType.Diamond, day.mDiamonds);
        ActivityTally.Of(player, Activity, window).Add(id);
        Rewards.Give(player, row.Reward);
        RedDots.Refresh(player);
        // Described again, since the earlier copy still has the state from before the tally
        // changed.
        return new() { mValue = FestivalSignInGetData.Done, mId = id, mTaskData = Describe(player, row, window) };
    }

    static bool Has(Player player, int state) => Show(player).mFestivalSignInItemDataList.Exists(day => day.mState == state);

    static bool IsOwn(Player player, int place) => player.Tables.All<GMFestivalSignInInfo>().Any(row => row.Advert == place);

    /// <summary>
    /// On day 5 of the window, a row of day 3 gives 3 - 5 = -2 and is Missed, day 5 gives 0 and is
    /// Due, day 6 gives 1 and is Ahead. The tally is asked first, so a claimed day stays Claimed
    /// whatever the difference.
    /// </summary>
    static FestivalSignInItemData Describe(Player player, GMFestivalSignInInfo row, Period window) => new()
    {
        mId = row.Id,
        mContent = $"第{row.Day}天：{row.Title}",
        mReward = row.Reward,
        mAdId = row.Advert,
        mDiamonds = row.Diamonds,
        mState = (row.Day - window.DayAt(player.Now)) switch
        {
            _ when ActivityTally.Of(player, Activity, window).Has(row.Id) => Claimed,
            < 0 => Missed,
            0 => Due,
            _ => Ahead,
        },
    };
}
