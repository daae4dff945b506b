using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    const int ReliveGuide = 8001;
    const int ReliveGuideLevel = 500;

    /// <summary>The price of the next <paramref name="addLevel"/> hero levels.</summary>
    public BigNum UpgradeCost(int addLevel) => HeroLevels.Price(UserData.mRoleLevel, addLevel);

    /// <summary>All the levels that the gold buys, or else the next one, whose price is given even when the gold does not reach.</summary>
    public UpgradHeroLevelData CanUpgradeLevel(bool isAll)
    {
        var (level, maxLevel) = (UserData.mRoleLevel, ParamDao.Instance.HeroMaxLevel);
        BindUserDao.CanUpgradeLevel(isAll, level, maxLevel, Money.Key, Money.JingDu, out var count, out var key, out var jingDu);
        return new(count, new BigNum(key, jingDu).ConvertBlockValue());
    }

    /// <summary>Asks for hero levels, unless the gold does not reach. It is taken when the server has agreed.</summary>
    public bool UpgradeLevel(int addLevel)
    {
        var cost = UpgradeCost(addLevel);
        if (!CanAfford(cost)) return false;

        UpgradeLevelToServer(addLevel, cost);
        return true;
    }

    /// <summary>Asks for hero levels at a price, without a look at the gold.</summary>
    public void UpgradeLevelToServer(int addLevel, BigNum cost) =>
        BuyWithGold(Command_HeroUpgrade, new UserSendData { mLevel = addLevel, mNeedKey = cost.Key, mNeedJingDu = cost.JingDu }, cost);

    /// <summary>Puts the hero back to the first level, as a relive does.</summary>
    public void ResetLevel() => UserData.mRoleLevel = 1;

    void ListenForLevels()
    {
        On<HeroLevelReply>(Command_HeroUpgrade, reply =>
        {
            if (reply.mLevel != NetValue.Refused) TakeLevels(reply.mLevel, reply.mAddLevel);
            AnnounceUpgrade(reply.mLevel);
        });
        OnError(Command_HeroUpgrade, () => AnnounceUpgrade(NetValue.Refused));
    }

    void TakeLevels(int level, int addLevel)
    {
        var formerLevel = UserData.mRoleLevel;
        UserData.mRoleLevel = level;

        PushTaskEvent(TaskEvent.HeroLevel, level);
        PushTaskEvent(TaskEvent.HeroLevelsBought, addLevel);
        BattleDao.Instance.CalHeroDps(level, tryCal: false);
        if (formerLevel < ReliveGuideLevel && level >= ReliveGuideLevel && BattleDao.Instance.mBattleData.mReliveNum == 0)
            GuideDao.Instance.CheckSpecialGuide(ReliveGuide);
        Push(EventId_PlumetaEvent, Plumeta_UpdateLevel, new Dictionary<string, object> { ["level"] = level });
    }

    void AnnounceUpgrade(int level)
    {
        GMDebug.Log($"英雄升级完成 Level:{level}");
        Push(EventId_User, HeroUpgrade, level);
    }
}
