using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>What the player has earned while away: worked out once for each login, and claimed from the server.</summary>
public sealed class OfflineDao : BaseDao<OfflineDao>
{
    /// <summary>The party counts as reaching every boss that it could beat in so many seconds.</summary>
    const float BossSeconds = 150;

    const int MinutesPerMPRecovery = 5;
    const int ErrorCode = 50401;
    const float OverdueSeconds = 300;

    /// <summary>The earnings are worked out and their form has yet to open.</summary>
    bool mShowOfflineForm;

    bool mCalOfflineData;

    /// <summary>There are earnings that have not been asked for.</summary>
    bool isUnclaimed;

    /// <summary>The time since the last log-out, in which MP has recovered. What an earlier login left unclaimed had its MP then.</summary>
    TimeSpan sinceLogOut;

    /// <summary>The earnings of this login; blank until they are worked out.</summary>
    public OfflineData mOfflineData { get; private set; } = new();

    /// <summary>The absence that this login pays for. It is taken at once: a relive brings a record with another time.</summary>
    public TimeAway Away { get; private set; } = new(0, ParamDao.Instance);

    public override void InitData()
    {
        On(Command_SendOfflineProfit, RecOfflineProfit);
        OnError(Command_SendOfflineProfit, () => GMDebug.Log("离线收益同步失败"));
    }

    public override void Init()
    {
        var user = UserDao.Instance.UserData;
        var milliseconds = user.mLastOfflineTime > 0 ? user.mLoginTime - user.mLastOfflineTime : 0;
        sinceLogOut = TimeSpan.FromMilliseconds(milliseconds);
        Away = new(milliseconds + user.mUnclaimedTime, ParamDao.Instance);
    }

    public override void RstData() => ClearData();

    /// <summary>Forgets the earnings of this login.</summary>
    public void ClearData()
    {
        mOfflineData = new();
        mShowOfflineForm = false;
        mCalOfflineData = false;
        isUnclaimed = false;
    }

    /// <summary>Opens the earnings when their turn among the pop-ups has come, and says whether it did.</summary>
    public bool ShowOfflineForm()
    {
        ToCaleOfflineProfit();
        if (!mShowOfflineForm || GuideDao.Instance.Guiding) return false;

        mShowOfflineForm = false;
        UiManager.Instance.ShowForm(UIFormId.OfflineForm);
        return true;
    }

    /// <summary>
    /// Gives back the MP that has recovered, once for each login. Unlike the earnings, the next login would not make up for it.
    /// </summary>
    public void RecoverMP()
    {
        if (!SystemDao.Instance.SystemIsOpen(EnumSystemId.Offline)) return;

        var rounds = (long)(sinceLogOut.TotalMinutes / MinutesPerMPRecovery);
        sinceLogOut = TimeSpan.Zero;
        var recovered = (float)BattleTotals.Fresh(EnumPropertyType.OfflineRecoverMP) * rounds;
        if (recovered > 0) UserDao.Instance.AddMP(recovered);
    }

    /// <summary>Works the earnings out, once for each login.</summary>
    public void ToCaleOfflineProfit()
    {
        if (mCalOfflineData || !SystemDao.Instance.SystemIsOpen(EnumSystemId.Offline)) return;

        mCalOfflineData = true;
        if (!Away.Pays) return;

        mOfflineData = Earnings();
        mShowOfflineForm = true;
        isUnclaimed = true;
        if (new BigNum(mOfflineData.mMoney) == BigNum.zero) SelfStatistics.SendErrorToServer(ErrorCode, "离线奖励金币为0");
        Timers.After(Scope.Session, OverdueSeconds, ReportIfOverdue);
    }

    /// <summary>Claims the earnings, once.</summary>
    public void RequestSendOfflineProfit(bool watchTv)
    {
        if (!isUnclaimed) return;

        // The server holds the claim against the level and the power that it has been told.
        BattleDao.Instance.SaveLevel(must: true);
        TempPropertyDao.Instance.SendPropertyToServer(againSend: true);
        mOfflineData.mWatchTv = watchTv;
        isUnclaimed = false;
        Send(Command_SendOfflineProfit, mOfflineData);
    }

    // The hero's damage is worked out here, so that it doesn't matter whether the battle's own start has come to that yet.
    static BigNum PartyDps()
    {
        var heroDps = BattleDao.Instance.CalHeroDps(UserDao.Instance.UserData.mRoleLevel, tryCal: false);
        var petDps = PetDao.Instance.Record.mBattlePetId > 0 ? PetDao.Instance.PetDps : BigNum.zero;
        return heroDps + MercenaryDao.Instance.SumDps + petDps + UnionDao.Instance.GetAltarDps();
    }

    /// <summary>The last level whose boss has no more hit points than this damage; the first level for less.</summary>
    static int ReachableLevel(BigNum damage)
    {
        var rows = HotfixGameEntry.DataTable.All<GMMonsterHpInfo>();
        var (low, high) = (0, rows.Count - 1);
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            (low, high) = damage >= new BigNum(rows[middle].Boss) ? (middle, high) : (low, middle - 1);
        }

        return rows[low].Level;
    }

    OfflineData Earnings()
    {
        var battle = BattleDao.Instance;
        var (level, reachable) = (battle.mBattleData.mMapLevel, ReachableLevel(PartyDps() * BossSeconds));
        var target = level + Away.Levels(level, reachable);
        var enemyHp = battle.ToCalEnemyHpExternal(target).Normal;
        var kill = battle.CalEnemyGod(isBoss: false, target, enemyHp, ignoreBossProperty: false, useTemp: true);
        var gold = kill * TimeAway.Step(reachable) * BattleTotals.Fresh(EnumPropertyType.OfflineReward);
        return new() { mMoney = gold.SaveString(), mEggNum = Away.Eggs, mOfflineLevel = target - level };
    }

    void ReportIfOverdue()
    {
        if (mShowOfflineForm && !GuideDao.Instance.Guiding) SelfStatistics.SendErrorToServer(ErrorCode, "需要弹离线没弹出来");
    }

    void RecOfflineProfit()
    {
        GMDebug.Log("离线收益同步成功");
        BattleDao.Instance.SkipLevels(mOfflineData.mOfflineLevel);
    }
}
