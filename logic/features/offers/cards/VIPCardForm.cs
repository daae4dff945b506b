/*
 * Shows the cards of one group at a time and starts the animation of a card that was just bought.
 * Choosing a tab draws what the store already holds and asks the server for that group once per
 * opening; the answer comes back as an event and redraws the list. A purchase is only noted in its
 * event, and OnUpdate plays it later, when the rewards are out of the way.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The privilege cards, a tab for each group.</summary>
public sealed class VIPCardForm(Node root) : UIBaseForm
{
    /// <summary>The header of a group is the row of ActivityDataInfo with its number plus this.</summary>
    const int HeaderRowOffset = 21;

    /// <summary>The rewards of a purchase open within so long, and are seen first.</summary>
    const float RewardSeconds = 0.3f;

    readonly Nav nav = new(root.Find("BottomNode/BottomNav"));
    readonly Text header = root.Find<Text>("TopNode/TimerBg/Title");
    readonly ItemList<int> rows = new(root.Find("ContentNode/Scroll View"), cell => new VIPCardContent(cell));

    /// <summary>The groups that have been asked for since the form opened.</summary>
    readonly HashSet<int> mDict = [];

    /// <summary>
    /// The number of the chosen group, not the position of its tab.
    /// </summary>
    int mSelectIndex;

    /// <summary>A card that was just bought and is still to be shown, and the time from which that may be.</summary>
    (int Id, double From)? bought;

    static VIPCardDao Cards => VIPCardDao.Instance;

    /// <summary>Starts the trial.</summary>
    public static void BuyFreeCard() => Cards.VIPCardSend(VIPCardDao.BuyCard, (int)VIPCardType.FreeCard);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("ContentNode/CloseBtn");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // No group has this number, so the first choice after opening passes the check in
        // OnClickNav even if that group was shown last time.
        mSelectIndex = -1;
        bought = null;
        mDict.Clear();
        Events.On<int>(EventId_RefreshVIPCardData, EventRefreshData);
        Events.On<int>(EventId_BuyVIPCardSuccess, BuyVipSuccess);
        Events.On(EventId_GetVIPAwardSuccess, GetAwardSuccess);

        var tabs = Cards.GetVIPEnterData();
        foreach (var tab in tabs) SystemDao.Instance.SetLock(tab.SystemId, false);
        nav.SetData(OnClickNav, tabs.Select(tab => new NavData(tab.SystemId)));
        nav.OnClick(tabs[0].SystemId);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // The delay gives the rewards form time to begin loading; after that, its being open or
        // loading holds the animation back.
        if (bought is not { } card || card.From > Time.Now || UiManager.Instance.IsOpenOrLoading(UIFormId.MallArticleForm)) return;

        // Cleared before the search, so a card without a row in the current list is dropped and
        // not tried again in every step.
        bought = null;
        if (rows.Items.FirstOrDefault(item => item.Data == card.Id) is not { } row) return;

        // The place must be stored before the form is shown, since VipCardAniForm reads it when it
        // opens.
        GameEntry.DataNode.SetData(Constant.DataKey.VipCardPos, row.Node.Find("ContentNode1/BottomBg").WorldPosition);
        UiManager.Instance.ShowForm(UIFormId.VipCardAniForm, card.Id);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (!isShutdown) RedDotDao.Instance.GetRedDotPointData();
    }

    void OnClickNav(EnumSystemId page)
    {
        var group = Cards.GetVIPEnterData().First(tab => tab.SystemId == page).Id;
        if (group != mSelectIndex) SelectItem(group);
    }

    void SelectItem(int group)
    {
        mSelectIndex = group;
        // Group 1 takes row 22 and group 2 row 23; without a row the header keeps its former text.
        if (ActivityDao.Instance.GetActivityData(HeaderRowOffset + group) is { } row)
            header.Value = StringUtils.ConvertPlaceholderN(row.Context);
        if (mDict.Add(group)) Cards.VIPCardSend(VIPCardDao.PullGroup, group);
        rows.ScrollList.BackTop();
        ShowList();
    }

    void EventRefreshData(int group)
    {
        // An answer for the other tab needs no drawing, as SelectItem reads the store when that
        // tab is chosen.
        if (group == mSelectIndex) ShowList();
    }

    void BuyVipSuccess(int id)
    {
        GMDebug.Log($"购买特权卡成功:{id}");
        rows.Refresh();
        // A second purchase before the first was shown takes its place.
        bought = (id, Time.Now + RewardSeconds);
    }

    void GetAwardSuccess()
    {
        GMDebug.Log("领取特权奖励成功");
        rows.Refresh();
    }

    void ShowList()
    {
        rows.Show(Cards.GetVIPCardContentAllData(mSelectIndex));
        var isAdverts = mSelectIndex == VIPCardContentData.AdvertGroup;
        Node.SetActive("AdvertBanner", isAdverts);
        // Reads the entries just given to rows, so it must follow Show. The banner appears in the
        // bonus group once the trial is no longer listed.
        Node.SetActive("DailyBanner", !isAdverts && !rows.Entries.Contains((int)VIPCardType.FreeCard));
    }
}
