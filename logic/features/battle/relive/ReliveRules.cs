namespace Tavoro.Hotfix;

/// <summary>What a relive from a record brings. The client shows it and the server grants it.</summary>
/// <param name="total">The player's total of a property, as formulas use it.</param>
public sealed class ReliveRules(BattleData progress, ParamDao parameters, Func<EnumPropertyType, BigNum> total)
{
    /// <summary>Each so many levels of the player's record earn a talent point.</summary>
    public const int LevelsPerTalentPoint = 50;

    /// <summary>The goods that are worth the relic stones of one relive.</summary>
    public const int StoneGoods = 6;

    const double KeptShare = 0.12;
    const int FewestStones = 5, StoneCut = 10_000;

    /// <summary>Totals have seven digits: a product that should be whole must not fall short of it.</summary>
    const double RoundingSlack = 1.0000005;

    /// <summary>The level at which the new run begins; never beyond the end of the old one.</summary>
    public int RestartLevel
    {
        get
        {
            var bonus = total(EnumPropertyType.ReliveKeptShare) * total(EnumPropertyType.UnionAddRoi);
            var share = bonus > BigNum.one ? 1 : Math.Min(KeptShare + (double)bonus, 1);
            return Math.Max((int)(progress.mMapLevel * share * RoundingSlack), 1);
        }
    }

    /// <summary>The talent points that are earned and not yet granted; negative only for a broken record.</summary>
    public int TalentPoints => progress.mMaxMapLevel / LevelsPerTalentPoint - progress.mGetTalentNum;

    public BigNum Gold => new(BindBattleDao.CalReliveGod(progress.mMapLevel));

    /// <summary>Whether so many relives from so far on have been made that this one pays fewer stones.</summary>
    public bool AreStonesCut => progress.mMapLevel > parameters.ReliveCutLevel && progress.mReliveNum >= parameters.ReliveCutCount;

    /// <summary>The relic stones before the player's bonuses. Those that a shop sells are never cut.</summary>
    public BigNum BaseStones(bool isShop)
    {
        var stones = new BigNum(BindBattleDao.HeroReliveStone(progress.mMapLevel));
        return BigNum.Max(!isShop && AreStonesCut ? stones / StoneCut : stones, FewestStones);
    }

    /// <summary>What the player's bonuses multiply the stones by.</summary>
    public BigNum StoneFactor(bool isShop) =>
        total(EnumPropertyType.RelicStoneAdd) * (isShop ? BigNum.one : total(EnumPropertyType.ReliveStoneAdd));

    public BigNum Stones(bool isShop) => BaseStones(isShop) * StoneFactor(isShop);
}
