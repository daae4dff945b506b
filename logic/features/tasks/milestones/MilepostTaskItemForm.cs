/*
 * Draws one task as a row and passes its two taps on. A claim goes straight to the store, while a
 * wish to go is pushed with the task's id to MilepostForm, which looks the task up in the chapter
 * it shows. Neither tap redraws the row; that is left to Update.
 */
namespace Tavoro.Hotfix;

/// <summary>One milestone of a chapter.</summary>
sealed class MilepostTaskItemForm : ItemRender<ItemTaskEventInfo>
{
    readonly TaskItem reward;
    readonly TaskBar bar;
    readonly GoOrClaim buttons;

    public MilepostTaskItemForm(Node node) : base(node)
    {
        reward = new(node.Find("Button_Good"), "Image_Icon", "Text_Number");
        bar = new(node, "Slider", "Slider/Text_Slider");
        buttons = new(node.OnClick("Button_Go", OnGo), node.OnClick("Button_Get", OnGetReward), node.Find("FinishTran"));
    }

    public override void Update()
    {
        Node.SetText("Text_Name", Data.Progress.mContent ?? "");
        reward.SetData(Tool.GetRewards(Data.mAward));
        bar.Show(Data.Progress);

        buttons.Show(MilepostDao.StateOf(Data));
    }

    void OnGetReward() => MilepostDao.Instance.SendData(MilepostDao.ClaimTask, Data.mViewId, Data.mId);

    void OnGo() => GMNotification.Push(this, Constant.Notification.EventId_MilepostGoForm, "", Data.mId);
}
