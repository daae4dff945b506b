/*
 * Makes sure of a guild first, as everything after the second membership check reads the guild's
 * record. Then it donates, fights the boss up to three times, handles tasks and shops.
 * Contribution is read from the record at each offer, so what earlier steps earned or spent
 * counts.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Joins an open guild, donates what costs little, fights its boss, claims its tasks and buys in its shop.</summary>
sealed class GuildHabit() : Habit(EnumSystemId.Union, Seldom)
{
    const int FightSeconds = 20, MostDonations = 3;
    const double SmallShare = 0.1;

    static UnionDao Store => UnionDao.Instance;

    protected override int[] Deeds => [TaskEvent.GuildBossFights];

    protected override void Act()
    {
        if (!Store.IsInUnion) Join(UnionListDao.Instance);
        Do(Store.UnionAllData);
        // Joining may not have worked, so membership is checked again once the guild data has been
        // asked for.
        if (!Store.IsInUnion) return;

        Donate(DonationKind.Gold, User.Money);
        Donate(DonationKind.GodStone, ArticleDao.Instance.GodEquipStone);
        DoWhile(() => Store.Record.mBossNum > 0, Fight, most: 3);
        DoTasks(UnionTaskDao.Instance);
        // The slot is the position in the list, which BuyShop needs along with the row. ToList
        // takes a snapshot, so a purchase that changes the shop list does not disturb the loop.
        foreach (var (slot, offer) in (Store.Record.mShopPropList ?? []).Index().ToList())
        {
            var row = HotfixGameEntry.DataTable.Row<GMUnionShopInfo>(offer.mShopId);
            var isAffordable = offer.mShopType == Shopdata.OnSale && row.PropCost <= Store.Record.mUnionContribution;
            if (isAffordable && IsWanted(row.PropId)) Do(() => Store.BuyShop(slot, row.Id));
        }
    }

    void Join(UnionListDao list)
    {
        Do(list.SendUnionListData);
        var guild = list.mAllUnionList.Where(one => one.mStatus == UnionData.Free).MaxBy(one => one.mUnionAltarLevel)!;
        Do(() => Store.JoinUnion([guild.mUnionId], [guild.mStatus]));
    }

    void Donate(DonationKind kind, BigNum held)
    {
        // With 1000 held, a donation may cost up to 100. One visit gives at most one donation of
        // each kind.
        if (Store.Record.DonationsOf(kind) < MostDonations && Store.DonationCost(kind) <= held * SmallShare)
        {
            Do(() => Store.UnionDonate(kind));
        }
    }

    void Fight()
    {
        Do(() => Store.ChallengeBoss(UnionRules.OrdinaryBoss));
        Game.Wait(FightSeconds);
        Store.UnionBossReward(isAd: false, UnionRules.OrdinaryBoss);
        // The sum reported is the boss's recorded hurt plus this fight's: stage times seconds
        // times taps. At stage 50 the fight adds 1000 times TapsPerSecond.
        Store.UnionGetHurt(Store.Record.mBossHurt + (long)HighestStage * FightSeconds * SensiblePlayer.TapsPerSecond);
    }

    void DoTasks(UnionTaskDao tasks)
    {
        // The visits are reported before the task list is asked for, so that they can be claimed
        // below in the same run.
        DoEach(new[] { UnionTaskData.VisitGuild, UnionTaskData.VisitBoss }.Where(tasks.IsRunning), id => tasks.SendUnionTask(id));
        Do(tasks.SendAllTaskData);
        // Here mTaskType is compared with a ClaimState, so it tells how far the task is and not
        // its kind.
        DoEach(
            tasks.Record.mTaskList.Where(task => task.mTaskType == ClaimState.Claimable),
            task => tasks.SendUnionTask(int.Parse(task.mTaskId), UnionTaskReport.Claim));
    }
}
