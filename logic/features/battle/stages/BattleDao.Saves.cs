using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The level goes to the server every few seconds at most; in between it is kept on this device.
public sealed partial class BattleDao
{
    const float SaveInterval = 2;

    /// <summary>Levels up to this one are quickly fought again, and are not restored from the device.</summary>
    const int LastUnrestoredLevel = 100;

    readonly Throttle saveLevelTime = new(SaveInterval);

    /// <summary>The level of the latest save. The server holds it, unless the link has died since.</summary>
    int sentLevel;

    /// <summary>The level that the server is known to hold.</summary>
    int heldLevel;

    static string LocalLevelKey => $"CL{UserDao.Instance.UserData.mRoleId}";

    /// <summary>Sends the level to the server. Soon after another save it is only kept here, unless it must be sent.</summary>
    public void SaveLevel(bool must)
    {
        if (reliving) return;
        if (must) saveLevelTime.Open();

        if (saveLevelTime.TryPass()) SendLevel();
        else KeepLevelLocally();
    }

    /// <summary>Sends the level now if its save has been put off. The server opens features and judges claims by it.</summary>
    public void SaveUnsentLevel()
    {
        if (Level != sentLevel) SaveLevel(must: true);
    }

    void SendLevel(bool againSend = false)
    {
        sentLevel = Level;
        var bossGold = CalEnemyGod(isBoss: true, ignoreBossProperty: false);
        var save = new UserSendData
        {
            mLevel = Level,
            mBossMoneyKey = bossGold.Key,
            mBossMoneyJingDu = bossGold.JingDu,
            mDps = HeroDps.SaveString(),
            mEquipNum = hasDrop,
        };
        Send(Command_SaveMapLevel, save, againSend);
    }

    // A boss counts for every level that is passed, whether it was fought or spared.
    void SaveMapRec(HeroRec reply)
    {
        if (reply.mLevel > heldLevel) PushTaskEvent(TaskEvent.BossesBeaten, reply.mLevel - heldLevel);
        heldLevel = reply.mLevel;
        PushTaskEvent(TaskEvent.HighestStage, reply.mMaxLevel);
    }

    void KeepLevelLocally() => GameEntryBase.Setting.SetInt(LocalLevelKey, Level);

    /// <summary>A level of a run that ends must not pass for one of the next, even if the program ends before the answer.</summary>
    static void ForgetUnsentLevel() => GameEntryBase.Setting.RemoveSetting(LocalLevelKey);

    /// <summary>Goes on from the level that the last session did not get to send, if that is a likely one.</summary>
    bool TakeUnsentLevel()
    {
        var (kept, record) = (GameEntryBase.Setting.GetInt(LocalLevelKey), mBattleData.mMaxMapLevel);
        var isLikely = kept > LastUnrestoredLevel && kept > Level && kept < record && kept - Level < record / 10;
        if (isLikely) Level = kept;
        return isLikely;
    }
}
