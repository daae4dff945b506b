namespace Tavoro.Hotfix;

/// <summary>One milestone of a chapter.</summary>
sealed class MilepostTaskItemForm : ItemRender<ItemTaskEventInfo>
{
    readonly TaskItem reward;
    readonly TaskBar bar;
    readonly Button getButton, goButton;

    public MilepostTaskItemForm(Node node) : base(node)
    {
        reward = new(node.Find("Button_Good"), "Image_Icon", "Text_Number");
        bar = new(node, "Slider", "Slider/Text_Slider");
        (getButton, goButton) = (node.OnClick("Button_Get", OnGetReward), node.OnClick("Button_Go", OnGo));
    }

    public override void Update()
    {
        Node.SetText("Text_Name", Data.Progress.mContent ?? "");
        reward.SetData(Tool.GetRewards(Data.mAward));
        bar.Show(Data.Progress);

        var state = MilepostDao.StateOf(Data);
        Node.SetActive("FinishTran", state == ClaimState.Claimed);
        (getButton.Node.Active, goButton.Node.Active) = (state == ClaimState.Claimable, state == ClaimState.Waiting);
    }

    void OnGetReward() => MilepostDao.Instance.SendData(MilepostDao.ClaimTask, Data.mViewId, Data.mId);

    void OnGo() => GMNotification.Push(this, Constant.Notification.EventId_MilepostGoForm, "", Data.mId);
}
