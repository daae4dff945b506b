using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

/// <summary>The battle's own copy of the power totals that hits and kills read.</summary>
sealed class BattleTotals
{
    /// <summary>So many running skills count towards a bonus for each.</summary>
    const int MostCountedSkills = 4;

    static readonly EnumPropertyType[] Kept =
    [
        AllAttack, ClickAttack, GodEquipAttack, MercenaryToClick, GodEquipNumAdd, BossHurtAddRoi, EnenmyHurtAddRoi, Crit, CritDamage,
        ActiveSkillAddRoi, Zhuorezhiren, SkillAddRoi, SkillAddRoi2, ShadowDamage, FirstShadowHurt,
        AllGoldAdd, BossGoldAdd, SkillGold, PetGold, BattleGold, BossGoldx10,
        ShadowMultiple, PetMultiple, AltarMultiple, Skill1Multiple, CirticalMultipleHurt, AltarMultipleHurt,
        EnemyHpDelRoi, BoxEnemy, HpEnemy, JumpEnemy,
    ];

    readonly Dictionary<EnumPropertyType, BigNum> values = Kept.ToDictionary(property => property, _ => BigNum.zero);

    /// <summary>The active skills that are running.</summary>
    public int ActiveSkillNum { get; set; }

    public BigNum this[EnumPropertyType property] => values[property];

    /// <summary>The total of any property as it is now.</summary>
    public static BigNum Fresh(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    /// <summary>Hands the whole set of properties of a source to the player's power. An empty one takes back what it gave.</summary>
    public static void Give(HaveTempPropertySystemType source, Dictionary<int, PropertyInfo> power) =>
        BattleDao.Instance.PushProperty(power, source);

    /// <summary>A factor that applies once for each running skill.</summary>
    public BigNum PerActiveSkill(EnumPropertyType property) => BigNum.Pow(this[property], Math.Clamp(ActiveSkillNum, 0, MostCountedSkills));

    /// <summary>Copies all the totals.</summary>
    public void InitPropertyValue()
    {
        foreach (var property in Kept) Refresh(property);
    }

    /// <summary>Copies one total, if it is among those kept.</summary>
    public void Refresh(EnumPropertyType property)
    {
        if (values.ContainsKey(property)) values[property] = Read(property);
    }

    // The divisor of hit points must never make an enemy stronger.
    static BigNum Read(EnumPropertyType property) => property == EnemyHpDelRoi ? BigNum.Max(Fresh(property), BigNum.one) : Fresh(property);
}
