namespace Tavoro.Hotfix;

/// <summary>Where the handle is at a strike.</summary>
public enum StrikeGrade { Inner, Outer, Outside }

/// <summary>What the four powers make of a sealing. Heights count in hundredths of the bar.</summary>
public sealed class SealingRules(ParamDao rules, IReadOnlyList<int> powers)
{
    public float OuterHeight => ValueOf(0);

    public float Damage => ValueOf(1);

    public float InnerHeight => ValueOf(2);

    /// <summary>The seconds between two strikes; endless without that power.</summary>
    public float AttackInterval => 1 / ValueOf(3);

    /// <summary>The damage of a strike. It falls with the distance from the middle, or from the edge of the next better zone.</summary>
    public int Hit(StrikeGrade grade, float distance, bool hasBonus) => (int)MathF.Ceiling(
        rules.GetWorldBossProMultiple((int)grade) * (Damage * (hasBonus ? rules.WorldBossMultiple : 1))
        * (1 - distance / rules.WorldBossDamageDdecay));

    /// <summary>Whether a fight with these powers can have ended in a report.</summary>
    public bool Allow(GMWorldBossData.ReqEndData report)
    {
        long[] strikes = [report.mPerfectAttack, report.mComboAttack, report.mFailAttack];
        var mostDamage = Enum.GetValues<StrikeGrade>().Sum(grade => strikes[(int)grade] * Hit(grade, 0, grade == StrikeGrade.Inner));
        return strikes.Min() >= 0 && strikes.Sum() <= Math.Ceiling(rules.WorldBossBigChallengeTime / AttackInterval) + 1
            && report.mDamage >= 0 && report.mDamage <= mostDamage;
    }

    float ValueOf(int power) => rules.GetWorldBossProConversionRatio(power) * powers[power];
}
