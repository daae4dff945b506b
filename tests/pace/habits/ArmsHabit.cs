/*
 * Spends diamonds and ingots on the two stores of mercenary gear. Act unlocks arms first, then
 * heirlooms while they are cheap beside the next arm, and last forges for as long as Next names a
 * piece whose full cost is held. Next weighs single pieces by Strength and the whole set of arms
 * by IsSetBetterThan. Levels change with every forging, so the choice is made afresh on each turn.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Unlocks arms and heirlooms with spare diamonds, and forges where an ingot brings the most.</summary>
sealed class ArmsHabit() : Habit(EnumSystemId.MercenaryEquipEquip)
{
    static MercenaryEquipDao Arms => MercenaryEquipDao.Instance;

    static MercenaryGodEquipDao Heirlooms => MercenaryGodEquipDao.Instance;

    static IEnumerable<(IMercenaryGearDao Store, MercenaryGearData Piece)> Owned =>
        new IMercenaryGearDao[] { Arms, Heirlooms }
            .SelectMany(store => store.Pieces.Where(piece => piece.Level > 0).Select(piece => (store, piece)));

    protected override int[] Deeds => [TaskEvent.MercenaryGearUnlocked, TaskEvent.MercenaryGearLevels];

    protected override void Act()
    {
        Unlock(Arms);
        // With no heirloom left the comparison with null is false. With no arm left,
        // short.MaxValue takes its place, so an heirloom may cost up to 65534.
        var isHeirloomCheap = Heirlooms.NextToUnlock?.UnlockCost <= 2 * (Arms.NextToUnlock?.UnlockCost ?? short.MaxValue);
        if (isHeirloomCheap && IsOpen(EnumSystemId.MercenaryEquipGodEquip)) Unlock(Heirlooms);
        DoWhile(
            () => Next() is ({ }, var piece) && Holds(MercenaryRules.ForgeCost(piece.Level)),
            () => Next().Store.ReqUpgrade(Next().Piece.mConfigId));
    }

    static (IMercenaryGearDao Store, MercenaryGearData Piece) Next()
    {
        // The first entry of the cost, which Ingots reads, is left out here. A piece that lacks
        // just that stays the choice, and the loop in Act stops and saves for it instead of
        // forging another. With nothing forgeable both picks are default tuples, whose null store
        // ends the loop.
        var forgeable = Owned.Where(each => Holds(MercenaryRules.ForgeCost(each.Piece.Level).Skip(1))).ToList();
        var cheapest = forgeable.Where(each => each.Store == Arms).OrderBy(each => each.Piece.Level).FirstOrDefault();
        var strongest = forgeable.OrderByDescending(each => Strength(each.Piece)).ThenBy(each => each.Piece.Level).FirstOrDefault();
        return IsAskedFor(TaskEvent.MercenaryGearLevels) || (strongest.Piece is { } piece && IsSetBetterThan(piece)) ? cheapest : strongest;
    }

    /// <summary>The decades of damage that the wearer would deal with the gold that the strongest mercenary has cost.</summary>
    static float Strength(MercenaryGearData piece)
    {
        const float DecadesPerDecadeOfGold = 0.71f;

        var row = MercenaryDao.Instance.GetMercenary(piece.mConfigId)!;
        var own = Arms.GetEquipMultipleByConfigId(piece.mConfigId) * Heirlooms.GetEquipMultipleByConfigId(piece.mConfigId);
        // A mercenary whose basic cost is ten times higher must deal 0.71 decades more to rank
        // equal. Locked ones sort last.
        return row.mIsUnlock
            ? Decades(row.Info.BasicAttacks[0] * own) - DecadesPerDecadeOfGold * Decades(row.Info.BasicCosts[0])
            : float.MinValue;
    }

    static bool IsSetBetterThan(MercenaryGearData piece)
    {
        // The multiple of the set rises once the lowest pieces have all gone up, so its price is
        // their number times the ingots for one: four pieces at 3 ingots make 12. Both sides below
        // are decades per ingot.
        var setPrice = Arms.Pieces.Count(each => each.Level == Arms.EquipMin) * Ingots(Arms.EquipMin);
        return Arms.EquipMin > 0
            && Decades(Arms.NextAllMultiple / Arms.AllMultiple) / setPrice
            > Decades(MercenaryEquipDao.GetEquipMultipleByLevel(1)) / Ingots(piece.Level);
    }

    static int Ingots(int level) => MercenaryRules.ForgeCost(level).FirstOrDefault().Value;

    static float Decades(BigNum value) => BigNum.Log(value, 10);

    void Unlock(IMercenaryGearDao store) => DoWhile(
        () => store.NextToUnlock is { } next && MercenaryDao.Instance.GetMercenary(next.mConfigId)!.mIsUnlock && CanSpare(next.UnlockCost),
        () => store.ReqUpgrade(store.NextToUnlock!.mConfigId));
}
