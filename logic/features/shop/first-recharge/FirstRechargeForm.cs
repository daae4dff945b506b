/*
 * Draws the offer that FirstRechargeDao holds and sends the player's claim through it. The
 * server's answers do not come here directly: the dao stores them and pushes FirstGiftData, on
 * which UpdateData redraws everything. A claim follows the same path, because its answer makes the
 * dao pull the offer anew.
 */
namespace Tavoro.Hotfix;

/// <summary>The gift for the first recharge above its steps. Until the payment its button leads to the mall.</summary>
public sealed class FirstRechargeForm(Node root) : UIBaseForm
{
    const int GiftsInSight = 5;

    readonly GoodsStrip gift = new(root.Find("ContentNode/RewardNode/Scroll View"), GiftsInSight) { IsCentred = true };
    readonly ScrollView stepView = root.Find<ScrollView>("ContentNode/TaskNode/Scroll View");
    readonly Node goButton = root.Find("ContentNode/Button_Go");
    readonly Button getButton = root.Find<Button>("ContentNode/Button_Get");
    readonly ItemGroup<ItemTaskEventInfo> steps =
        new(root.Find("ContentNode/TaskNode/Scroll View/Viewport/Content/TaskItem"), cell => new FirstRechargeItem(cell));

    /// <summary>
    /// Index of the step last scrolled to. OnOpen sets it to null before UpdateData, so that each
    /// opening scrolls again.
    /// </summary>
    int? shownFirst;

    static FirstRechargeDao Offer => FirstRechargeDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("ContentNode/Button_Close");
        goButton.OnClick("", OnButtonGo);
        getButton.Node.OnClick("", () => Offer.SendData(FirstRechargeDao.Claim));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (UIForm.IsUnasked) AwaitPause(Node);
        Events.On(Constant.Notification.FirstGiftData, UpdateData);
        Events.On<bool>(ActivityEventType.ChangeFirstRearchStatus, isOpen =>
        {
            if (!isOpen) CloseQuietly();
        });
        // The dao runs the same check every 5 seconds by itself; while the form is open, a step
        // that has been reached shows within about one.
        Timers.Every(Scope, 1, Offer.RefreshData);

        Offer.SendData(FirstRechargeDao.Pull);
        shownFirst = null;
        UpdateData();
    }

    static void OnButtonGo()
    {
        if (SystemDao.Instance.SystemIsOpen(EnumSystemId.Mall)) UiManager.Instance.ShowForm(UIFormId.MallForm, EnumSystemId.Mall);
    }

    void UpdateData()
    {
        // Before the first answer an empty offer stands in: unpaid and without steps, so the Go
        // button shows.
        var data = Offer.FirstRechargeData ?? new();
        goButton.Active = !data.mWhetherToPay;
        getButton.Node.Active = data.mWhetherToPay;
        getButton.SetDisable(!Offer.GetTaskReward());

        gift.Show(data.mRechargeReward);
        foreach (var cell in gift.Cells.Items.Cast<UIGoodsItem>()) FirstRechargeItem.Shine(cell, isLit: true);
        steps.Show(data.mTaskList);
        // An empty ladder is skipped, which keeps shownFirst as it is, so the first answer with
        // steps still scrolls.
        if (data.mTaskList is not []) ShowFirstUnclaimed(data.mTaskList.FindIndex(step => !step.mIsReward));
    }

    // With the step before it, so that the player sees where the ladder comes from. News that change nothing leave the ladder in place.
    void ShowFirstUnclaimed(int index)
    {
        if (index == shownFirst) return;

        shownFirst = index;
        var row = stepView.Content;
        // The layout is forced first because the next line reads the width of a cell.
        row.LayoutNow();
        // For index 3, cells 200 wide and a spacing of 10 this is (3 - 1) * 210 = 420.
        stepView.JumpTo(new((index - 1) * (row.Children[0].Width + row.Find<LineGroup>("").Spacing), 0));
    }
}
