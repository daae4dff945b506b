/*
 * Runs one timed round against a field boss, the player's own or one being assisted. OnOpen resets
 * the round, subscribes to the server's messages and joins the fight; each accepted tap then sends
 * damage, and the replies redraw health and ranking. The round is decided in Fell,
 * RefreshRewardData or ShowSummary, and IsFinsh lets only the first verdict count. A fallen boss
 * leads to the reward box, to rewards shown at once, or, if no reward message comes, to the damage
 * summary. Leaving closes the form and shows any rewards not yet seen, while OnClose tells the
 * server.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A round against a field boss. Each tap goes to the server, which answers with the health and the ranking.</summary>
public sealed class FieldBossBattleForm : UIBaseForm
{
    /// <summary>What the form is told: whose boss is fought.</summary>
    public const int Own = 0, Assist = 1;

    const int ModelId = 70002, BoxEffect = 51, HitSound = 12199, BoxSound = 10013;
    const float LingerSeconds = 3;

    /// <summary>The box waits until the boss has been seen to fall, and until the finger has stopped.</summary>
    const float BoxDelay = 0.7f;

    readonly Node content, summary, box;
    readonly BossArena arena;
    readonly BossHp hp;
    readonly FieldBossCoins coins;
    readonly ItemList<AssistBattleItemData> ranking;
    readonly ItemGroup<UIGoodsData> loot;
    FieldBossData BossData = new();
    NetArray<MallRspData>? RewardData;
    /// <summary>
    /// IsFinsh means the round is decided, isTimed that the clock still runs. They differ after a
    /// kill: the clock goes on for up to a second to bring up the summary.
    /// </summary>
    bool isTutorial, IsFinsh, isTimed;
    int ClickNum;
    float AttackTimer, secondsLeft;

    public FieldBossBattleForm(Node root)
    {
        content = root.Find("ContentNode");
        (summary, box) = (content.Find("RewardBg"), content.Find("BoxPos"));
        arena = new(content, content.Find("BossOrganism"), content.Find("Countdown")) { HasGold = true };
        (hp, coins) = (new(content.Find("BossHpBg/BossHp")), new(content.Find("CoinNum")));
        ranking = new(content.Find("RankingNode/Scroll View"), row => new FieldManItem(row));
        loot = UIGoodsItem.Group(summary.Find("Loot/UIGoodsItem"));
    }

    /// <summary>
    /// False as soon as the round is decided, even while the summary or the box is still on screen.
    /// </summary>
    public override bool IsRoundRunning => !IsFinsh;

    static FieldBossDao Bosses => FieldBossDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        arena.Tapped += ClickAttack;
        content.Find<Button>("ExitButton").Clicked += Leave;
        summary.Find<Button>("RewardClickClose").Clicked += Leave;
        box.Find<Button>("Image").Clicked += OpenBox;
        FxDao.Instance.Play(box.Find("Image/Effect"), BoxEffect, order: 0, autoRecycle: false);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var isOwn = Link.DataOf<int>(userData) == Own;
        BossData = isOwn ? Bosses.mFieldBossData : Bosses.mOtherFieldBossData;
        // Only the player's own boss can be the tutorial's; an assisted one never is, whatever
        // mFieldBossType says.
        isTutorial = isOwn && Bosses.mFieldBossType == HurtBoss.Tutorial;
        RewardData = null;
        IsFinsh = false;
        isTimed = true;
        ClickNum = 0;
        AttackTimer = 0;
        Bosses.MainHurt = BigNum.zero;
        summary.Active = false;
        box.Active = false;
        secondsLeft = ParamDao.Instance.FieldBossFightSeconds;

        Events.On<BackAssistBattleItemData>(EventId_SynBossStatus, InitRankItem);
        Events.On<BackIntValue>(EventId_KillBoss, RefreshRewardData);
        Events.On<NetArray<MallRspData>>(EventId_BackBossRewardData, ShowReward);
        // Zero damage joins the fight. It must follow the subscriptions above, so that the answer
        // finds its handlers.
        Bosses.HurtBoss(BossData.mBossId, 0, HurtBoss.Normal);

        hp.SetData(BossArena.NameOf(FieldBossDao.Config.ModelId, "BOSS"), BossData.mHp, BossData.mMaxHp, autoPlay: false, isHundred: true);
        arena.Enter(ModelId);
        coins.Begin(Events, Scope);
        ShowRanking(Bosses.CurAssistBattleItemData);
        ShowTime();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        AttackTimer = FightClock.AfterStep(AttackTimer);
        if (!isTimed) return;

        secondsLeft = FightClock.AfterStep(secondsLeft);
        ShowTime();
        if (secondsLeft <= 0) ShowSummary();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (isShutdown) return;

        var forms = UiManager.Instance;
        if (forms.HasForm(UIFormId.UnionInfoForm))
        {
            forms.CloseFormIfOpen(UIFormId.MainCityForm);
            forms.CloseForm(UIFormId.UnionInfoForm);
        }

        coins.End();
        SceneMusic.Resume(isShutdown);
        // The tutorial's kill is reported before the leaving, which is sent for every kind of
        // boss.
        if (isTutorial) Bosses.KillBoss(HurtBoss.TutorialKill);
        Bosses.KillBoss(HurtBoss.Leaving);
    }

    void ClickAttack()
    {
        if (IsFinsh || AttackTimer > 0) return;

        // A tap does as much damage as the highest level reached: with a record of 120, each tap
        // takes 120.
        var (rules, damage) = (ParamDao.Instance, BattleDao.Instance.mBattleData.mMaxMapLevel);
        // The count is raised before the test, so only the first tap of a round gets the first
        // interval. Taps are ignored until it has run out.
        AttackTimer = ++ClickNum == 1 ? rules.FieldBossFirstTapSeconds : rules.FieldBossTapSeconds;
        Bosses.HurtBoss(BossData.mBossId, damage, isTutorial ? HurtBoss.Tutorial : HurtBoss.Normal);
        // This total is reckoned here, tap by tap, and not taken from the server; the summary
        // shows it.
        Bosses.MainHurt += damage;
        coins.Drop();
        arena.Strike(isHeavy: false, $"{damage}", Layers.BossNumbers);
        arena.MarkTap(BattleEffects.Tap);
        SoundExtension.PlaySound(HitSound);
    }

    void InitRankItem(BackAssistBattleItemData state)
    {
        // A status without fighters, or one about another boss, changes nothing.
        if (state.mAssistBattleItemDatas is not { } fighters || state.mBossId != BossData.mBossId) return;

        hp.UpdateHp(state.mHp, IsHundred: true);
        ShowRanking(fighters);

        // The news of the kill may have died with a link.
        if (state.mHp <= 0) Fell();
        else if (ClickNum > 0 && !IsFinsh) arena.Provoke((double)state.mHp / BossData.mMaxHp);
    }

    void ShowRanking(List<AssistBattleItemData> fighters)
    {
        ranking.Show(fighters);
        // The own row is found by role name. A player not yet in the ranking sees "-" and 0.
        var own = fighters.Find(fighter => fighter.mPlayerName == UserDao.Instance.UserData.mRoleName);
        content.SetText("RankingNode/MyRank/Rank", own is null ? "-" : $"{own.mRanking}");
        content.SetText("RankingNode/MyRank/Hurt", $"{own?.mTotalDamage ?? 0}");
    }

    void ShowTime()
    {
        content.SetText("Countdown/Text", $"{FightClock.WholeSeconds(secondsLeft)}s");
        if (!IsFinsh) arena.Clock.Show(secondsLeft);
    }

    void RefreshRewardData(BackIntValue result)
    {
        if (result.mValue == FieldBossDao.Killed) Fell();
        // A kill ends here too, since Fell has just set IsFinsh. A failure counts only while the
        // round is undecided.
        if (result.mValue != FieldBossDao.Failed || IsFinsh) return;

        // Set before ShowSummary, which would otherwise also play the arena's defeat.
        IsFinsh = true;
        UiManager.Instance.ShowForm(UIFormId.BattleFailForm);
        ShowSummary();
    }

    void Fell()
    {
        if (IsFinsh) return;

        IsFinsh = true;
        // Leaves at most a second before OnUpdate opens the summary: 40 seconds become 1, but 0.4
        // stay 0.4.
        secondsLeft = Math.Min(secondsLeft, 1);
        hp.UpdateHp(0, IsHundred: true);
        SoundExtension.PlaySound(HitSound);
        arena.Win();
    }

    void ShowSummary()
    {
        // Still undecided here means that the time ran out, which is a defeat.
        if (!IsFinsh) arena.Lose();
        IsFinsh = true;
        isTimed = false;
        summary.Active = true;
        LiftAboveGold(summary);
        summary.Alpha = 0;
        summary.FadeTo(1, 0.25f);
        summary.SetText("HurtNum/Text", $"本次伤害：{Bosses.MainHurt.Show(isCurrency: false)}");
        loot.Show([new(0, FieldBossCoins.Goods, coins.Dropped.Show(isCurrency: true))]);
        Timers.After(Scope, LingerSeconds, Leave);
    }

    /// <summary>The last gold still flies above all windows.</summary>
    void LiftAboveGold(Node result)
    {
        result.SortingOrder = Layers.FieldBossResult;
        Timers.After(Scope, CoinHandful.FlightSeconds, () => result.SortingOrder = null);
    }

    void ShowReward(NetArray<MallRspData> rewards)
    {
        RewardData = rewards;
        // Stops the clock that Fell cuts to a second. Otherwise the summary would open at 1
        // second, just after the box appears at 0.7.
        isTimed = false;
        Fell();
        Timers.After(Scope, BoxDelay, rewards.mType == FieldBossDao.BoxWaits ? DropBox : ShowAtOnce);
    }

    void DropBox()
    {
        // No timer to close the form starts here: the box waits for a tap, which leaves through
        // OpenBox.
        box.Active = true;
        LiftAboveGold(box);
        Tween.Start(box.Scope, 0.35f, size => box.Swell = size).Eased(Ease.OutBack);
        box.Find("Image/Chest").GetOrAdd<Animator>().Play("beckon");
    }

    void ShowAtOnce()
    {
        summary.SortingOrder = null;
        ShowUnseen();
        Timers.After(Scope, LingerSeconds, CloseQuietly);
    }

    void OpenBox()
    {
        SoundExtension.PlaySound(BoxSound);
        Leave();
    }

    void Leave()
    {
        // The form closes first, then the rewards open. Every way out through here shows them,
        // even the exit button before the box has dropped.
        Close();
        ShowUnseen();
    }

    // The rewards are in the inventory already, whether or not their box is opened.
    void ShowUnseen()
    {
        if (RewardData != null) MallDao.Instance.ShowRewards(RewardData);
        // Cleared so that the same rewards are not shown twice, as when ShowAtOnce has run and the
        // player then leaves by a button.
        RewardData = null;
    }
}
