using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.HeroSkillType;

namespace Tavoro.Hotfix;

/// <summary>
/// The active skills: their levels, which gold buys and a relive keeps, and those at work. Their buttons keep the time, and call
/// for a start and a stop in pairs.
/// </summary>
sealed class HeroSkills
{
    readonly BattleTotals totals;

    public HeroSkills(List<SkillItemData> skills, BattleTotals totals)
    {
        (All, this.totals) = (skills, totals);

        // A record's word that a skill is running counts for nothing: nothing would ever stop it.
        All.ForEach(skill => skill.mIsStart = false);
        CutLevels();
        All.ForEach(RefreshValues);
    }

    public List<SkillItemData> All { get; }

    /// <summary>Whether level and gold reach for a skill that has yet to be learned.</summary>
    public bool CanLearn => All.Exists(skill => !skill.mUnlock
        && UserDao.Instance.UserData.mRoleLevel >= RowOf(skill.mID).UnlockLevel
        && UserDao.Instance.CanAfford(RowOf(skill.mID).Price(level: 0, addLevel: 1)));

    static int MaxLevel => ParamDao.Instance.SkillMaxLevel;

    public static GMHeroSkillInfo RowOf(int id) => HotfixGameEntry.DataTable.Row<GMHeroSkillInfo>(id);

    /// <summary>What a skill does at a level; with <paramref name="isBtn"/> in the few words that fit a button.</summary>
    public static string Describe(int id, int level, bool isBtn)
    {
        var row = RowOf(id);
        var (first, second) = row.ValuesAt(level);
        return string.Format(isBtn ? row.BtnDes : row.Des, BigNum.ConvertNumToBigNum(first).Show(), second);
    }

    /// <summary>The record of a skill, or null.</summary>
    public SkillItemData? Find(int id)
    {
        // A plain loop: every tap asks, and a search with a closure would allocate.
        foreach (var skill in All)
        {
            if (skill.mID == id) return skill;
        }

        return null;
    }

    /// <summary>All the levels that the gold buys, or else the next one, whose price is given even when the gold does not reach.</summary>
    public UpgradHeroLevelData Affordable(int id, bool isAll)
    {
        var (row, level) = (RowOf(id), LevelOf(id));
        var most = Math.Min(isAll ? MaxLevel : 1, MaxLevel - level);
        var count = 0;
        while (count < most && UserDao.Instance.CanAfford(row.Price(level, count + 1))) count++;
        return new(count, row.Price(level, isAll ? count : most));
    }

    /// <summary>Asks for levels of a skill, unless the gold does not reach. It is taken when the server has agreed.</summary>
    public bool Upgrade(int id, int levels)
    {
        levels = Math.Min(levels, MaxLevel - LevelOf(id));
        var price = RowOf(id).Price(LevelOf(id), levels);
        if (levels < 1 || !UserDao.Instance.CanAfford(price)) return false;

        Buy(id, levels, price);
        return true;
    }

    /// <summary>Asks for levels of a skill at a price, without a look at the gold.</summary>
    public void Buy(int id, int levels, BigNum price)
    {
        var request = new UserSendData { mId = id, mLevel = levels, mNeedKey = price.Key, mNeedJingDu = price.JingDu };
        UserDao.Instance.BuyWithGold(Command_HeroSkillUpgrade, request, price);
    }

    /// <summary>Cuts every level to the highest there is.</summary>
    public void CutLevels() => All.ForEach(skill => skill.mLevel = Math.Min(skill.mLevel, MaxLevel));

    /// <summary>Gives a skill's record the values of its level.</summary>
    public void RefreshValues(SkillItemData? skill)
    {
        if (skill != null) (skill.mValue1, skill.mValue2) = RowOf(skill.mID).ValuesAt(skill.mLevel);
    }

    public void TakeUpgrade(HeroRec reply)
    {
        if (reply.mLevel == NetValue.Refused || Find(reply.mId) is not { } skill) return;

        skill.mLevel = reply.mLevel;
        skill.mUnlock = true;
        RefreshValues(skill);

        var upgrade = new HeroSkillUpgradeData(skill.mID, skill.mLevel);
        GMNotification.Push(this, EventId_User, HeroSkillUpgrade, upgrade);
        GMNotification.Push(this, EventId_Home, HeroSkillUpgradeHome, upgrade);
        CountLearned();
    }

