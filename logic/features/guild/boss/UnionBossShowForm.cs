/*
 * Shows either the ordinary or the special boss, with BossId as the switch that decides title,
 * rewards, count and buttons. ChangeBoss sets it and redraws everything; ChangeBtnShow redraws
 * only what also depends on the guild's record. ShowUnionBoss sends a challenge, and the fight
 * opens when UnionBossForm.Enter hears the answer.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The guild's boss before a fight: its rewards, the challenges left, and how the special boss stands.</summary>
public sealed class UnionBossShowForm(Node root) : UIBaseForm
{
    const int HelpId = 6;

    readonly Organism boss = new(root.Find("Bg/BossShow"));
    readonly GoodsStrip rewards = new(root.Find("Bg/RewardBg/Scroll View"), room: 5) { IsCentred = true };
    readonly Countdown BossTimer = new(root.Find<Text>("Bg/SpecialBoss/BossComingTimer"));

    /// <summary>The boss on show.</summary>
    int BossId;

    static UnionData Guild => UnionDao.Instance.mUnionData;

    bool IsSpecial => BossId != UnionRules.OrdinaryBoss;

    /// <summary>
    /// The two kinds of boss have separate counts, so running out of one leaves the other open.
    /// </summary>
    int ChallengesLeft => IsSpecial ? Guild.mSpecialBossNum : Guild.mBossNum;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        Node.OnClick("Bg/ChallengeBtn", ShowUnionBoss);
        Node.OnClick("SpecialBossBtn", () => ChangeBoss(Guild.mSpecialBossId));
        Node.OnClick("OrdinaryBossBtn", () => ChangeBoss(UnionRules.OrdinaryBoss));
        _ = new Help(Node.Find("Bg/Help"), HelpId);
        BossTimer.Expired = () => UnionDao.Instance.AskAfterTurn(Scope);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        UnionTaskDao.Instance.SendUnionTask(UnionTaskData.VisitBoss);
        UnionDao.Instance.UnionAllData();
        ChangeBoss(UnionRules.OrdinaryBoss);
        Events.On(EventId_UnionData, RefreshSpecialBoss);
        Events.On<BackIntValue>(EventId_UnionChallenge, UnionBossForm.Enter);
    }

    void ChangeBoss(int bossId)
    {
        // Set first, because IsSpecial and ChallengesLeft, which the rest of the redraw reads,
        // follow from it.
        BossId = bossId;
        boss.SetData(UnionBossForm.ModelOf(bossId), isFront: true);
        Node.SetText("Bg/RewardBg/Text", IsSpecial ? "特殊BOSS奖励" : "BOSS奖励");
        var listed = Tool.GetRewards(HotfixGameEntry.DataTable.BossRewards(bossId).PropId);
        // A reward with an amount of 0 is listed without a number.
        rewards.Show(listed.Select(reward => new UIGoodsData(reward) { ShowNum = reward.nums > 0 }));
        ChangeBtnShow();
    }

    // At midnight the special boss leaves, or is another.
    void RefreshSpecialBoss()
    {
        // If boss 3 is on show and the record now names 4 or 0, the form falls back to the
        // ordinary boss; otherwise only the buttons and the countdown need a redraw.
        if (IsSpecial && BossId != Guild.mSpecialBossId) ChangeBoss(UnionRules.OrdinaryBoss);
        else ChangeBtnShow();
    }

    void ChangeBtnShow()
    {
        // An id of 0 means that no special boss is here.
        var (isHere, needed) = (Guild.mSpecialBossId != 0, HotfixGameEntry.DataTable.ActivityForSpecialBoss(Guild.mUnionAltarLevel));
        Node.SetText("Bg/ChallengeBtn/Num", $"(剩余次数{ChallengesLeft})");
        Node.SetActive("SpecialBossBtn", isHere && !IsSpecial);
        Node.SetActive("OrdinaryBossBtn", IsSpecial);

        // The countdown serves two cases: until the special boss leaves, or until it comes once
        // the guild is active enough. In neither case the activity text takes its place, so just
        // one of the two is visible.
        BossTimer.Node.Active = isHere || Guild.mActivityMain > needed;
        BossTimer.Format = CountdownFormat.Clock with { Frame = isHere ? "特殊BOSS逃跑时间：{0}" : "特殊BOSS来临{0}" };
        BossTimer.Until(UnionDao.NextTurn(TimeSpan.MillisecondsPerDay));
        Node.SetActive("Bg/SpecialBoss/ActivityNum", !BossTimer.Node.Active);
        Node.SetText("Bg/SpecialBoss/ActivityNum", $"公会活跃度不足{Guild.mActivityMain}/{needed}");
    }

    void ShowUnionBoss()
    {
        if (ChallengesLeft < 1) UiManager.Instance.ShowTips("挑战次数不足");
        else
        {
            UnionDao.Instance.ChallengeBoss(BossId);
            StayUntilAnswered(Constant.SocketKey.Command_UninoChallengeBoss);
        }
    }
}
