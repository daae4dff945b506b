/*
 * Moves each mine through its round in one visit: finish due digs, claim, unlock, then start the
 * free ones. That order lets a mine claimed or bought now be set digging again at once. Lending
 * and raiding follow and do not depend on the mines' states.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Keeps every open mine at work, lends a mercenary to friends, and makes the day's free raids.</summary>
sealed class MineHabit() : Habit(EnumSystemId.Mining)
{
    static MiningDao Store => MiningDao.Instance;

    protected override int[] Deeds => [TaskEvent.MinesStarted, TaskEvent.MinesRaided];

    protected override void Act()
    {
        var digging = Store.Queues.Where(queue => queue.Status == EnumMiningQueueStatus.Mining).MinBy(queue => queue.LeftTime);
        // The advert goes to the dig with the least time left, the one nearest to freeing a mine
        // for the start that the task wants.
        if (digging is not null && IsAskedFor(TaskEvent.MinesStarted)) WatchAdverts(MiningRules.SpeedAdPlace, digging.mId, most: 1);
        Store.CompleteDueDigs();
        DoEach(Store.Queues.Where(queue => queue.Status == EnumMiningQueueStatus.Unclaimed), queue => Store.ReqMiningGetReward(queue.mId));
        if (Store.Queues.FirstOrDefault(Store.IsForSale) is { } next && CanSpare(next.UnlockCost)) Do(() => Store.ReqUnlock(next.mId));
        // The list is fixed beforehand, as Dig changes the states by which it is filtered.
        foreach (var queue in Store.Queues.Where(queue => queue.Status == EnumMiningQueueStatus.Free).ToList()) Dig(queue);
        Lend();
        if (IsOpen(EnumSystemId.MercenaryMiningPillage) && Store.LeftPillageCount > 0) Raid();
    }

    void Dig(MiningData.QueueData queue)
    {
        // The team is picked anew for every mine, from the end of the mercenary list. A short team
        // is not sent.
        int[] team = [.. MercenaryDao.Instance.Mercenaries.Select(one => one.mConfigId).Where(Store.CanDig).TakeLast(MiningRules.TeamSize)];
        if (team.Length < MiningRules.TeamSize) return;

        if (queue.Info is null) Do(() => Store.ReqOpenOrRefresh(queue.mId));
        // Info is read again here, since the request above may just have filled it. A mine that
        // was open already skips that request.
        if (queue.Info is { } mine && Held(ArticleType.Pickaxe) >= mine.Cost) Do(() => Store.ReqStart(queue.mId, team, roleId: 0));
    }

    void Lend()
    {
        if (Store.GetBattleMercenray() is null && MercenaryDao.Instance.Mercenaries.LastOrDefault(one => one.mLevel > 0) is { } best)
        {
            Do(() => Store.ReqBattle(best.mConfigId));
        }

        Do(Store.ReqBattleRecord);
        if (Store.HasBattleRecordReward() && Store.IsCanGetBattleRecordReward) Do(() => Store.ReqBattleGetReward(MiningRules.AllRecords));
    }

    void Raid()
    {
        // New targets are asked for when none is left unraided, which includes an empty list. If
        // there is still none, MaxBy gives null and the raid is left out.
        if (!Store.canPillageDatas.Any(target => !target.mineData.mIsPillaged)) Do(Store.ReqPillageData);
        var target = Store.canPillageDatas.Where(one => !one.mineData.mIsPillaged).MaxBy(one => one.mineData.mReward);
        if (target is not null) Do(() => Store.ReqPillage(target.roleId, target.mineData.mId));
    }
}
