using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The super skills: articles that work for hours of real time, through relives and while the game is closed.
public sealed partial class BattleDao
{
    /// <summary>What pays for the use of a super skill: one of its articles, or an advert.</summary>
    public const int UseOwned = 1, UseByAdvert = 2;

    const int WarGod = (int)ArticleType.SkillGoods1, Meteors = (int)ArticleType.SkillGoods3, Spring = (int)ArticleType.SkillGoods4;

    /// <summary>The super skills of which a use, paid with an article, has yet to be answered.</summary>
    readonly HashSet<int> startingSSkills = [];

    /// <summary>The real time up to which the durations have been counted down.</summary>
    double cacheRealTime;

    public List<SSkillItemData> SSkillItemDatas => mBattleData.mSSkillItemDatas;

    public GMHeroSSkillInfo GetSSkillInfo(int id) => HotfixGameEntry.DataTable.Row<GMHeroSSkillInfo>(id);

    public GMArticleInfo GetSSkillArticleInfo(int id) => HotfixGameEntry.DataTable.Row<GMArticleInfo>(id);

    /// <summary>Whether a super skill is running.</summary>
    public bool CheckSSkillWork(int id) => FindSSkill(id) is { mState: SSkillItemData.Running };

    /// <summary>Whether a use is under way that takes an article: by a second one, the player would lose another.</summary>
    public bool IsSSkillStarting(int id) => startingSSkills.Contains(id);

    /// <summary>Asks for one more of a super skill, if the diamonds reach.</summary>
    public void BuySSkill(int id)
    {
        var canPay = ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, GetSSkillArticleInfo(id).DiamondCost, showTips: false);
        if (canPay) Send(Command_HeroBuySSkill, new UserSendData { mId = id });
    }

    /// <summary>Asks to start a super skill. The server takes its price, so the request outlives a dead link.</summary>
    public void UseSSKill(int id, int type)
    {
        if (type == UseOwned) startingSSkills.Add(id);
        Send(Command_HeroUseSSkill, new UserSendData { mId = id, mType = type }, againSend: true);
    }

    /// <summary>Asks for the use that a watched advert has earned.</summary>
    public void AdRewardSSkill(int id) => UseSSKill(id, UseByAdvert);

    /// <summary>Hands the property of a super skill, if it has one, to the power run.Totals.</summary>
    public void RefreshSSkillProperty(int id)
    {
        if (GetSSkillInfo(id) is not { PropertyId: not 0 } row) return;

        var factor = id == WarGod ? BattleTotals.Fresh(EnumPropertyType.SSkill1Multiple) : BigNum.one;
        PushProperty(new() { [row.PropertyId] = new(row.PropertyId, factor * (float)row.PropertyValue) }, SSkillSource(id));
    }

    static HaveTempPropertySystemType SSkillSource(int id) => HaveTempPropertySystemType.HeroSSkill1 + (id - WarGod);

    SSkillItemData? FindSSkill(int id)
    {
        foreach (var skill in SSkillItemDatas)
        {
            if (skill.mID == id) return skill;
        }

        return null;
    }

    void RecountSSkill(int articleId) => FindSSkill(articleId)?.mNum = (int)ArticleDao.Instance.GetArticleCount(articleId);

    void InitSSkill()
    {
        var lacking = HotfixGameEntry.DataTable.All<GMHeroSSkillInfo>().Where(row => FindSSkill(row.Id) is null);
        SSkillItemDatas.AddRange([.. lacking.Select(row => new SSkillItemData { mID = row.Id })]);
    }

    /// <summary>Lets those go on that the record has started not too long ago, and counts their time from now on.</summary>
    void CheckSSkill()
    {
        foreach (var skill in SSkillItemDatas)
        {
            var elapsed = Math.Max(0, GMTimeUtils.CurrentTimeMillis() - skill.mStartTimeStamp) / TimeSpan.MillisecondsPerSecond;
            var left = skill.mStartTimeStamp > 0 ? GetSSkillInfo(skill.mID).Duration - elapsed : 0;
            skill.mDuration = 0;
            skill.mState = 0;
            if (left > 0) RunSSkill(skill, left);
        }

        cacheRealTime = Time.Real;
    }

    void BuySSkillRec(HeroRec reply)
    {
        if (reply.mNum == HeroRec.Refused)
        {
            UiManager.Instance.ShowTips("特技购买失败");
            return;
        }

        FindSSkill(reply.mId)?.mNum = reply.mNum;
        Push(EventId_User, HeroBuySSkill, reply.mId);
    }

    void UseSSkillRec(HeroUseSSkillRec reply)
    {
        startingSSkills.Remove(reply.mId);
        if (reply.mValue == HeroRec.Refused) UiManager.Instance.ShowTips("特技使用失败");
        else if (FindSSkill(reply.mId) is { } skill) UseSSKillSuc(skill, reply.mValue);
    }

    void UseSSKillSuc(SSkillItemData skill, long startTime)
    {
        // The time since the last count, which may be a night's sleep, is not this use's.
        SSkillTimeCount();
        skill.mStartTimeStamp = startTime;
        if (GetSSkillInfo(skill.mID).Duration is > 0 and var duration) RunSSkill(skill, duration);
        if (skill.mID == Spring) UserDao.Instance.AddMaxMp();

        Push(EventId_User, HeroUseSSkill, skill.mID);
        PushTaskEvent(TaskEvent.SuperSkill1Used + skill.mID - WarGod, 1);
        PushTaskEvent(TaskEvent.AnySuperSkillUsed, 1);
    }

    void RunSSkill(SSkillItemData skill, float seconds)
    {
        skill.mDuration = seconds;
        skill.mMaxDuration = GetSSkillInfo(skill.mID).Duration;
        skill.mState = SSkillItemData.Running;
        if (skill.mID == Meteors) Fire(HeroEventType.FireSSkillAttack, true);
        RefreshSSkillProperty(skill.mID);
    }

    void SSkillTimeCount()
    {
        var realTime = (float)(Time.Real - cacheRealTime);
        cacheRealTime = Time.Real;
        for (var position = 0; position < SSkillItemDatas.Count; position++)
        {
            if (SSkillItemDatas[position] is not { mState: SSkillItemData.Running } skill) continue;

            skill.mDuration -= realTime;
            if (skill.mDuration > 0) continue;

            EndSSkill(skill);
            Push(EventId_User, RefreshSSkill, position);
        }
    }

    void EndSSkill(SSkillItemData skill)
    {
        skill.mDuration = 0;
        skill.mState = 0;
        if (skill.mID == Meteors) Fire(HeroEventType.FireSSkillAttack, false);
        PushProperty([], SSkillSource(skill.mID));
    }

    /// <summary>Takes back what the super skills of this record give; those of the next one start anew.</summary>
    void DropRunningSSkills()
    {
        foreach (var skill in SSkillItemDatas.Where(skill => skill.mState == SSkillItemData.Running)) EndSSkill(skill);
    }
}
