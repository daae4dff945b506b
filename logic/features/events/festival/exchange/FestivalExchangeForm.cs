using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page on which a festival's currencies buy goods.</summary>
[ActivityPage("Activity/Festival/Exchange/FestivalExchangeForm", FestivalExchangeDao.Spring, FestivalExchangeDao.Lantern)]
public sealed class FestivalExchangeForm : ActivityBase
{
    /// <summary>After the end, the page asks again on one tick and then lets so many pass.</summary>
    const int TicksBetweenRequests = 5;

    static readonly CountdownFormat DropsLeft = new(Frame: "道具掉落倒计时：<color=#00FF00>{0}</color>");
    static readonly CountdownFormat TimeLeft = new(Frame: FestivalHead.EndFrame);

    readonly FestivalHead head;
    readonly FestivalPropItem[] purses;
    readonly ItemList<ExchangeItemData> mItemList;
    int mCurrId, num;

    public FestivalExchangeForm(Node node) : base(node)
    {
        head = new(node);
        purses = [new(node.Find("ContentNode/TitleNode/Prop1")), new(node.Find("ContentNode/TitleNode/Prop2"))];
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

    protected override void AddEvent()
    {
        Events.On(EventId_FestivalExchange, UpdateData);
        Timers.Every(Scope, 1, Tick);
    }

    void UpdateData()
    {
        head.Show(mCurrId, "duihuan", mData?.mFestivalType ?? 0);
        mItemList.Show(mData?.mFestivalExchangeItemDataList ?? []);
        RefreshTimer();
        if (mData is not { } page) return;

        foreach (var (purse, article) in purses.Zip(page.mArticleIdList)) purse.SetData(new(mCurrId, page.mFestivalType, article));
    }

    void Tick()
    {
        RefreshTimer();
        if (mData is null || GMTimeUtils.CurrentTimeMillis() <= mData.mFinishTimer || num-- > 0) return;

        num = TicksBetweenRequests;
        RequestData(mCurrId);
    }

    void RefreshTimer() => head.Timer.Value = (mData, GMTimeUtils.CurrentTimeMillis()) switch
    {
        (null, _) => "",
        var (page, now) when now <= page.mPropTimer => DropsLeft.Until(page.mPropTimer),
        var (page, now) when now <= page.mFinishTimer => TimeLeft.Until(page.mFinishTimer),
        _ => "活动已结束",
    };

    void OnButtonBuyProp()
    {
        if (mData is { } page) FestivalPropItem.OfferPacks(new(page.mId, page.mFestivalType, 0));
    }
}
