using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.HeroSkillType;

namespace Tavoro.Hotfix;

// The active skills at work. Their buttons keep the time, and call for a start and a stop in pairs.
public sealed partial class BattleDao
{
    /// <summary>The active skills that are running.</summary>
    public int ActiveSkillNum { get => run.Totals.ActiveSkillNum; set => run.Totals.ActiveSkillNum = value; }

    public List<SkillItemData> SkillItemDatas => mBattleData.mSkillItemDatas;

    public GMHeroSkillInfo GetSkillInfoByID(int id) => HotfixGameEntry.DataTable.Row<GMHeroSkillInfo>(id);

    /// <summary>The record of an active skill, or null.</summary>
    public SkillItemData? GetHeroSkillData(int id)
    {
        // A plain loop: every tap asks, and a search with a closure would allocate.
        foreach (var skill in SkillItemDatas)
        {
            if (skill.mID == id) return skill;
        }

        return null;
    }

    /// <summary>Whether an active skill is running.</summary>
    public bool GetHeroSkillState(int id) => GetHeroSkillData(id) is { mIsStart: true };

    /// <summary>Cost and times of a skill at its level, with the player's bonuses.</summary>
    public HeroSkillLaunchData GetSkillLaunchData(int id)
    {
        var row = GetSkillInfoByID(id);
        float holdTime = row.HoldTime;
        if (row.TimePropertyId > 0) holdTime += (float)BattleTotals.Fresh((EnumPropertyType)row.TimePropertyId);
        if (id != (int)HeroSkill1) holdTime += (float)BattleTotals.Fresh(EnumPropertyType.SkillTime);
        return new(row.MPCostAt(SkillLevel(id)), holdTime, row.CDTime - (float)BattleTotals.Fresh(EnumPropertyType.SkillCD));
    }

    /// <summary>Starts a skill, unless it is running. The caller has paid its MP.</summary>
    public void FireHeroSkill(int id)
    {
        if (GetHeroSkillData(id) is not { mIsStart: false } skill) return;

        skill.mIsStart = true;
        UpdateHeroSkill(id);
        StartSkillEffect(skill);
        PushTaskEvent(TaskEvent.Skill1Used + id - (int)HeroSkill1, 1);
        PushTaskEvent(TaskEvent.AnySkillUsed, 1);
        CountRunningSkill(id, isRunning: true);
    }

    /// <summary>Hands the properties of a skill to the power totals, if it is running.</summary>
    public void UpdateHeroSkill(int id)
    {
        if (GetHeroSkillData(id) is not { mIsStart: true } skill) return;

        var (propertyIds, power) = (GetSkillInfoByID(id).PropertyId, new Dictionary<int, PropertyInfo>());
        power.AddExt(new(propertyIds[0], SkillFactor((HeroSkillType)id) * skill.mValue1));
        if (propertyIds is [_, not 0 and var second, ..]) power.AddExt(new(second, skill.mValue2));
        PushProperty(power, SkillSource(id));
    }

    /// <summary>Stops a skill, if it is running.</summary>
    public void StopHeroSkill(int id)
    {
        if (GetHeroSkillData(id) is not { mIsStart: true } skill) return;

        skill.mIsStart = false;
        StopSkillEffect((HeroSkillType)id);
        PushProperty([], SkillSource(id));
        CountRunningSkill(id, isRunning: false);
    }

    public void PushSkillStatusToServer(int id, bool status) =>
        Send(Constant.SocketKey.Command_PushSkillStatus, new PushSkillStatusData(id, status), againSend: true);

    /// <summary>Whether a skill starts by itself: the player has the right to that, and has switched it on.</summary>
    public bool IsAutoUseSkill(int id) => id > 0 && AutoUseRight == 1 && GameEntryBase.Setting.GetBool(AutoUseKey(id));

    /// <summary>Switches the automatic use of a skill on or off, for a player who has the right to it.</summary>
    public void SetAutoUseSkill(int id, bool isAuto)
    {
        if (id <= 0 || AutoUseRight == 0) return;

        GameEntryBase.Setting.SetBool(AutoUseKey(id), isAuto);
        Push(EventId_Home, UpdateAutoUseSkill, KeyValuePair.Create(id, isAuto));
    }

    static int AutoUseRight => UserDao.Instance.GetGameData(EnumGameData.HeroAutoUseSkill);

    static string AutoUseKey(int id) => $"AutoUseSkillSetting_Id{id}_{HotfixNetData.PlayerId}";

    static HaveTempPropertySystemType SkillSource(int id) => HaveTempPropertySystemType.HeroSkill1 + (id - (int)HeroSkill1);

    BigNum SkillFactor(HeroSkillType skill) => skill switch
    {
        HeroSkill4 => run.Totals[EnumPropertyType.SkillAddRoi] * run.Totals[EnumPropertyType.Zhuorezhiren],
        HeroSkill5 => run.Totals[EnumPropertyType.SkillAddRoi2] * BattleTotals.Fresh(EnumPropertyType.ConcordAttack),
        HeroSkill6 => run.Totals[EnumPropertyType.SkillAddRoi] * run.Totals[EnumPropertyType.SkillAddRoi2],
        _ => BigNum.one,
    };

    void StartSkillEffect(SkillItemData skill)
    {
        switch ((HeroSkillType)skill.mID)
        {
            case HeroSkill1:
                Fire(HeroEventType.SkillAttack);
                break;
            case HeroSkill2 when skill.mLevel >= ParamDao.Instance.CriticalOpenLevel:
                UiManager.Instance.ShowForm(UIFormId.BattleCriticalform);
                break;
            case HeroSkill3:
                Fire(BattleEventType.ClickGod);
                break;
            case HeroSkill4:
                Fire(HeroEventType.BurningPower, true);
                break;
            case HeroSkill5:
                Fire(HeroEventType.UnitePower, GetSkillLaunchData(skill.mID).HoldTime);
                break;
            case HeroSkill6:
                Fire(BattleEventType.FireShadowAttack);
                break;
        }
    }

    void StopSkillEffect(HeroSkillType skill)
    {
        if (skill == HeroSkill3) Fire(BattleEventType.StopClickGod);
        else if (skill == HeroSkill4) Fire(HeroEventType.BurningPower, false);
        else if (skill == HeroSkill6) Fire(BattleEventType.StopShadowAttack);
    }

    void CountRunningSkill(int id, bool isRunning)
    {
        needCalHeroDps = true;
        ActiveSkillNum += isRunning ? 1 : -1;
        PushSkillStatusToServer(id, isRunning);
    }

    /// <summary>No active skill outlasts its record, whatever the next one says: nothing would ever stop it.</summary>
    void DropRunningSkills()
    {
        ActiveSkillNum = 0;
        foreach (var skill in SkillItemDatas.Where(skill => skill.mIsStart))
        {
            skill.mIsStart = false;
            PushProperty([], SkillSource(skill.mID));
        }
    }
}
