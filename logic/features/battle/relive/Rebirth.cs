using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The way from one run to the next: the player asks, the server hands out new records, and the battle restarts on them.</summary>
/// <param name="restart">Begins a run on a record, and calls <see cref="Fight"/> as soon as it stands.</param>
sealed class Rebirth(Action<BattleData> restart)
{
    const int MinusReliveGoldErrorCode = 10103;

    enum Step { Fighting, Asked, Restarting }

    Step step;

    /// <summary>Whether a run is being fought. Between two runs, hits and saves are dropped: they belong to neither.</summary>
    public bool IsFighting => step == Step.Fighting;

    /// <summary>The preview of a relive, which is also what <see cref="Ask"/> sends.</summary>
    public HeroReliveData Preview { get; } = new();

    /// <summary>The level at which the last relive has restarted.</summary>
    public int RestartLevel { get; private set; }

    static CrossServerLeagueDao League => CrossServerLeagueDao.Instance;

    /// <summary>Works out the preview.</summary>
    public HeroReliveData Foresee(ReliveRules rules)
    {
        if (rules.TalentPoints < 0) GMDebug.LogError("转生数据计算错误，请联系技术查看解决");

        Preview.mMapLevel = rules.RestartLevel;
        Preview.mTalent = Math.Max(rules.TalentPoints, 0);
        Preview.mNeedKey = rules.Gold.Key;
        Preview.mNeedJingDu = rules.Gold.JingDu;
        Preview.mBaseGodEquipStone = rules.BaseStones(isShop: false);
        Preview.mGodEquipStone = BigNum.Parse(rules.Stones(isShop: false));
        Preview.mIsCrossServerLeague = League.IsEnter;
        return Preview;
    }

    /// <summary>Asks for the relive, unless one is under way.</summary>
    public void Ask(LevelReports reports)
    {
        if (!IsFighting) return;
        if (Preview.mIsCrossServerLeague) League.Entered = true;

        // The server reckons with the level and the power that it has been told, and hands the MP back.
        reports.Close();
        TempPropertyDao.Instance.SendPropertyToServer(againSend: true);
        UserDao.Instance.SaveProgress();

        // With the answer lost, the two sides would play different runs.
        HotfixCommandHandler.Instance.AddCommand(Command_HeroRecovery, Preview, againSend: true);
        step = Step.Asked;
    }

    /// <summary>Takes the answer: ends the old run and begins the next on the records that the server hands out.</summary>
    public void Begin(HeroReliveRec reply)
    {
        if (reply is not { mValue: not NetValue.Refused, mGoodsData: { } goods, mGMUserData: { } user, mBattleData: { } battle })
        {
            CallOff();
            UiManager.Instance.ShowTips("转生失败");
            return;
        }

        if (user.mMoneyKey < 0) SelfStatistics.SendErrorToServer(MinusReliveGoldErrorCode, "重生金币后端返回负数");

        // An answer that is repeated after a reconnect names the time of the first one, and must not turn the clock back.
        user.mLoginTime = Math.Max(user.mLoginTime, GMTimeUtils.CurrentTimeMillis());

        step = Step.Restarting;
        Scope.Battle.End();
        ReliveInitData(reply, goods, user, battle);

        // What the old run was credited with meanwhile has not been reported, and would be delivered again.
        UserDao.Instance.SaveMoney();
        Announce();
    }

    /// <summary>The new run stands: from here on everything counts.</summary>
    public void Fight()
    {
        if (step == Step.Restarting) step = Step.Fighting;
    }

    /// <summary>Lays the maps out for the new run, when the animation of the relive is over.</summary>
    public void End(BattleData battle)
    {
        // Whatever has struck on meanwhile has won nothing.
        battle.mMapLevel = RestartLevel;
        MapDao.Instance.SetReliveLevel(RestartLevel);
    }

    /// <summary>Goes on with the run, as there will be no other.</summary>
    public void CallOff()
    {
        step = Step.Fighting;
        League.Entered = false;
        UserDao.Instance.SaveMoney();
    }

    /// <summary>Hands out the records of the new run. The battle needs those of mercenaries, goods and hero.</summary>
    void ReliveInitData(HeroReliveRec reply, ArticleData goods, GMUserData user, BattleData battle)
    {
        MercenaryDao.Instance.Relive(reply.mMercenaryData);
        ArticleDao.Instance.InitData(goods);
        UserDao.Instance.InitData(user);
        RestartLevel = battle.mMapLevel;
        restart(battle);
        TalentDao.Instance.Relive(reply.mTalentData);
    }

    void Announce()
    {
        BattleDao.Instance.GetUnlockSkill();
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.ReliveBattle));
        TaskNotification.Push(this, TaskEvent.Relives, new(1));
        if (League.CountsRelive) TaskNotification.Push(this, TaskEvent.LeagueRelives, new(1));
        League.Entered = false;
        GMNotification.FireNow(this, EnemyEventArgs.Create(EnemyEventType.HideEnemy));
        GMNotification.Fire(this, DropEventArgs.Create(DropEventType.Hide));
    }
}
