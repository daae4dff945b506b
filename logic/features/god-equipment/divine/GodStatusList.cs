namespace Tavoro.Hotfix;

/// <summary>A divine piece as this player has it: the columns of its row that hold for the player's test group, and its level.</summary>
public sealed class GodStatusList(GMGodEquipInfo row, bool isTestGroup)
{
    public GMGodEquipInfo Info => row;

    public double CurLevel { get; set; } = 1;

    public double MaxLevel => row.MaxLevel;

    public int UpgradeType => row.UpgradeType;

    /// <summary>The property of the special power.</summary>
    public int SkillId => row.Skill;

    public int ProType => PropertyInfo.GetInfo(SkillId).ProType;

    public int Income => isTestGroup ? row.NewIncome : row.Income;

    public float Para1 => row.Para1;

    public float Para2 => isTestGroup ? row.NewPara2 : row.Para2;

    public int Quality => isTestGroup ? row.NewQuality : row.Quality;

    /// <summary>The special power at the present level.</summary>
    public double SkillValue => SpecialAt(CurLevel);

    public double BaseAt(double level) => BindGodEquipDao.GodBaseSkillNum(Para1, level);

    public double SpecialAt(double level) => BindGodEquipDao.GodSpecialSkillNum(level, Income, ProType, Para2);

    /// <summary>The line of the special power at a level.</summary>
    public string SpecialTips(double level) => TempPropertyDao.Instance.GetProTips(SkillId, SpecialAt(level), isUp: false);

    /// <summary>The line of a base power.</summary>
    public static string BaseTips(double power) =>
        TempPropertyDao.Instance.GetProTips((int)EnumPropertyType.GodEquipAttack, power, isUp: false);
}
