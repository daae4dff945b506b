using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.SSkillItemData;

namespace Tavoro.Hotfix;

/// <summary>The super skills: articles that work for hours of real time, through relives and while the game is closed.</summary>
sealed class HeroSSkills(List<SSkillItemData> skills)
{
    /// <summary>The real time up to which the durations have been counted down.</summary>
    double cacheRealTime;

    public List<SSkillItemData> All => skills;

    public static GMHeroSSkillInfo RowOf(int id) => HotfixGameEntry.DataTable.Row<GMHeroSSkillInfo>(id);

    public static GMArticleInfo ArticleOf(int id) => HotfixGameEntry.DataTable.Row<GMArticleInfo>(id);

    /// <summary>Adds a blank record for each that has none.</summary>
    public void AddLacking()
    {
        var lacking = HotfixGameEntry.DataTable.All<GMHeroSSkillInfo>().Where(row => Find(row.Id) is null);
        All.AddRange([.. lacking.Select(row => new SSkillItemData { mID = row.Id })]);
    }

    public bool IsRunning(int id) => Find(id) is { mState: Running };

    /// <summary>Asks for one more, if the diamonds reach.</summary>
    public void Buy(int id)
    {
        var canPay = ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, ArticleOf(id).DiamondCost, showTips: false);
        if (canPay) HotfixCommandHandler.Instance.AddCommand(Command_HeroBuySSkill, new UserSendData { mId = id }, againSend: true);
    }

    public void TakePurchase(HeroRec reply)
    {
        if (reply.mNum == NetValue.Refused)
        {
            UiManager.Instance.ShowTips("特技购买失败");
            return;
        }

        Find(reply.mId)?.mNum = reply.mNum;
        GMNotification.Push(this, EventId_User, HeroBuySSkill, reply.mId);
    }

    /// <summary>Takes the number owned from the inventory.</summary>
    public void Recount(int articleId) => Find(articleId)?.mNum = (int)ArticleDao.Instance.GetArticleCount(articleId);

    /// <summary>Asks to start one.</summary>
    /// <param name="type">What pays: <see cref="BattleDao.UseOwned"/> or <see cref="BattleDao.UseByAdvert"/>.</param>
    public void Use(int id, int type) =>
        HotfixCommandHandler.Instance.AddCommand(Command_HeroUseSSkill, new UserSendData { mId = id, mType = type }, againSend: true);

    public void TakeUse(HeroUseSSkillRec reply)
    {
        if (reply.mValue == NetValue.Refused) UiManager.Instance.ShowTips("特技使用失败");
        else if (Find(reply.mId) is { } skill) Start(skill, reply.mValue);
    }

    /// <summary>Lets those go on that the record has started not too long ago, and counts their time from now on.</summary>
    public void Resume()
    {
        foreach (var skill in All)
        {
            skill.mDuration = 0;
            skill.mState = 0;
            if (skill.mStartTimeStamp > 0) RunOn(skill);
        }

        cacheRealTime = Time.Real;
    }

    /// <summary>Takes the real time since the last count off those that are running.</summary>
    public void CountDown()
    {
        var realTime = (float)(Time.Real - cacheRealTime);
        cacheRealTime = Time.Real;
        for (var position = 0; position < All.Count; position++)
        {
            if (All[position] is not { mState: Running } skill) continue;

            skill.mDuration -= realTime;
            if (skill.mDuration > 0) continue;

            Stop(skill);
            GMNotification.Push(this, EventId_User, RefreshSSkill, position);
        }
    }

    /// <summary>Hands the property of one, if it has any, to the player's power.</summary>
    public void Empower(int id)
    {
        if (RowOf(id) is not { PropertyId: not 0 } row) return;

        var factor = id == WarGod ? BattleTotals.Fresh(EnumPropertyType.SSkill1Multiple) : BigNum.one;
        BattleTotals.Give(SourceOf(id), new() { [row.PropertyId] = new(row.PropertyId, factor * (float)row.PropertyValue) });
    }

    /// <summary>Hands over the power of the one that has a bonus of its own, after a change of that.</summary>
    public void RefreshBonus()
    {
        if (IsRunning(WarGod)) Empower(WarGod);
    }

    /// <summary>Takes back what they give in this run; those of the next one start anew.</summary>
    public void End() => All.FindAll(skill => skill.mState == Running).ForEach(Stop);

    static HaveTempPropertySystemType SourceOf(int id) => HaveTempPropertySystemType.HeroSSkill1 + (id - WarGod);

    SSkillItemData? Find(int id)
    {
        // A plain loop: the field asks often, and a search with a closure would allocate.
        foreach (var skill in All)
        {
            if (skill.mID == id) return skill;
        }

        return null;
    }

    void Start(SSkillItemData skill, long startTime)
    {
        // The time since the last count, which may be a night's sleep, is not this use's.
        CountDown();
        skill.mStartTimeStamp = startTime;
        RunOn(skill);
        if (skill.mID == Spring) UserDao.Instance.AddMaxMp();

        GMNotification.Push(this, EventId_User, HeroUseSSkill, skill.mID);
        TaskNotification.Push(this, TaskEvent.SuperSkill1Used + skill.mID - WarGod, new(1));
        TaskNotification.Push(this, TaskEvent.AnySuperSkillUsed, new(1));
    }

    // The news of a use may come long after it, over the link that has followed a dead one.
    void RunOn(SSkillItemData skill)
    {
        var elapsed = Math.Max(0, GMTimeUtils.CurrentTimeMillis() - skill.mStartTimeStamp) / TimeSpan.MillisecondsPerSecond;
        if (RowOf(skill.mID).Duration - elapsed is > 0 and var left) Run(skill, left);
    }

    void Run(SSkillItemData skill, float seconds)
    {
        skill.mDuration = seconds;
        skill.mMaxDuration = RowOf(skill.mID).Duration;
        skill.mState = Running;
        if (skill.mID == Meteors) Rain(true);
        Empower(skill.mID);
    }

    void Stop(SSkillItemData skill)
    {
        skill.mDuration = 0;
        skill.mState = 0;
        if (skill.mID == Meteors) Rain(false);
        BattleTotals.Give(SourceOf(skill.mID), []);
    }

    void Rain(bool isOn) => GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.FireSSkillAttack, isOn));
}
