/*
 * Shows the days of the sign-in from the single state in FestivalSignInDao, so the activity is a
 * constant and not read from the opening data. Opening the page and each EventId_FestivalSignData
 * redraw it through UpdateData, whether the event follows a page, a claim or a make-up.
 */
namespace Tavoro.Hotfix;

/// <summary>The page with a gift for each day of a festival.</summary>
[ActivityPage("Activity/Festival/SignIn/FestivalSignInForm", FestivalSignInDao.Activity)]
public sealed class FestivalSignInForm : ActivityBase
{
    readonly FestivalHead head;
    readonly Countdown mTimer;
    readonly ItemList<FestivalSignInItemData> mItemList;

    public FestivalSignInForm(Node node) : base(node)
    {
        head = new(node, plate: "TitleTipBg");
        mTimer = new(head.Timer, new(Frame: "活动结束倒计时：<color=#00ff00>{0}</color>"));
        mItemList = new(node.Find("ContentNode/Content/Scroll View"), row => new FestivalSignInItem(row));
    }

    static FestivalSignInDao Store => FestivalSignInDao.Instance;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        UpdateData();
        // Comes after UpdateData, which gives the list the days to search. It is done only on
        // opening, so a later redraw does not scroll here.
        mItemList.ScrollTo(day => day.mState == FestivalSignInItemData.Due);
    }

    public override void RequestData(int activityId) => Store.SendData(FestivalSignInDao.AskPage);

    protected override void AddEvent() => Events.On(Constant.Notification.EventId_FestivalSignData, UpdateData);

    // The festival may end while the player chooses how to make up for a day.
    protected override void RemoveEvent() => UiManager.Instance.CloseFormIfOpen(UIFormId.FestivalSigninAdForm);

    void UpdateData()
    {
        head.Show(FestivalSignInDao.Activity, "denglu", Store.GetFestivalTypr());
        // Before the server has answered, the list is empty and the end time null.
        mItemList.Show(Store.FestivalSignInData?.mFestivalSignInItemDataList ?? []);
        mTimer.Until(Store.FestivalSignInData?.mFinishTime);
    }
}
