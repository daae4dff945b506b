/*
 * Shows one exchange activity from the state that FestivalExchangeDao keeps, looked up by mCurrId
 * at each read, so the page holds no copy that could grow old. Opening it and each
 * EventId_FestivalExchange run UpdateData, which redraws the heading, offers, count-down and
 * purses. The count-down has two stages, first to the end of the drops and then to the end of the
 * exchange, after which the page is requested again.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page on which a festival's currencies buy goods.</summary>
[ActivityPage("Activity/Festival/Exchange/FestivalExchangeForm", FestivalExchangeDao.Spring, FestivalExchangeDao.Lantern)]
public sealed class FestivalExchangeForm : ActivityBase
{
    const float SecondsBetweenRequests = 6;

    static readonly CountdownFormat DropsLeft = new(Frame: "道具掉落倒计时：<color=#00FF00>{0}</color>");
    static readonly CountdownFormat TimeLeft = new(Frame: FestivalHead.EndFrame, Over: "活动已结束");

    readonly FestivalHead head;
    readonly Countdown timer;
    readonly FestivalPropItem[] purses;
    readonly ItemList<ExchangeItemData> mItemList;
    int mCurrId;

    public FestivalExchangeForm(Node node) : base(node)
    {
        head = new(node);
        timer = new(head.Timer) { Expired = FollowTime, RepeatSeconds = SecondsBetweenRequests };
        purses = [new(node.Find("ContentNode/TitleNode/Prop1")), new(node.Find("ContentNode/TitleNode/Prop2"))];
        // The factory reads mCurrId when it makes a row, so the id must be set before the list is
        // first shown.
        mItemList = new(node.Find("ContentNode/ContentNode/Scroll View"), row => new FestivalExchangeItem(row, mCurrId));
    }

    FestivalExchangeData? mData => FestivalExchangeDao.Instance.GetFestivalExchangeData(mCurrId);

    public override void OpenForm(object? userData)
    {
        mCurrId = Link.DataOf<int>(userData);
        base.OpenForm(userData);
        UpdateData();
    }

    public override void RequestData(int activityId) => FestivalExchangeDao.Instance.SendData(FestivalExchangeDao.AskPage, activityId);

    protected override void Init() => Node.OnClick("ContentNode/TitleNode/Button_BuyProp", OnButtonBuyProp);

    protected override void AddEvent() => Events.On(EventId_FestivalExchange, UpdateData);

    void UpdateData()
    {
        head.Show(mCurrId, "duihuan", mData?.mFestivalType ?? 0);
        mItemList.Show(mData?.mFestivalExchangeItemDataList ?? []);
        ShowTime();
        // Until the data arrives, the lines above have drawn a heading without festival pictures
        // and an empty list.
        if (mData is not { } page) return;

        // Zip stops at the shorter side: a third currency gets no purse, and with a single one the
        // second purse is not touched.
        foreach (var (purse, article) in purses.Zip(page.mArticleIdList)) purse.SetData(new(mCurrId, page.mFestivalType, article));
    }

    void ShowTime()
    {
        // Missing data counts as drops still running, so the count-down then gets the first format
        // and a null time.
        var haveDropsEnded = mData is { } page && CountdownFormat.SecondsUntil(page.mPropTimer) == 0;
        timer.Format = haveDropsEnded ? TimeLeft : DropsLeft;
        timer.Until(haveDropsEnded ? mData?.mFinishTimer : mData?.mPropTimer);
    }

    // The drops end first, and then the exchange.
    void FollowTime()
    {
        if (timer.Format == DropsLeft) ShowTime();
        else RequestData(mCurrId);
    }

    void OnButtonBuyProp()
    {
        if (mData is { } page) FestivalPropItem.OfferPacks(new(page.mId, page.mFestivalType, 0));
    }
}
