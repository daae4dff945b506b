namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Spends as a thinking player does: learns every skill, and saves for what pays for itself soonest.</summary>
/// <param name="secondsBetweenVisits">How long the panels stay shut once there is nothing to buy.</param>
sealed class SensibleShopper(double secondsBetweenVisits)
{
    double nextVisit;

    static MercenaryDao Store => MercenaryDao.Instance;

    static UserDao User => UserDao.Instance;

    /// <summary>Buys one level if the gold pays for the best one, and says whether it did.</summary>
    public bool Shop()
    {
        if (Time.Now < nextVisit) return false;
        if (BuyBest()) return true;

        nextVisit = Time.Now + secondsBetweenVisits;
        return false;
    }

    static bool BuyBest()
    {
        var met = Store.Mercenaries.Take(SystemDao.Instance.SystemIsOpen(EnumSystemId.Mercenary) ? Store.ShowCount : 0).ToList();
        foreach (var mercenary in met) Store.ReqUpgradeSkill(mercenary.mConfigId);

        var best = met.MaxBy(Worth);
        if (best is null || Worth(best) < HeroWorth()) return User.UpgradeLevel(1);

        Store.UpdateMoney();
        return Store.ReqUpgradeLevel(best.mConfigId, 1, isShowTips: false);
    }

    static float Worth(MercenaryItemData mercenary) => Worth(
        mercenary.mLevel,
        level => Store.GetEquipMultipleDpsByReincarnationAndLevel(mercenary.mConfigId, 0, level) * mercenary.Info.Parent.AtkSpeed,
        count => Store.SumCost(mercenary.Info.BasicCosts, 0, mercenary.mLevel, count));

    static float HeroWorth() => Worth(
        User.UserData.mRoleLevel,
        level => BattleDao.Instance.CalHeroDps(level, tryCal: true) * EagerPlayer.TapsPerSecond,
        User.UpgradeCost);

    /// <summary>How good a bargain is, in decades: the next level, or all up to the next leap if that is the better one.</summary>
    static float Worth(int level, Func<int, BigNum> damageAt, Func<int, BigNum> priceOf) =>
        new[] { 1, BattleDao.Instance.GetLevelMax(level) - level }
            .Max(count => Worth(damageAt(level + count) - damageAt(level), priceOf(count)));

    // Gold comes in proportion to damage: the time to save up for it, and the time for it to pay for itself.
    static float Worth(BigNum gain, BigNum price) =>
        gain > BigNum.zero ? -BigNum.Log(price / EagerPlayer.Damage + price / gain, 10) : float.MinValue;
}
