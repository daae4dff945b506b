namespace Tavoro.Hotfix;

/// <summary>What a killing hit had to spare.</summary>
/// <param name="AttackType">The kind of the hit.</param>
/// <param name="OverflowNum">The most enemies that it may reach.</param>
/// <param name="Damage">The surplus.</param>
public readonly record struct EnemyOverflowDamageData(EnumAttackType AttackType, int OverflowNum, BigNum Damage)
{
    /// <summary>How far the surplus carries from a small stage; nowhere unless it could clear a whole level.</summary>
    internal OverflowLeap? LeapFrom(int smallStage, int smallStages, LevelHp hp)
    {
        var wholeLevel = hp.Normal * (float)(smallStages - 1) + hp.Boss;
        if (AttackType == EnumAttackType.Null || OverflowNum == 0 || Damage <= wholeLevel) return null;

        if (OverflowNum < smallStages)
        {
            var reached = smallStage + OverflowNum;
            return reached > smallStages ? new(Levels: 1, reached - smallStages, OverflowNum) : new(Levels: 0, reached, OverflowNum);
        }

        var (levelsPaid, levelsAllowed) = (Damage / wholeLevel, (float)OverflowNum / smallStages);
        if (levelsPaid > levelsAllowed) return new((int)levelsAllowed, smallStage, OverflowNum);

        var levels = (int)(double)levelsPaid;
        return new(levels, smallStage, smallStages * levels);
    }
}

/// <summary>The levels that a surplus skips, the small stage where it ends, and the enemies that it counts as.</summary>
readonly record struct OverflowLeap(int Levels, int SmallStage, int Enemies);
