/*
 * Ends a run on the client's command and starts the next. The hero must have reached the relive
 * level; then ReliveRules supplies stones, gold, talent points and restart level, the records are
 * overwritten, and Relived is raised before the answer is gathered from the features' sections.
 * The same rules, asked with isShop set, size a delivery of stone goods.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The relive. Of the client's preview only its wish to enter the league is read; the rest is worked out here.</summary>
static class Relives
{
    const int HeroTooWeak = 10103;

    [Command(Command_HeroRecovery)]
    static HeroReliveRec Relive(Player player, Request request)
    {
        var (progress, hero, rules) = (Battle.Record(player), Profiles.Record(player), RulesOf(player));
        Refusal.Unless(hero.mRoleLevel >= player.Params.HeroReliveLevel, HeroTooWeak);

        // The level is kept here because mMapLevel is overwritten below, and a negative number of
        // points counts as 0, so a relive takes none away.
        var (fromLevel, points) = (progress.mMapLevel, Math.Max(rules.TalentPoints, 0));
        // The rules hold the live battle record, so stones, gold and restart level are read before
        // map level and relive count change.
        Inventory.GiveRelicStone(player, rules.Stones(isShop: false));
        Heroes.SetGold(player, rules.Gold);
        Talents.Record(player).mTalentPoint += points;
        progress.mMapLevel = rules.RestartLevel;
        progress.mSmallStage = 1;
        progress.mGetTalentNum += points;
        progress.mReliveNum++;
        hero.mRoleLevel = 1;
        hero.mReliveLevel = fromLevel;
        hero.mReincarnationLevel = progress.mReliveNum;

        player.Raise(new Relived(fromLevel, request.mIsCrossServerLeague));
        TaskEvents.Report(player, TaskEvent.Relives);
        RedDots.Refresh(player);
        return new()
        {
            mMercenaryData = Mercenaries.Section(player),
            mGoodsData = Inventory.Section(player),
            mGMUserData = Profiles.Section(player),
            mBattleData = Battle.Section(player),
            mTalentData = Talents.Record(player),
        };
    }

    [On]
    static void DeliverStones(Player player, Delivery delivery)
    {
        // Other goods leave with IsTaken untouched.
        if (delivery.Goods.Id != ReliveRules.StoneGoods) return;

        var stones = RulesOf(player).Stones(isShop: true) * delivery.Count;
        Inventory.GiveRelicStone(player, stones);
        delivery.IsTaken = true;
        delivery.Worth = stones;
    }

    static ReliveRules RulesOf(Player player) =>
        new(Battle.Record(player), player.Params, property => PropertyReports.Bonus(player, property));

    sealed record Request(bool mIsCrossServerLeague);
}
