/*
 * Draws one tier and shows the button that suits its claim state. Going to the mall is only pushed
 * as an event, which EveryDayRechargeForm handles, while a claim goes to the dao with the tier's
 * id.
 */
namespace Tavoro.Hotfix;

/// <summary>A tier of the daily recharge: it leads to the mall until it is reached, and is then claimed.</summary>
sealed class EveryDayRechargeItem : ItemRender<ItemTaskEventInfo>
{
    readonly GoodsStrip goods;
    readonly GoOrClaim buttons;

    public EveryDayRechargeItem(Node node) : base(node)
    {
        goods = new(node.Find("Scroll View"));
        buttons = new(
            node.OnClick("ButtonNode/Button_Go", () => GMNotification.Push(this, Constant.Notification.EventId_DayRechargeGoForm, "")),
            node.OnClick("ButtonNode/Button_Get", () => EveryDayRechargeDao.Instance.SendData(EveryDayRechargeDao.Claim, Data.mId)),
            node.Find("ButtonNode/Image_Finish"));
    }

    public override void Update()
    {
        // The tier must have at least one event; the first carries its text and progress.
        var (paid, state) = (Data.mEventList[0], EveryDayRechargeDao.StateOf(Data));
        Node.ShowTierChest("Emblem", "Trough/View/Chest");
        Node.SetText("Text_Title", paid.mContent ?? "");
        // Capped for the text: 120 paid of 100 reads (100/100).
        Node.SetText("Text_Slider", $"({Math.Min(paid.mNum, paid.mTarget)}/{paid.mTarget})");
        // A target of 0 divides by 1 instead.
        Node.Find<Image>("Bar/Fill").Fill = (float)paid.mNum / Math.Max(paid.mTarget, 1);
        goods.Show(Data.mAward);
        Node.SetActive("Due", state == ClaimState.Claimable);
        buttons.Show(state);
    }
}
