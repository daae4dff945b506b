/*
 * Surrounds the shared wheel panel with the header, countdown and currency purses of the
 * festival's page. The panel draws the wheel and calls back through Redrawn, which brings these
 * parts up to date from the store. When the countdown expires, the page is requested again, and
 * its answer returns by the same path.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of a festival's wheel.</summary>
[ActivityPage("Activity/Festival/Turntable/FestivalTurntableForm", TurntableDao.Activity)]
public sealed class FestivalTurntableForm : ActivityBase
{
    const float SecondsBetweenRequests = 5;

    readonly FestivalHead head;
    readonly Countdown timer;
    readonly FestivalPropItem[] purses;
    readonly TurntablePanel wheel;

    public FestivalTurntableForm(Node node) : base(node)
    {
        var wheelNode = node.Find("ContentNode/Content/TurntableNode");
        head = new(node, "TitleTipBg");
        timer = new(head.Timer, new(Frame: FestivalHead.EndFrame))
        {
            Expired = () => RequestData(TurntableDao.Activity),
            RepeatSeconds = SecondsBetweenRequests,
        };
        // The order matters: UpdateData pairs these with mArticleIdList by place, and Recount
        // takes the first for the tickets.
        purses = [new(wheelNode.Find("Prop1")), new(wheelNode.Find("Prop2")), new(wheelNode.Find("Prop3"))];
        wheel = new(wheelNode, TurntableDao.Instance) { Redrawn = UpdateData };
    }

    static FestivalTurntableData? mData => TurntableDao.Instance.TurntableData;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        // Opening the panel draws the wheel and so reaches UpdateData through Redrawn; the header
        // needs no call here.
        wheel.OpenForm(null);
    }

    public override void RequestData(int activityId) => TurntableDao.Instance.SendData(WheelRequest.Page);

    protected override void AddEvent() => Events.On<int>(EventId_Article, ArticleEditor, Recount);

    protected override void RemoveEvent() => wheel.CloseForm();

    void UpdateData()
    {
        head.Show(TurntableDao.Activity, "zhuanpan", mData?.mFestivalType ?? 0);
        timer.Until(mData?.mFinishTime);
        if (mData is not { } page) return;

        // Zip stops at the shorter side: with two currencies the third purse stays as it was.
        foreach (var (purse, article) in purses.Zip(page.mArticleIdList)) purse.SetData(new(page.mId, page.mFestivalType, article));
    }

    // During a spin only the tickets are counted: the other currencies may be among the prizes.
    void Recount(int articleId)
    {
        foreach (var purse in wheel.IsSpinning ? purses[..1] : purses) purse.RefreshData(articleId);
    }
}
