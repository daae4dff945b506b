namespace Tavoro.Hotfix;

// The relive: the run ends, and the next begins on the records that the server hands out.
public sealed partial class BattleDao
{
    const int MinusReliveGoldErrorCode = 10103;

    HeroReliveData reliveData = new();

    /// <summary>From the request until the battle has started anew, hits and saves are dropped: they belong to neither run.</summary>
    public bool reliving { get; private set; }

    /// <summary>The level at which the last relive has restarted.</summary>
    public int ReliveLevel { get; private set; }

    /// <summary>What a relive would bring now.</summary>
    public ReliveRules ReliveRules => new(mBattleData, ParamDao.Instance, BattleTotals.Fresh);

    /// <summary>The preview of a relive, which is also what <see cref="HeroRelive"/> sends.</summary>
    public HeroReliveData GetHeroReliveData()
    {
        var (rules, startingGold) = (ReliveRules, ReliveGod());
        if (rules.TalentPoints < 0) GMDebug.LogError("转生数据计算错误，请联系技术查看解决");

        reliveData.mMapLevel = rules.RestartLevel;
        reliveData.mTalent = Math.Max(rules.TalentPoints, 0);
        reliveData.mNeedKey = startingGold.Key;
        reliveData.mNeedJingDu = startingGold.JingDu;
        reliveData.mBaseGodEquipStone = HeroBaseReliveStone(isShop: false);
        reliveData.mGodEquipStone = BigNum.Parse(HeroReliveStone(isShop: false));
        reliveData.mIsCrossServerLeague = CrossServerLeagueDao.Instance.IsEnter;
        return reliveData;
    }

    /// <summary>The gold that a relive from this level would begin with.</summary>
    public BigNum ReliveGod() => ReliveRules.Gold;

    /// <summary>The relic stones of a relive from this level, or of the shop's goods that are worth one.</summary>
    public BigNum HeroReliveStone(bool isShop) => ReliveRules.Stones(isShop);

    /// <summary>The same before the player's bonuses.</summary>
    public BigNum HeroBaseReliveStone(bool isShop) => ReliveRules.BaseStones(isShop);

    /// <summary>Asks for the relive, unless one is under way.</summary>
    public void HeroRelive()
    {
        if (reliving) return;
        if (reliveData.mIsCrossServerLeague) CrossServerLeagueDao.Instance.Entered = true;

        // The server reckons with the level and the power that it has been told, and hands the MP back.
        run.Reports.Close();
        TempPropertyDao.Instance.SendPropertyToServer(againSend: true);
        UserDao.Instance.SaveProgress();

        // With the answer lost, the two sides would play different runs.
        Send(Constant.SocketKey.Command_HeroRecovery, reliveData, againSend: true);
        reliving = true;
    }

    /// <summary>Ends the animation of a relive: the maps are laid out for the new run.</summary>
    public void ReliveEnd()
    {
        reliving = false;
        Level = ReliveLevel;
        MapDao.Instance.SetReliveLevel(ReliveLevel);
    }

    void HeroReliveRec(HeroReliveRec reply)
    {
        if (reply is not { mValue: not HeroRec.Refused, mGoodsData: { } goods, mGMUserData: { } user, mBattleData: { } battle })
        {
            CallOffRelive();
            UiManager.Instance.ShowTips("转生失败");
            return;
        }

        if (user.mMoneyKey < 0) SelfStatistics.SendErrorToServer(MinusReliveGoldErrorCode, "重生金币后端返回负数");

        // An answer that is repeated after a reconnect names the time of the first one, and must not turn the clock back.
        user.mLoginTime = Math.Max(user.mLoginTime, GMTimeUtils.CurrentTimeMillis());

        reliving = true;
        Scope.Battle.End();
        MercenaryDao.Instance.Relive(reply.mMercenaryData);
        ArticleDao.Instance.InitData(goods);
        UserDao.Instance.InitData(user);
        ReliveInitData(battle);
        TalentDao.Instance.Relive(reply.mTalentData);
        ReliveStart();
    }

    void ReliveInitData(BattleData battleData)
    {
        // What lies on the field belongs to no run: it waits there for the next one.
        var drops = hasDrop;
        RstData();
        hasDrop = drops;
        TakeRecord(battleData);
        ReliveLevel = Level;
        StartFighting();
    }

    void ReliveStart()
    {
        // A report of the old run's gold may have reached the server behind the request.
        UserDao.Instance.SaveMoney();
        GetUnlockSkill();

        Fire(BattleEventType.ReliveBattle);
        PushTaskEvent(TaskEvent.Relives, 1);
        if (CrossServerLeagueDao.Instance.CountsRelive) PushTaskEvent(TaskEvent.LeagueRelives, 1);
        CrossServerLeagueDao.Instance.Entered = false;
        GMNotification.FireNow(this, EnemyEventArgs.Create(EnemyEventType.HideEnemy));
        GMNotification.Fire(this, DropEventArgs.Create(DropEventType.Hide));
    }

    void CallOffRelive()
    {
        reliving = false;
        CrossServerLeagueDao.Instance.Entered = false;
    }
}
