using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The levels of the active skills, which gold buys and a relive keeps.
public sealed partial class BattleDao
{
    static int SkillMaxLevel => ParamDao.Instance.SkillMaxLevel;

    /// <summary>The hero level from which a skill can be learned.</summary>
    public int SkillUnlockByID(int id) => GetSkillInfoByID(id).UnlockLevel;

    /// <summary>Whether a skill has been learned.</summary>
    public bool IsSkillUnlock(HeroSkillType id) => GetHeroSkillData((int)id) is { mUnlock: true };

    /// <summary>Whether level and gold reach for a skill that has yet to be learned.</summary>
    public bool CanLearnSkill => SkillItemDatas.Exists(skill => !skill.mUnlock
        && UserDao.Instance.UserData.mRoleLevel >= SkillUnlockByID(skill.mID)
        && UserDao.Instance.CanAfford(SkillUpgradeCost(skill.mID, currentLevel: 0, addLevel: 1)));

    public BigNum SkillUpgradeCost(int id, int currentLevel, int addLevel) => GetSkillInfoByID(id).Price(currentLevel, addLevel);

    /// <summary>All the levels that the gold buys, or else the next one, whose price is given even when the gold does not reach.</summary>
    public UpgradHeroLevelData SkillCanUpgrade(int id, bool isAll)
    {
        var level = SkillLevel(id);
        var most = Math.Min(isAll ? SkillMaxLevel : 1, SkillMaxLevel - level);
        var count = 0;
        while (count < most && UserDao.Instance.CanAfford(SkillUpgradeCost(id, level, count + 1))) count++;
        return new(count, SkillUpgradeCost(id, level, isAll ? count : most));
    }

    /// <summary>Asks for levels of a skill, unless the gold does not reach. It is taken when the server has agreed.</summary>
    public void SkillUpgrade(int id, int addLevel)
    {
        addLevel = Math.Min(addLevel, SkillMaxLevel - SkillLevel(id));
        var cost = SkillUpgradeCost(id, SkillLevel(id), addLevel);
        if (addLevel > 0 && UserDao.Instance.CanAfford(cost)) UpgradeLevelToServer(id, addLevel, cost);
    }

    /// <summary>Asks for levels of a skill at a price, without a look at the run.Gold.</summary>
    public void UpgradeLevelToServer(int id, int addLevel, BigNum cost)
    {
        var request = new UserSendData { mId = id, mLevel = addLevel, mNeedKey = cost.Key, mNeedJingDu = cost.JingDu };
        UserDao.Instance.BuyWithGold(Command_HeroSkillUpgrade, request, cost);
    }

    /// <summary>Gives a skill's record the values of its level.</summary>
    public void SkillValue(int id)
    {
        if (GetHeroSkillData(id) is { } skill) (skill.mValue1, skill.mValue2) = GetSkillInfoByID(id).ValuesAt(skill.mLevel);
    }

    /// <summary>Cuts every level to the highest there is.</summary>
    public void CheckSkill() => SkillItemDatas.ForEach(skill => skill.mLevel = Math.Min(skill.mLevel, SkillMaxLevel));

    /// <summary>Tells the tasks how many skills are learned.</summary>
    public void GetUnlockSkill() =>
        PushTaskEvent(TaskEvent.SkillsLearned, SkillItemDatas.Count(skill => skill.mLevel > 0));

    /// <summary>What a skill does at a level; with <paramref name="isBtn"/> in the few words that fit a button.</summary>
    public string GetSkillDesc(int level, int id, bool isBtn)
    {
        var row = GetSkillInfoByID(id);
        var (first, second) = row.ValuesAt(level);
        return string.Format(isBtn ? row.BtnDes : row.Des, BigNum.ConvertNumToBigNum(first).Show(), second);
    }

    int SkillLevel(int id) => GetHeroSkillData(id)?.mLevel ?? 0;

    void SkillUpgradeRec(HeroRec reply)
    {
        if (reply.mLevel == HeroRec.Refused || GetHeroSkillData(reply.mId) is not { } skill) return;

        skill.mLevel = reply.mLevel;
        skill.mUnlock = true;
        SkillValue(skill.mID);

        var upgrade = new HeroSkillUpgradeData(skill.mID, skill.mLevel);
        Push(EventId_User, HeroSkillUpgrade, upgrade);
        Push(EventId_Home, HeroSkillUpgradeHome, upgrade);
        GetUnlockSkill();
    }
}
