/*
 * Draws one recharge ladder of the activity hub: title, host figure, countdown and tiers. OpenForm
 * stores the activity's id in mCurrId, and everything else is looked up by it. RequestData only
 * sends a request; the answer comes back as an event, so UpdateData draws what RechargeDao holds
 * now and runs again when this activity's ladder arrives.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.RechargeDao;

namespace Tavoro.Hotfix;

/// <summary>The page of a recharge ladder in the activity hub.</summary>
[ActivityPage("Activity/Wonderful/Recharge/RechargeForm", Total, Daily, Continuous, StrengthenStones, AdvanceStones, SecondTotal, Monthly)]
sealed class RechargeForm(Node node) : ActivityBase(node)
{
    readonly Node title = node.Find("ContentNode/Title"), timeBar = node.Find("ContentNode/TimeBg");
    readonly Countdown countdown = new(node.Find<Text>("ContentNode/TimeBg/Time"), new(Frame: "刷新时间：{0}"));
    readonly ItemGroup<RechargeItemInfo> mRechargeItemList = new(
        node.Find("ContentNode/Content/Scroll View/Viewport/Content/RechargeItem"),
        row => new RechargeItem(row, UIFormId.ActivityForm, RechargeDao.Instance.Claim));

    int mCurrId;

    /// <summary>
    /// Total and SecondTotal have no case of their own and share the last picture.
    /// </summary>
    string TitlePicture => mCurrId switch
    {
        Daily or Continuous => "ljcz_ziti2",
        StrengthenStones => "ljcz_qianghuashi",
        AdvanceStones => "ljcz_jinjieshi",
        Monthly => "mylc_ziti",
        _ => "ljcz_ziti",
    };

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        if (mCurrId == 0 && userData is Monthly) GMDebug.Log("加载每月累计充值活动");
        // Must come before the lines below, which all choose by this id. The user data has to be a
        // boxed int: null or another type throws here.
        mCurrId = (int)userData!;
        timeBar.Active = mCurrId is not (Daily or Continuous);
        title.SetImage("Name", $"Activity_WonderfulActivityInfo/{TitlePicture}");
        Node.Find<Figure>("Host/Figure").Load($"Activity_WonderfulActivityInfo/host_{mCurrId}");
        if (ActivityDao.Instance.GetActivityData(mCurrId) is { } row)
        {
            title.SetText("Name/Text", row.Name);
            title.SetText("Tip", row.Context);
        }
        UpdateData();
    }

    public override void RequestData(int activityId)
    {
        if (activityId == Monthly) GMDebug.Log("获取每月累计充值数据");
        RechargeDao.Instance.SendRewardData(RechargeDao.AskPage, RechargeDao.PageOf(activityId));
    }

    /// <summary>
    /// The id is read when the countdown runs out, so the request is for the activity shown then.
    /// </summary>
    protected override void Init() => countdown.Expired = () => RequestData(mCurrId);

    protected override void AddEvent()
    {
        Events.On(EventId_RechargeGetAward, mRechargeItemList.Refresh);
        Events.On<int>(EventId_RechargeData, id =>
        {
            if (id == mCurrId) UpdateData();
        });
    }

    void UpdateData()
    {
        // Until the ladder has arrived, the finish time is null and there are no tiers.
        countdown.Until(RechargeDao.Instance.GetRechargeData(mCurrId)?.mFinishTime);
        mRechargeItemList.Show(RechargeDao.Instance.TiersOf(mCurrId));
    }
}
