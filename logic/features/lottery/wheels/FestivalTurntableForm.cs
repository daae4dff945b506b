using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of a festival's wheel.</summary>
[ActivityPage("Activity/Festival/Turntable/FestivalTurntableForm", TurntableDao.Activity)]
public sealed class FestivalTurntableForm : ActivityBase
{
    /// <summary>After the end, the page asks again every so many seconds.</summary>
    const int TicksBetweenRequests = 5;

    static readonly CountdownFormat TimeLeft = new(Frame: FestivalHead.EndFrame);

    readonly FestivalHead head;
    readonly FestivalPropItem[] purses;
    readonly TurntablePanel wheel;
    int num = TicksBetweenRequests;

    public FestivalTurntableForm(Node node) : base(node)
    {
        var wheelNode = node.Find("ContentNode/Content/TurntableNode");
        head = new(node, "TitleTipBg");
        purses = [new(wheelNode.Find("Prop1")), new(wheelNode.Find("Prop2")), new(wheelNode.Find("Prop3"))];
        wheel = new(wheelNode, TurntableDao.Instance) { Redrawn = UpdateData };
    }

    static FestivalTurntableData? mData => TurntableDao.Instance.TurntableData;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        wheel.OpenForm(null);
    }

    public override void RequestData(int activityId) => TurntableDao.Instance.SendData(WheelRequest.Page);

    protected override void AddEvent()
    {
        Events.On<int>(EventId_Article, ArticleEditor, Recount);
        Timers.Every(Scope, 1, Tick);
    }

    protected override void RemoveEvent() => wheel.CloseForm();

    void UpdateData()
    {
        head.Show(TurntableDao.Activity, "zhuanpan", mData?.mFestivalType ?? 0);
        RefreshTimer();
        if (mData is not { } page) return;

        foreach (var (purse, article) in purses.Zip(page.mArticleIdList)) purse.SetData(new(page.mId, page.mFestivalType, article));
    }

    // During a spin only the tickets are counted: the other currencies may be among the prizes.
    void Recount(int articleId)
    {
        foreach (var purse in wheel.IsSpinning ? purses[..1] : purses) purse.RefreshData(articleId);
    }

    void Tick()
    {
        RefreshTimer();
        if (mData is null || GMTimeUtils.CurrentTimeMillis() <= mData.mFinishTime || ++num < TicksBetweenRequests) return;

        num = 0;
        RequestData(TurntableDao.Activity);
    }

    void RefreshTimer() => head.Timer.Value = mData is null ? "" : TimeLeft.Until(mData.mFinishTime);
}
