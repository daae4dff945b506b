namespace Tavoro.Hotfix;

/// <summary>A skill of the third reincarnation at one of its grades, which count from 0.</summary>
public sealed record ThreeSkill(GMMercenaryThreeSkillInfo Info, int Grade)
{
    public bool IsTopGrade => Grade == Info.PropertyLevel.Length - 1;

    /// <summary>What it gives.</summary>
    public PropertyInfo Property => new(Info.PropertyId, Info.PropertyLevel[Grade]);

    /// <summary>What it gives, as a line of rich text.</summary>
    public string Tips => TempPropertyDao.Instance.GetProTips(Info.PropertyId, Info.PropertyLevel[Grade], isUp: false);

    /// <summary>Null for no skill, and for one or a grade that the table lacks.</summary>
    public static ThreeSkill? Of(int skillId, int grade) =>
        skillId > 0 && MercenaryThreeSkillDao.Instance.GetSkill(skillId) is { } row && grade >= 0 && grade < row.PropertyLevel.Length
            ? new(row, grade)
            : null;

    /// <summary>The one that a mercenary has, or null.</summary>
    public static ThreeSkill? Of(MercenaryItemData mercenary) => Of(mercenary.mThreeSkillId, mercenary.mThreeSkillLevel);
}
