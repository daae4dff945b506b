namespace Tavoro.Hotfix;

/// <summary>
/// One sealing, without its picture. Taps push a sinking handle up a bar of 100 on which two zones drift, and the hero's strikes
/// are graded by where it is.
/// </summary>
public sealed class SealingFight(SealingRules rules, GMWorldBossData.ReqEndData report)
{
    const float Top = 100;

    /// <summary>Steps add up to a little less than their seconds.</summary>
    const double Slack = 1e-4;

    readonly float moveSpeed = Params.WorldBossMoveSpeed;
    double elapsed, attackTime, moveTime, multipleTime;
    bool isTop;

    public float Handle { get; private set; } = Top / 2;

    /// <summary>The middle of both zones.</summary>
    public float Height { get; private set; } = Top / 2;

    public StrikeGrade LastGrade { get; private set; }

    /// <summary>How far the run of inner strikes has come towards the bonus, from 0 to 1.</summary>
    public float Streak => (float)Math.Min(1, (multipleTime + Slack) / Params.WorldBossMultipleTime);

    /// <summary>Whether the bonus is on.</summary>
    public bool IsMultiple => Streak >= 1;

    static ParamDao Params => ParamDao.Instance;

    public void Tap() => Handle = Math.Min(Top, Handle + Params.WorldBossHandleSpeed[0]);

    /// <summary>Lets time pass, and gives the damage if the hero has struck. The report counts it.</summary>
    public int? Step(float seconds)
    {
        elapsed += seconds;
        if (Handle > 0) Handle -= Params.WorldBossHandleSpeed[1] * seconds;
        if (HasCome(Params.WorldBossStartMoveTime)) MoveZones(seconds);
        return HasCome(attackTime) ? Strike() : null;
    }

    bool HasCome(double moment) => elapsed + Slack >= moment;

    void MoveZones(float seconds)
    {
        if (HasCome(moveTime))
        {
            isTop = !isTop;
            moveTime = elapsed + Params.WorldBossMoveTime;
        }

        var (wanted, half) = (Height + (isTop ? moveSpeed : -moveSpeed) * seconds, rules.OuterHeight / 2);
        Height = isTop ? Math.Min(wanted, Top - half) : Math.Max(wanted, half);
        if (Height != wanted) isTop = !isTop;
    }

    int Strike()
    {
        attackTime = elapsed + rules.AttackInterval;
        var (off, inner, outer) = (Math.Abs(Handle - Height), rules.InnerHeight / 2, rules.OuterHeight / 2);
        (LastGrade, var distance) = off <= inner ? (StrikeGrade.Inner, off)
            : off <= outer ? (StrikeGrade.Outer, off - inner)
            : (StrikeGrade.Outside, off - outer);
        multipleTime = LastGrade == StrikeGrade.Inner ? multipleTime + rules.AttackInterval : 0;

        var hit = rules.Hit(LastGrade, distance, IsMultiple);
        report.mDamage += hit;
        if (LastGrade == StrikeGrade.Inner) report.mPerfectAttack++;
        else if (LastGrade == StrikeGrade.Outer) report.mComboAttack++;
        else report.mFailAttack++;
        return hit;
    }
}
