namespace Tavoro.Hotfix;

/// <summary>A task of the carnival, with stars for how hard it is.</summary>
sealed class SevenDayTaskItemForm : ItemRender<ItemTaskEventInfo>
{
    readonly TaskItem mTaskItem;
    readonly TaskBar bar;
    readonly Button mGetBtn, mGoBtn;
    readonly Node[] mCircles;

    public SevenDayTaskItemForm(Node node) : base(node)
    {
        mTaskItem = new(node.Find("TaskItem"));
        bar = new(node, "TaskBg/Slider", "TaskBg/TaskProgressText");
        (mGetBtn, mGoBtn) = (node.OnClick("BtnNode/Btn_Get", GetAward), node.OnClick("BtnNode/Btn_Go", OnGo));
        mCircles = [.. node.Find("Stars").Children.SkipLast(1)];
    }

    /// <summary>Whether a task was closed before it was done. One that was done in time can still be claimed.</summary>
    public static bool IsMissed(ItemTaskEventInfo task) =>
        task is { mTaskStatus: SevenDayTargetData.ClosedTask, State: ClaimState.Waiting };

    public override void Update()
    {
        Node.SetText("TaskConditionText", Data.Progress.mContent ?? "");
        mTaskItem.SetData(Tool.GetRewards(Data.mAward));
        if (Data.State != ClaimState.Waiting) Data.Progress.Fill();
        bar.Show(Data.Progress);
        ShowStars();

        Node.SetActive("BtnNode/RewardedText", Data.mIsReward);
        Node.SetActive("BtnNode/Finish", IsMissed(Data));
        mGetBtn.Node.Active = Data.State == ClaimState.Claimable;
        mGoBtn.Node.Active = Data.State == ClaimState.Waiting && !IsMissed(Data);
        mGoBtn.SetDisable(!UiManager.Instance.AllowOnGotoForm((UIFormId)Data.mViewId));
    }

    // A circle's first child puts its star out. The task's own star is lit by the claim, and with it all others.
    void ShowStars()
    {
        foreach (var (index, circle) in mCircles.Index())
        {
            circle.Active = Data.mTaskLevel != 0;
            circle.Children[0].Active = !Data.mIsReward && index >= Data.mTaskLevel - 1;
        }
    }

    void GetAward()
    {
        GMDebug.Log("领取对应任务奖励");
        SevenDayTargetDao.Instance.SevenDaySend(SevenDayTargetDao.ClaimTask, Data.mId);
    }

    void OnGo()
    {
        if (Data.mCorrespondingView != 0 && !Data.GoThere()) GMDebug.Log("不允许跳转");
        else GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.CloseSevenDayView));
    }
}