    /// <summary>Tells the tasks how many skills are learned.</summary>
    public void CountLearned() => Report(TaskEvent.SkillsLearned, All.Count(skill => skill.mLevel > 0));

    /// <summary>Cost and times of a skill at its level, with the player's bonuses.</summary>
    public HeroSkillLaunchData LaunchOf(int id)
    {
        var row = RowOf(id);
        float holdTime = row.HoldTime;
        if (row.TimePropertyId > 0) holdTime += (float)BattleTotals.Fresh((EnumPropertyType)row.TimePropertyId);
        if (id != (int)HeroSkill1) holdTime += (float)BattleTotals.Fresh(EnumPropertyType.SkillTime);
        return new(row.MPCostAt(LevelOf(id)), holdTime, row.CDTime - (float)BattleTotals.Fresh(EnumPropertyType.SkillCD));
    }

    /// <summary>Starts a skill, unless it is running. The caller has paid its MP.</summary>
    public void Start(int id)
    {
        if (Find(id) is not { mIsStart: false } skill) return;

        skill.mIsStart = true;
        totals.ActiveSkillNum++;
        Empower(id);
        StartEffect(skill);
        Report(TaskEvent.Skill1Used + id - (int)HeroSkill1, 1);
        Report(TaskEvent.AnySkillUsed, 1);
        TellServer(id, isRunning: true);
    }

    /// <summary>Hands the properties of a skill to the player's power, if it is running.</summary>
    public void Empower(int id)
    {
        if (Find(id) is not { mIsStart: true } skill) return;

        var (propertyIds, power) = (RowOf(id).PropertyId, new Dictionary<int, PropertyInfo>());
        power.AddExt(new(propertyIds[0], FactorOf((HeroSkillType)id) * skill.mValue1));
        if (propertyIds is [_, not 0 and var second, ..]) power.AddExt(new(second, skill.mValue2));
        BattleTotals.Give(SourceOf(id), power);
    }

    /// <summary>Stops a skill, if it is running.</summary>
    public void Stop(int id)
    {
        if (Find(id) is not { mIsStart: true } skill) return;

        StopEffect((HeroSkillType)id);
        Weaken(skill);
        TellServer(id, isRunning: false);
    }

    /// <summary>Takes back what the running skills give, as no active skill outlasts its run. The scene ends their effects itself.</summary>
    public void End() => All.FindAll(skill => skill.mIsStart).ForEach(Weaken);

    public void TellServer(int id, bool isRunning) =>
        HotfixCommandHandler.Instance.AddCommand(Command_PushSkillStatus, new PushSkillStatusData(id, isRunning), againSend: true);

    static HaveTempPropertySystemType SourceOf(int id) => HaveTempPropertySystemType.HeroSkill1 + (id - (int)HeroSkill1);

    int LevelOf(int id) => Find(id)?.mLevel ?? 0;

    BigNum FactorOf(HeroSkillType skill) => skill switch
    {
        HeroSkill4 => totals[EnumPropertyType.SkillAddRoi] * totals[EnumPropertyType.Zhuorezhiren],
        HeroSkill5 => totals[EnumPropertyType.SkillAddRoi2] * BattleTotals.Fresh(EnumPropertyType.ConcordAttack),
        HeroSkill6 => totals[EnumPropertyType.SkillAddRoi] * totals[EnumPropertyType.SkillAddRoi2],
        _ => BigNum.one,
    };

    void StartEffect(SkillItemData skill)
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
                Fire(HeroEventType.UnitePower, LaunchOf(skill.mID).HoldTime);
                break;
            case HeroSkill6:
                Fire(BattleEventType.FireShadowAttack);
                break;
        }
    }

    void StopEffect(HeroSkillType skill)
    {
        if (skill == HeroSkill3) Fire(BattleEventType.StopClickGod);
        else if (skill == HeroSkill4) Fire(HeroEventType.BurningPower, false);
        else if (skill == HeroSkill6) Fire(BattleEventType.StopShadowAttack);
    }

    void Weaken(SkillItemData skill)
    {
        skill.mIsStart = false;
        totals.ActiveSkillNum--;
        BattleTotals.Give(SourceOf(skill.mID), []);
    }

    void Report(int taskEvent, long amount) => TaskNotification.Push(this, taskEvent, new(amount));

    void Fire(BattleEventType type) => GMNotification.Fire(this, BattleEventArgs.Create(type));

    void Fire(HeroEventType type, object? userData = null) => GMNotification.Fire(this, HeroEventArgs.Create(type, userData));
}
