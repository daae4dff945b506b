using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>What the tutorial needs of the battlefield: two targets that take one tap each, and a say over its fingers.</summary>
sealed class HomeGuideHooks : HomeDisplay
{
    /// <summary>The gear that the tutorial lets drop, and the source that the mall is told.</summary>
    const int GuideGoodsId = 1003;

    /// <summary>The more urgent first: a reward to take, a boss to challenge, an enemy to tap.</summary>
    static readonly string[] FingerPaths =
    [
        "TopNode/TopBattleNode/TaskNode/TaskFinger/eff_xinshou_shou",
        "TopNode/TopBattleNode/Button/Finger/eff_xinshou_shou",
        "ContentNode/BattleNode/EnemyImage/EnemyGuideFinger/eff_xinshou_shou01",
    ];

    readonly HomeTapField tapField;
    readonly Node enemyTarget;
    readonly Node dropTarget;
    readonly Node[] fingers;

    public HomeGuideHooks(Node home, HomeTapField tapField)
    {
        this.tapField = tapField;
        (enemyTarget, dropTarget) = (home.Find("ContentNode/BattleNode/EnemyImage"), home.Find("ContentNode/BattleNode/DrpoNode"));
        enemyTarget.Find<Button>("").Clicked += TapEnemy;
        dropTarget.OnClick("", TakeDrop);

        fingers = [.. FingerPaths.Select(home.Find)];
        foreach (var finger in fingers) finger.GetOrAdd<Animator>().Play("hint_point");
    }

    public override void OnOpen(Subscriptions events)
    {
        ShowFingers(!GuideDao.Instance.HaveFinger);
        events.On(GuideEventType.ClickEnemy, () => enemyTarget.TakesPointer = true);
        events.On(GuideEventType.DropEquip, () => ShowDrop(true));
        events.On<bool>(GuideEventType.GuideFinger, ShowFingers);
        events.On<bool>(EventId_Guide, UnforceGuideShow, ShowFingers);

        // The gift of a guide that was skipped can still be picked up.
        events.On(EventId_Guide, GuideEnd, () => dropTarget.TakesPointer = dropTarget.Find("eff_Dropped_glow").Active);
    }

    // However many are due, only the first is seen.
    public override void OnUpdate(float elapseSeconds)
    {
        var isPointing = false;
        foreach (var finger in fingers)
        {
            finger.Alpha = isPointing ? 0 : 1;
            isPointing |= finger.ActiveInTree;
        }
    }

    public override void OnClose()
    {
        enemyTarget.TakesPointer = false;
        ShowDrop(false);
    }

    void TapEnemy()
    {
        enemyTarget.TakesPointer = false;
        tapField.OnClickUp(Input.Position);
    }

    void TakeDrop()
    {
        ShowDrop(false);
        MallDao.Instance.RewardMallGoods(GuideGoodsId, GoodsSource.Drop, num: 1);
    }

    void ShowDrop(bool isShown)
    {
        dropTarget.TakesPointer = isShown;
        dropTarget.Find<Image>("").Color = isShown ? Color.White : Color.Clear;
        dropTarget.SetActive("eff_Dropped_glow", isShown);
    }

    void ShowFingers(bool isShown)
    {
        foreach (var finger in fingers) finger.Active = isShown;
    }
}
