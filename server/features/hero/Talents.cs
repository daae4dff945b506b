/*
 * Spends talent points on levels and gives them back. An upgrade raises the wished levels through
 * a TalentTree built on the player's record, then compares all that is spent with the points
 * granted. A reset, paid with diamonds or by an advert, empties the list of talents. The points
 * themselves are not lowered by either, so what is free is worked out anew each time.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The talents: the points that relives grant, and the levels that they are spent on.</summary>
[Saved<TalentData>("talents")]
static class Talents
{
    const int NotEnoughPoints = 20201, Locked = 20202;

    /// <summary>The saved record, for any feature to read and change.</summary>
    [Snapshot(nameof(AllData.mTalentData))]
    public static TalentData Record(Player player) => player.State<TalentData>();

    [Command(Command_TalentUpdate, GmOnly = true)]
    static NetIntValue Conjure(Player player, NetIntValue points)
    {
        // Subtracting keeps the sum from overflowing: with 2,147,483,000 points held, at most 647
        // more are accepted.
        Refusal.Unless(points.Value > 0 && points.Value <= int.MaxValue - Record(player).mTalentPoint, ErrorCode.BadCount);
        return new(Record(player).mTalentPoint += points.Value);
    }

    [Command(Command_TalentUpgrade)]
    static TalentData.UpgradeTalentData Upgrade(Player player, TalentData.UpgradeTalentData request)
    {
        Unlocks.Demand(player, EnumSystemId.Talent);
        var (tree, rows) = (TreeOf(player), player.Tables.Table<GMTalentInfo>());
        // The pattern refuses a null list as well as an empty one.
        Refusal.Unless(request.mValue is [_, ..] && request.mValue.Count <= rows.Count, ErrorCode.BadArgument);
        // This makes the null-forgiving lookup below sound.
        Refusal.Unless(request.mValue.TrueForAll(wish => wish is not null && rows[wish.mKey] is not null), ErrorCode.NoSuchRow);

        // In any order that the player could have added them: no talent's own levels may be what opens it.
        var waiting = request.mValue.ConvertAll(wish => (Row: rows[wish.mKey]!, Levels: wish.mValue));
        // Each pass raises one wish that is already unlocked. If B needs A and the request lists
        // B, A, then A goes first and B on the next pass. A pass that finds none open is refused,
        // and the others shorten the list, so the loop ends.
        while (waiting.Count > 0)
        {
            var next = waiting.FindIndex(wish => tree.IsUnlocked(wish.Row));
            Refusal.Unless(next >= 0, Locked);
            Raise(tree.Talent(waiting[next].Row.Id), waiting[next].Row, waiting[next].Levels);
            waiting.RemoveAt(next);
        }

        var spent = tree.Spent(excludeUpgrade: true);
        // mTalentPoint is the total granted, not a balance, so it is compared with everything
        // spent, including the levels just raised.
        Refusal.Unless(spent <= Record(player).mTalentPoint, NotEnoughPoints);
        TaskEvents.Report(player, TaskEvent.TalentPoints, spent);
        RedDots.Refresh(player);
        return new() { mValue = request.mValue };
    }

    [Command(Command_TalentReset)]
    static IntKeyIntValue Reset(Player player)
    {
        DemandSpentPoints(player);
        // The cost is worked out before mResetCount goes up.
        Inventory.Take(player, ArticleType.Diamond, TreeOf(player).ResetCost(player.Params));
        Record(player).mResetCount++;
        return FreePoints(player);
    }

    [On]
    static void CheckAdvert(Player player, AdvertAsked advert)
    {
        // The check belongs here, when the advert is asked for, as ResetForAdvert makes none of
        // its own.
        if (advert.Place == TalentDao.ResetAdPlace) DemandSpentPoints(player);
    }

    [On]
    static void ResetForAdvert(Player player, AdvertWatched advert)
    {
        // Takes no diamonds and leaves mResetCount as it is; the client gets the same kind of
        // answer as for a paid reset.
        if (advert.Place == TalentDao.ResetAdPlace) player.Push(Command_TalentReset, FreePoints(player));
    }

    [On]
    static void CountFreePoints(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.Talent, Record(player).mTalentPoint > TreeOf(player).Spent(excludeUpgrade: true));

    static TalentTree TreeOf(Player player) => new(Record(player), player.Tables);

    static void Raise(TalentData.TalentItemData talent, GMTalentInfo row, int levels)
    {
        Refusal.Unless(levels > 0, ErrorCode.BadCount);
        // With a maximum of 10 and a talent at 7, 3 levels pass and 4 are refused.
        Refusal.Unless(levels <= row.Maxlevel - talent.mLevel, ErrorCode.HighestLevel);
        talent.mLevel += levels;
    }

    static void DemandSpentPoints(Player player) => Refusal.Unless(TreeOf(player).Spent(excludeUpgrade: true) > 0, ErrorCode.NotClaimable);

    static IntKeyIntValue FreePoints(Player player)
    {
        Record(player).mTalentItems.Clear();
        RedDots.Refresh(player);
        return new(Record(player).mResetCount, 0);
    }
}
