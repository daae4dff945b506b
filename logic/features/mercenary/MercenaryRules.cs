namespace Tavoro.Hotfix;

/// <summary>The prices and gates on a mercenary's way, on which client and server must agree.</summary>
public sealed class MercenaryRules(ITableSource tables)
{
    /// <summary>The last level of a tier; the step beyond it is the reincarnation.</summary>
    public const int TopLevel = 6000;

    /// <summary>The tier that is first entered by collecting aura, and brings a skill of its own.</summary>
    public const int ThirdTier = 3;

    /// <summary>Every so many levels, forging takes the rarer metal too.</summary>
    const int RareMetalEvery = 5;

    const int RareMetal = 10012;

    readonly ParamDao rules = new(tables);

    /// <summary>The next skill of a mercenary if it has the level for it, else 0.</summary>
    public static int DueSkill(MercenaryItemData mercenary, GMMercenaryInfo row) =>
        mercenary.mSkillLevel is var next && next < row.Skill.Length && mercenary.mLevel >= row.SkillUnlockLevel[next]
            ? row.Skill[next]
            : 0;

    /// <summary>What raising a piece of equipment of either kind from a level takes; nothing for a locked one.</summary>
    public static List<KeyValuePair<int, int>> ForgeCost(int level)
    {
        if (level < 1) return [];

        List<KeyValuePair<int, int>> cost = [new((int)ArticleType.MetalStone, 2 * level + 1)];
        if (level % RareMetalEvery == 0) cost.Add(new(RareMetal, 2 * (level / RareMetalEvery) - 1));
        return cost;
    }

    /// <summary>The gold for so many levels before any discount; at the top of a tier, that for the next tier, or 0 in the last.</summary>
    public BigNum Price(BigNum[] basicCosts, int tier, int level, int count)
    {
        if (level >= rules.MercenaryMaxLevel) return basicCosts.ElementAtOrDefault(tier + 1);

        var (first, ratio) = (basicCosts[tier], rules.MercenaryBaseNumber);
        // The sum's formula would put one level a rounding error above the price on its button.
        if (count == 1) return first * BigNum.Pow(ratio, level);

        BindUserDao.GeometricProgression(first.Key, first.JingDu, ratio, level, count, out var key, out var jingDu);
        return new(key, jingDu);
    }

    /// <summary>Whether a mercenary's group may begin its third reincarnation: all of the group before have had theirs.</summary>
    public bool IsGroupOpen(GMMercenaryInfo mercenary, Func<int, MercenaryItemData?> recordOf) => tables.All<GMMercenaryInfo>()
        .Where(row => row.ThreeGroup == mercenary.ThreeGroup - 1)
        .All(row => recordOf(row.Id) is { mMaxReincarnation: >= ThirdTier });

    /// <summary>The diamonds for the aura that is still lacking at an instant: so many for each started minute.</summary>
    public int SpeedCost(MercenaryItemData mercenary, long nowMillis)
    {
        var seconds = Math.Max(0, mercenary.mThreeSkillTimestamp - nowMillis) / TimeSpan.MillisecondsPerSecond;
        return (int)Math.Ceiling((double)seconds / TimeSpan.SecondsPerMinute) * rules.MercenaryThreeSpeedDiamondCost;
    }

    /// <summary>The pieces for drawing the third reincarnation's skill anew, which rise with every draw of a day.</summary>
    public int ResetCost(MercenaryItemData mercenary) => Math.Min(
        rules.MercenaryThreeResetMaxCost,
        (mercenary.mThreeSkillRefreshCount + 1) * tables.Row<GMMercenaryInfo>(mercenary.mConfigId).ThreePiece);
}
