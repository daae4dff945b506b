namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// Hires whoever can be hired, and spends the gold on the one whom it makes strongest. The others are brought up for their skills.
/// </summary>
sealed class MercenaryHabit() : Habit(EnumSystemId.Mercenary, Often)
{
    const int VisitsPerRound = 6;

    /// <summary>What each of the others may cost, as a share of the gold.</summary>
    const float SideShare = 0.02f;

    int visits;

    static MercenaryDao Store => MercenaryDao.Instance;

    static List<MercenaryItemData> Met => [.. Store.Mercenaries.Take(Store.ShowCount)];

    protected override void Act()
    {
        DoWhile(() => Met[^1] is { mIsUnlock: false } next && User.CanAfford(next.Cost), () => Buy(Met[^1], 1));
        if (visits++ % VisitsPerRound == 0) BringUpTheOthers();
        DoWhile(() => Best() is not null, () => Buy(Best()!, Affordable(Best()!)), most: 2);
        DoEach(Met.Where(one => Store.IsCanUpgradeSkill(one.mConfigId, out _)), one => Store.ReqUpgradeSkill(one.mConfigId));
        DoEach(Met.Where(one => one.HasUnreadStory), one => Store.ReqGetStoryReward(one.mConfigId));
    }

    // Cheap levels for a weak one are not worth the tap.
    static MercenaryItemData? Best()
    {
        var best = Met.MaxBy(one => BigNum.Log(DamageAt(one, one.mLevel + Affordable(one)) + BigNum.one, 10))!;
        return Affordable(best) > 0 ? best : null;
    }

    static BigNum DamageAt(MercenaryItemData one, int level) =>
        Store.GetDpsByReincarnationAndLevel(one.mConfigId, one.mReincarnation, level, isMultiple: true);

    static int Affordable(MercenaryItemData one)
    {
        Store.UpdateMoney();
        if (one.mLevel < MercenaryRules.TopLevel) return Store.GetUpgradeCount(one.mConfigId);
        return one.mReincarnation < MercenaryRules.ThirdTier - 1 && User.CanAfford(one.Cost) ? 1 : 0;
    }

    static void Buy(MercenaryItemData one, int levels)
    {
        Store.UpdateMoney();
        Store.ReqUpgradeLevel(one.mConfigId, levels, isShowTips: false);
    }

    void BringUpTheOthers()
    {
        foreach (var one in Met.Where(one => one.mIsUnlock))
        {
            var goals = one.Info.Parent.SkillUnlockLevel.Append(MercenaryRules.TopLevel).Select(level => level - one.mLevel);
            var levels = one.mLevel == MercenaryRules.TopLevel
                ? Affordable(one)
                : goals.LastOrDefault(count => count > 0 && IsCheap(one, count));
            if (levels > 0 && IsCheap(one, levels)) Buy(one, levels);
        }

        Game.Settle();
    }

    static bool IsCheap(MercenaryItemData one, int levels) =>
        Store.SumCost(one.Info.BasicCosts, one.mReincarnation, one.mLevel, levels) <= User.SpareMoney * SideShare;
}
