namespace Tavoro.Hotfix;

// What levels cost, and how many the gold buys.
public sealed partial class MercenaryDao
{
    /// <summary>The gold that requests may still spend: copied before the player's, and lowered by each.</summary>
    BigNum tempMoney;

    /// <summary>What is left of a price after the discount.</summary>
    static BigNum PriceShare => BigNum.one - Total(EnumPropertyType.MercenaryUpgradeDiscount);

    /// <summary>Takes the gold that is not promised yet as what the next requests may spend.</summary>
    public void UpdateMoney() => tempMoney = UserDao.Instance.SpareMoney;

    /// <summary>The price of a mercenary's next step; 0 at the end of its last tier.</summary>
    public BigNum GetMercenaryCost(int configId, bool isDiscount)
    {
        var mercenary = dicMercenaryData[configId];
        var price = Rules.Price(mercenary.Info.BasicCosts, mercenary.mReincarnation, mercenary.mLevel, count: 1);
        return isDiscount ? price * PriceShare : price;
    }

    /// <summary>The discounted price of so many levels; at the top of a tier, that of the next tier.</summary>
    public BigNum SumCost(BigNum[] basicCosts, int reincarnation, int nowLevel, int upgrade) =>
        Rules.Price(basicCosts, reincarnation, nowLevel, upgrade) * PriceShare;

    /// <summary>How many levels of its present tier the gold of <see cref="UpdateMoney"/> buys a mercenary.</summary>
    public int GetUpgradeCount(int configId)
    {
        var (next, purse) = (GetMercenaryCost(configId, isDiscount: false), tempMoney / PriceShare);
        if (next <= BigNum.zero || purse <= BigNum.zero) return 0;

        var (mercenary, ratio) = (dicMercenaryData[configId], ParamDao.Instance.MercenaryBaseNumber);
        var count = BindUserDao.ReverseGeometricProgression(next.Key, next.JingDu, ratio, curLevel: 0, purse.Key, purse.JingDu);
        count = Math.Min(count, MercenaryRules.TopLevel - mercenary.mLevel);
        // The logarithm may promise one level more than the sum of the prices allows.
        return count > 0 && PriceOf(mercenary, count) > tempMoney ? count - 1 : count;
    }

    /// <summary>Whether the gold reaches for the next mercenary.</summary>
    public bool CanHire => NextToHire is { } next && UserDao.Instance.CanAfford(next.Cost);

    /// <summary>Whether the one-key upgrade would find something to buy with the player's gold.</summary>
    public bool IsCanUpgrade() => Mercenaries.Any(mercenary => mercenary.mIsUnlock
        && (mercenary.mLevel < MercenaryRules.TopLevel || mercenary.mReincarnation < mercenary.mMaxReincarnation)
        && mercenary.Cost > BigNum.zero
        && UserDao.Instance.IsMoreMoney(mercenary.Cost));

    /// <summary>How far a level is on the way to the next leap of damage, from 0 to 1.</summary>
    public float GetExp(int level)
    {
        var (from, to) = (BattleDao.Instance.GetLevelMin(level), BattleDao.Instance.GetLevelMax(level));
        return level >= MercenaryRules.TopLevel ? 1 : (float)(level - from) / (to - from);
    }

    BigNum PriceOf(MercenaryItemData mercenary, int levels) =>
        SumCost(mercenary.Info.BasicCosts, mercenary.mReincarnation, mercenary.mLevel, levels);
}
