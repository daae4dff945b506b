/*
 * Draws one daily or weekly task and routes its taps. Update picks the button from the task's id
 * and state; claims go to ActiveTaskDao, while the go and advert buttons share OnGoBtn. The row
 * keeps no progress of its own and reads everything from Data.
 */
namespace Tavoro.Hotfix;

/// <summary>A daily or weekly task, with the one button that helps it on: watch, go or claim.</summary>
sealed class ActiveTaskContent : ItemRender<ItemTaskEventInfo>
{
    const int AdvertPlace = 1006;

    readonly UIGoodsItem mUIGoodsItem;
    readonly TaskBar bar;
    readonly Button getButton, goButton, adButton;

    public ActiveTaskContent(Node node) : base(node)
    {
        mUIGoodsItem = new(node.Find("Content/UIGoodsItem"), UIGoodsItem.GlowByQuality);
        bar = new(node, "Content/Slider", "Content/SliderText");
        getButton = node.OnClick("Content/GetBtn", () => ActiveTaskDao.Instance.ActiveTaskSend(ActiveTaskDao.ClaimTask, Data.mId));
        goButton = node.OnClick("Content/GoBtn", OnGoBtn);
        adButton = node.OnClick("Content/AdBtn", OnGoBtn);
    }

    /// <summary>
    /// Covers id 1 and anything below it, while OnGoBtn plays an advert for id 1 alone.
    /// </summary>
    bool IsAdvert => Data.mId <= ActiveTaskDao.AdvertTask;

    public override void Update()
    {
        if (Tool.GetRewards(Data.mAward) is [var reward, ..]) mUIGoodsItem.SetData(new(reward));
        else mUIGoodsItem.Hide();
        Node.SetText("Content/Title/Text", Data.Progress.mContent ?? "");
        bar.Show(Data.Progress);

        // The three buttons exclude one another: an advert task has just its advert button until
        // it is rewarded, and other tasks have claim or go according to their state.
        Node.SetActive("Content/Tip", Data.mIsReward);
        adButton.Node.Active = IsAdvert && !Data.mIsReward;
        getButton.Node.Active = !IsAdvert && Data.State == ClaimState.Claimable;
        goButton.Node.Active = !IsAdvert && Data.State == ClaimState.Waiting;
        goButton.SetDisable(!UiManager.Instance.AllowOnGotoForm((UIFormId)Data.mCorrespondingView));
    }

    void OnGoBtn()
    {
        // Phone binding is tested first, so it takes precedence whatever the task's id.
        if (Data.WaitsFor(TaskEvent.PhoneBound)) BindPhone();
        else if (Data.mId == ActiveTaskDao.AdvertTask) AdDao.Instance.ShowAd(AdvertPlace, ActiveTaskDao.Instance.CountAdvert);
        else if (!IsAdvert) Data.GoThere(insteadOf: UIFormId.ActiveTaskForm);
    }

    void BindPhone()
    {
        if (GameEntryBase.GmConfig.IsDebugCheat)
        {
            // In debug mode an amount of 1 is reported as if the phone had been bound, and no view
            // is opened.
            TaskNotification.Push(this, TaskEvent.PhoneBound, new(1));
            return;
        }

        GameEntryBase.Platform.SentPlumetaEvent("ShowBindPhone", "");
        // ActiveTaskForm listens for this event and closes itself.
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.OpenCorrespondingView));
    }
}
