using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using Request = Tavoro.Hotfix.HurtBoss;

namespace Tavoro.Hotfix;

/// <summary>The player's own field boss, that of another who is being helped, and the fight under way.</summary>
public sealed class FieldBossDao : SectionDao<FieldBossDao, FieldBossData>
{
    /// <summary>The one row of the table FieldBossInfo.</summary>
    public const int ConfigId = 1;

    /// <summary>The results of a fight.</summary>
    public const int Killed = 1, Failed = 2;

    /// <summary>The type of rewards that wait in a box for a tap.</summary>
    public const int BoxWaits = 1;

    const string DropKey = "FieldBossDropNum";

    int dropNum;

    public static GMFieldBossInfo Config => HotfixGameEntry.DataTable.Row<GMFieldBossInfo>(ConfigId);

    public FieldBossData mFieldBossData => Record;

    /// <summary>The boss that the player has last gone to help against.</summary>
    public FieldBossData mOtherFieldBossData { get; private set; } = new();

    /// <summary>The ranking of the fight under way.</summary>
    public List<AssistBattleItemData> CurAssistBattleItemData { get; private set; } = [];

    /// <summary>The player's damage in the fight under way, or in the last.</summary>
    public BigNum MainHurt { get; set; }

    /// <summary>Whether the hub was opened under a tutorial, which gives its requests another type.</summary>
    public bool IsGuide { get; set; } = true;

    /// <summary>The type of the last start.</summary>
    public int mFieldBossType { get; private set; } = Request.Normal;

    /// <summary>Whose boss is fought: 2 for that of another player.</summary>
    public int FieldBossType { get; set; } = 1;

    /// <summary>False while a start is unanswered.</summary>
    public bool CanInBattle => !IsUnanswered(Command_StartFieldBoss);

    /// <summary>The diamonds that the next fight against the player's own boss costs.</summary>
    public int FightCost => Record.mBattleCount * ParamDao.Instance.FieldBossFightCost;

    /// <summary>Seconds as minutes and seconds, such as 05:07.</summary>
    public static string RunAwayTime(int time) => new CountdownFormat(CountdownStyle.MinutesAndSeconds, Ended: null).Of(time);

    public override void InitData()
    {
        On<FieldBossData>(Command_PullFieldBoss, RecOwnBoss);
        On<BackAssistBattleItemData>(Command_StartFieldBoss, state => TakeState(state, EventId_StartFight));
        On<BackAssistBattleItemData>(Command_SynFieldBoss, state => TakeState(state, EventId_SynBossStatus));
        On<BackIntValue>(Command_KillFieldBoss, RecResult);
        On<FieldBossData>(Command_BackFieldBoss, RecOtherBoss);
        On(Command_BackFieldBossRewardData, RecRewards);
    }

    public override void InitData(FieldBossData? section)
    {
        base.InitData(section);
        MainHurt = BigNum.zero;
        dropNum = GameEntryBase.Setting.GetInt(DropKey);
        CurAssistBattleItemData = [];
        PullBossData();
    }

    public override void RstData()
    {
        base.RstData();
        mOtherFieldBossData = new();
        mFieldBossType = Request.Normal;
    }

    public void PullBossData() => Query(Command_PullFieldBoss);

    /// <summary>Spends a scroll.</summary>
    public void CallBoss(int type) => Send(Command_CallFieldBoss, new Request(mType: type));

    /// <summary>Begins a fight against the player's own boss, unless one is being begun.</summary>
    public void StartFight(long BossId, int type)
    {
        if (!CanInBattle) return;

        mFieldBossType = type;
        Send(Command_StartFieldBoss, new Request(BossId, mType: type));
    }

    /// <summary>Reports a tap, which has been shown and so must arrive, or with no damage asks how the fight stands.</summary>
    public void HurtBoss(long bossId, double Damage, int type)
    {
        var blow = new Request(bossId, Damage, type);
        if (Damage > 0) Send(Command_SynFieldBoss, blow);
        else Query(Command_SynFieldBoss, blow);
    }

    /// <summary>Leaves a fight.</summary>
    public void KillBoss(int type) => Send(Command_KillFieldBoss, new Request(mType: type));

    /// <summary>Goes to help against another player's boss, unless on the way to one. The answer opens the fight.</summary>
    public void GetOtherBossData(long BossId)
    {
        if (!IsUnanswered(Command_BackFieldBoss)) Send(Command_BackFieldBoss, new Request(BossId));
    }

    /// <summary>Asks for the rewards, which the server also sends unasked.</summary>
    public void BackReward()
    {
        GMDebug.Log("奖励推送");
        Query(Command_BackFieldBossRewardData);
    }

    /// <summary>Adds to this device's count of drops.</summary>
    public void AddDrop(int num) => GameEntryBase.Setting.SetInt(DropKey, dropNum += num);

    void RecOwnBoss(FieldBossData boss)
    {
        if (boss.mStatus == 0) GameEntryBase.Setting.RemoveSetting(DropKey);
        base.InitData(boss);
        Push(EventId_BackBossStatus, userData: boss);
    }

    void TakeState(BackAssistBattleItemData state, int eventId)
    {
        CurAssistBattleItemData = state.mAssistBattleItemDatas ?? [];
        if (state.mBossId == Record.mBossId)
        {
            Record.mAssistBattleItemDatas = CurAssistBattleItemData;
            Record.mHp = (int)state.mHp;
        }

        Push(eventId, userData: state);
    }

    void RecResult(BackIntValue result)
    {
        Push(EventId_KillBoss, userData: result);
        var hasPart = MainHurt > BigNum.zero || mFieldBossType == Request.Tutorial;
        if (result.mValue == Killed && hasPart) PushTaskEvent(TaskEvent.FieldBossesBeaten, 1);
    }

    void RecOtherBoss(FieldBossData boss)
    {
        // Whoever has begun a round since then can follow the call anew: an assist without a blow isn't counted twice.
        if (Foreground.IsRoundRunning) return;

        mOtherFieldBossData = boss;
        CurAssistBattleItemData = boss.mAssistBattleItemDatas ?? [];
        if (boss.mBossId != 0) UiManager.Instance.ShowForm(UIFormId.FieldBossBattleForm, data: FieldBossBattleForm.Assist);
        else UiManager.Instance.ShowTips("BOSS已被击败");

        var state = new BackAssistBattleItemData { mAssistBattleItemDatas = CurAssistBattleItemData, mHp = boss.mHp };
        Push(EventId_BackOtherFieldBossData, userData: state);
    }

    // At once, so that the fight cannot close between the look and the news.
    void RecRewards(ServerReply reply)
    {
        GMDebug.Log($"data：{reply.Data}");
        var rewards = reply.Read<NetArray<MallRspData>>();
        if (rewards.Count == 0) return;

        if (!UiManager.Instance.HasForm(UIFormId.FieldBossBattleForm)) MallDao.Instance.ShowRewards(rewards);
        PushNow(EventId_BackBossRewardData, userData: rewards);
    }
}
