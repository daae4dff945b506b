using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// What the server has been told of a run's level. It is told every few seconds at most; in between the level is kept on this device.
/// </summary>
sealed class LevelReports(BattleRun run)
{
    const float SaveInterval = 2;

    /// <summary>Levels up to this one are quickly fought again, and are not restored from the device.</summary>
    const int LastUnrestoredLevel = 100;

    readonly BattleData progress = run.Progress;
    readonly Throttle saveLevelTime = new(SaveInterval);

    /// <summary>The level of the latest report. The server holds it, unless the link has died since.</summary>
    int sentLevel = run.Progress.mMapLevel;

    /// <summary>The level that the server is known to hold.</summary>
    int heldLevel = run.Progress.mMapLevel;

    static string LocalLevelKey => $"CL{UserDao.Instance.UserData.mRoleId}";

    /// <summary>Reports the level. Soon after another report it is only kept here, unless it must be sent.</summary>
    public void Save(bool must)
    {
        // Between two runs, a level belongs to neither.
        if (!run.Rebirth.IsFighting) return;

        if (must) saveLevelTime.Open();
        if (saveLevelTime.TryPass()) Send(againSend: false);
        else GameEntryBase.Setting.SetInt(LocalLevelKey, progress.mMapLevel);
    }

    /// <summary>Reports the level now if that has been put off. The server opens features and judges claims by it.</summary>
    public void SaveUnsent()
    {
        if (progress.mMapLevel != sentLevel) Save(must: true);
    }

    /// <summary>
    /// Makes sure that the server knows the level with which the run ends. Nothing of it stays here, where it would pass for one
    /// of the next run, even if the program ends before the answer.
    /// </summary>
    public void Close()
    {
        Send(againSend: true);
        GameEntryBase.Setting.RemoveSetting(LocalLevelKey);
    }

    /// <summary>Takes the server's word for a report. A boss counts for every level that is passed, whether it was fought or spared.</summary>
    public void Confirm(HeroRec reply)
    {
        if (reply.mLevel > heldLevel) Count(TaskEvent.BossesBeaten, reply.mLevel - heldLevel);
        heldLevel = reply.mLevel;
        Count(TaskEvent.HighestStage, reply.mMaxLevel);
    }

    /// <summary>Passes over levels by which the server has moved on by itself: their bosses count for no task.</summary>
    public void PassOver(int levels) => heldLevel += levels;

    /// <summary>Goes on from the level that the last session did not get to send, if that is a likely one.</summary>
    public bool TakeUnsentLevel()
    {
        var (kept, level, record) = (GameEntryBase.Setting.GetInt(LocalLevelKey), progress.mMapLevel, progress.mMaxMapLevel);
        var isLikely = kept > LastUnrestoredLevel && kept > level && kept < record && kept - level < record / 10;
        if (isLikely) progress.mMapLevel = kept;
        return isLikely;
    }

    void Send(bool againSend)
    {
        sentLevel = progress.mMapLevel;
        HotfixCommandHandler.Instance.AddCommand(Command_SaveMapLevel, Describe(), againSend);
    }

    UserSendData Describe()
    {
        var bossGold = run.Gold.Here(isBoss: true, ignoreBossProperty: false);
        return new()
        {
            mLevel = progress.mMapLevel,
            mBossMoneyKey = bossGold.Key,
            mBossMoneyJingDu = bossGold.JingDu,
            mDps = run.Hero.Dps.SaveString(),
            mEquipNum = run.Drops.Count,
        };
    }

    void Count(int taskEvent, long amount) => TaskNotification.Push(this, taskEvent, new(amount));
}
