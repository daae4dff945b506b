/*
 * Shows one claimable day with its goods, and closes at once if there is none. OnOpen picks the
 * day and keeps it in mData; either button then claims it through OnGetBtn.
 */
namespace Tavoro.Hotfix;

/// <summary>Offers the latest of the seven days that can be claimed. Closing it claims the day too.</summary>
public sealed class WelfareSevenDayTipForm(Node root) : UIBaseForm
{
    readonly GoodsStrip goods = new(root.Find("ContentNode/Content/Scroll View")) { IsCentred = true };
    WelfareSevenDaySignItemData? mData;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("ContentNode/Content/GetBtn", OnGetBtn);
        Node.Find<Button>("CloseBtn").Clicked += OnGetBtn;
        CloseOnClick("CloseBtn");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        mData = WelfareDao.Instance.GetCurrSignInData(0);
        if (mData is null)
        {
            CloseQuietly();
            return;
        }

        // The claim button does not close the form by itself; the sign-in event does, through
        // CloseBehind.
        Events.On(Constant.Notification.EventId_WelfareGetSevenDaySignIn, () => CloseBehind(UIFormId.MallArticleForm));
        Node.SetText("ContentNode/Content/GetBtn/Desc", mData.Title);
        goods.Show(Tool.GetRewards(mData.mReward).Select(reward => new UIGoodsData(reward)));
        UIGoodsItem.PopIn(goods.Cells);
    }

    void OnGetBtn()
    {
        if (mData != null) WelfareDao.Instance.SevenDaySignReward(mData.mId);
        // Clearing the day lets it be claimed once per opening: a second tap, or a close after the
        // claim, sends nothing.
        mData = null;
    }
}
