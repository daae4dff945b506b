/*
 * Drives the screen of the player's own field boss from the record in FieldBossDao, which is read
 * anew at each paint. OnOpen paints what is already known, and the server's answer to its request
 * comes back as EventId_BackBossStatus and repaints through ChangeCallBtn. OnUpdate repaints as
 * the countdown moves. A fight starts in two steps: ShowFieldBossBattleForm sends the request, and
 * EnterFight opens the battle form once the answer arrives.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The field boss's hub: summon it, call for help, and fight it before it runs away.</summary>
public sealed class FieldBossForm : UIBaseForm
{
    const int ModelId = 70001, HelpId = 5;
    const int PlainCall = 1, TutorialCall = 2;
    const int Hundred = 100;

    static readonly Vector2 DotOffset = new(-15, -15);

    readonly Organism boss;
    readonly ItemGroup<UIGoodsData> rewards;
    readonly Node callPanel, fightPanel;
    readonly HelpCall unionCall, worldCall;
    readonly Text runAwayText;
    bool isUp;
    /// <summary>
    /// The countdown as ChangeCallBtn last painted it. OnUpdate compares against it, so the texts
    /// are rebuilt once a second and not in each frame.
    /// </summary>
    int shownSeconds;

    public FieldBossForm(Node root)
    {
        boss = new(root.Find("ContentNode/Bg/Bg/Organism"));
        rewards = UIGoodsItem.Group(root.Find("ContentNode/Bg/RewardNode/RewardImg/UIGoodsItem"));
        (callPanel, fightPanel) = (root.Find("CallBossShow"), root.Find("BattleAnginShow"));
        (unionCall, worldCall) = (new("Union", callPanel, fightPanel), new("World", callPanel, fightPanel));
        runAwayText = root.Find<Text>("ContentNode/Bg/BattleTime/Text");
    }

    static FieldBossDao Bosses => FieldBossDao.Instance;

    static int RequestType => Bosses.IsGuide ? HurtBoss.Tutorial : HurtBoss.Normal;

    static int CallType => Bosses.IsGuide ? TutorialCall : PlainCall;

    /// <summary>The seconds until the player's boss runs away; below 0 without one.</summary>
    static int SecondsLeft => Bosses.Record is { mStatus: >= FieldBossData.Standing, mCallTime: [_, ..] called }
        ? ParamDao.Instance.FieldBossRunAwaySeconds
            - Math.Max(0, (int)(GMTimeUtils.CurrentNetTime - GMTimeUtils.GetConvertIntDateTime(called)).TotalSeconds)
        : -1;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        _ = new Help(Node.Find("HelpBtn"), HelpId);
        Node.OnClick("ContentNode/Bg/Box", () => UiManager.Instance.ShowRewardGoodsForm(Tool.GetRewards(FieldBossDao.Config.Preview)));
        _ = new RedDotUtil(Node.OnClick("CallNode/Button", ShowCallSucceedTip).Node, (int)EnumSystemId.FieldBoss, DotOffset);
        _ = new RedDotUtil(Node.OnClick("BattleNode/BattleButton", ShowAnginSucceedTip).Node, (int)EnumSystemId.FieldBoss, DotOffset);
        foreach (var panel in new[] { callPanel, fightPanel })
        {
            panel.OnClick("FightBtn", ShowFieldBossBattleForm);
            panel.OnClick("CommonBg1/Bg/Close", () => panel.Active = false);
        }

        callPanel.Find<Button>("CommonBg1/Bg/Close").Clicked += RedDotDao.Instance.GetRedDotPointData;
        unionCall.OnClick(HelpUnion);
        worldCall.OnClick(HelpWorld);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        callPanel.Active = false;
        fightPanel.Active = false;
        // Must be set before the first paint: ChangeCallBtn plays the entrance when isUp turns
        // from false to true, so a boss that was already up on opening doesn't leap in again.
        isUp = SecondsLeft >= 0;
        boss.SetData(ModelId, isFront: true);
        var goods = UiManager.Instance.SortReward(FieldBossDao.Config.FieldBossReward, isNormal: false);
        goods.ForEach(item => item.ShowNum = item.Num != 0);
        rewards.Show(goods);
        unionCall.Load();
        worldCall.Load();

        Events.On<BackAssistBattleItemData>(EventId_StartFight, EnterFight);
        Events.On(EventId_BackBossStatus, ChangeCallBtn);
        Events.On(EventId_Article, Bosses.PullBossData);
        Bosses.PullBossData();
        ChangeCallBtn();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        unionCall.Update();
        worldCall.Update();
        // The paint that finds the time below 0 also clears isUp, which ends these repaints until
        // a new boss is reported.
        if (isUp && SecondsLeft != shownSeconds) ChangeCallBtn();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        // Later requests go out as Normal and later calls as PlainCall, unless the flag is raised
        // again.
        Bosses.IsGuide = false;
    }

    void ShowFieldBossBattleForm()
    {
        // The cost is mBattleCount times the set price: the first fight is free, and after two
        // begun fights the third costs twice the price.
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, Bosses.FightCost)) return;

        Bosses.StartFight(Bosses.Record.mBossId, RequestType);
        StayUntilAnswered(Constant.SocketKey.Command_StartFieldBoss);
    }

    void Offer(Node panel)
    {
        // Here the panel is skipped, and with it the buttons that call for help: the fight is
        // requested at once.
        if (Tool.IsReviewAreaId) ShowFieldBossBattleForm();
        else panel.Active = true;
    }

    void ChangeCallBtn()
    {
        var (record, wasUp) = (Bosses.Record, isUp);
        shownSeconds = SecondsLeft;
        // At 0 the boss still counts as up. With a limit of 600 seconds, a summon 90 seconds ago
        // leaves 510, and one 601 seconds ago gives -1, the same as no boss.
        isUp = shownSeconds >= 0;
        if (isUp && !wasUp) boss.Animation?.Play("enter_boss", fadeInSeconds: 0);
        // Closes the panels only on the change from up to gone. ShowCallSucceedTip opens callPanel
        // before the summon is answered, so closing whenever no boss is up would let a repaint in
        // between shut it.
        if (wasUp && !isUp) callPanel.Active = fightPanel.Active = false;

        boss.Node.Grey = !isUp;
        Node.SetActive("CallNode", !isUp);
        Node.Find("BattleNode").Active = Node.Find("BossHp").Active = runAwayText.Node.Parent!.Active = isUp;
        Node.SetText("CallNode/Button/CallNum", $"拥有召唤卷:<color=#00FF03>{record.mOnCallNum}</color>");
        fightPanel.SetText("CostBg/Text", $"{Bosses.FightCost}");
        if (!isUp) return;

        runAwayText.Value = $"BOSS在<color=#00FF03>{FieldBossDao.RunAwayTime(shownSeconds)}</color>后逃跑";
        // The lower bound of 1 avoids a division by zero while the record has no maximum.
        Node.Find<Image>("BossHp/Fill").Fill = (float)record.mHp / Math.Max(1, record.mMaxHp);
        Node.SetText("BossHp/Fill/Name", "野外boss");
        // Widened to long before multiplying, since health above 21,474,836 times 100 would
        // overflow an int. The division rounds down: 1,999 of 200,000 shows 0%.
        Node.SetText("BossHp/Percentage", $"{(long)record.mHp * Hundred / Math.Max(1, record.mMaxHp)}%");
    }

    void ShowCallSucceedTip()
    {
        if (Bosses.Record.mOnCallNum < 1)
        {
            UiManager.Instance.ShowForm(UIFormId.RequireItemForm, ArticleType.FieldBossCallNum);
            return;
        }

        Bosses.CallBoss(RequestType);
        Offer(callPanel);
    }

    void ShowAnginSucceedTip() => Offer(fightPanel);

    void HelpUnion()
    {
        const string NoGuild = "没有加入公会";
        if (UnionDao.Instance.IsInUnion)
        {
            // The rest begins only when a call goes out, so a player without a guild can press
            // again at once.
            unionCall.Rest();
            ChatDao.Instance.UnionFieldBoss(CallType);
        }
        else if (Bosses.IsGuide) UiManager.Instance.ShowTips(NoGuild);
        else UiManager.Instance.ShowTipsForm(null, NoGuild);
    }

    void HelpWorld()
    {
        worldCall.Rest();
        ChatDao.Instance.AssistFieldBoss(CallType);
    }

    void EnterFight(BackAssistBattleItemData state)
    {
        // An answer with a missing or empty ranking opens no fight, and the hub stays.
        if (state.mAssistBattleItemDatas is not [_, ..]) return;

        UiManager.Instance.ShowForm(UIFormId.FieldBossBattleForm, data: FieldBossBattleForm.Own);
        CloseBehind(UIFormId.FieldBossBattleForm);
    }
}
