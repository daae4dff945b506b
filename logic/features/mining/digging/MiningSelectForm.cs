/*
 * Gathers a team of five and an optional friend's helper for the mine of the current queue, then
 * starts the dig. The choice is kept in MiningDao, in selects and currHelpData, where the cells
 * read it to draw their marks. Each tap changes the store and calls Refresh, which recomputes
 * yield and time; events for helpers, mines and articles do the same. OnClose clears the choice,
 * so the next opening begins with none.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.MiningMineChildForm;
using HelpData = Tavoro.Hotfix.MiningData.HelpData;

namespace Tavoro.Hotfix;

/// <summary>Chooses the five mercenaries of a dig and perhaps a friend's helper, and starts it.</summary>
public sealed class MiningSelectForm(Node root) : UIBaseForm
{
    const string GainColor = "1d880f";

    readonly Node page = root.Find("Main/Mining");
    readonly ItemList<MercenaryItemData> mercenaries = new(root.Find("Main/Mining/MercenaryList"), cell => new MiningSelectItem(cell));
    readonly ItemList<HelpData> helpers = new(root.Find("Main/Mining/HelpList"), cell => new MiningHelpItem(cell));
    readonly Node awaitingHelpers = WaitingRing.PlaceIn(root.Find("Main/Mining/HelpList"));

    static MiningDao Store => MiningDao.Instance;

    /// <summary>
    /// Null if the queue is missing or has no mine, which can also come about while the form is
    /// open; the users of this property check for it.
    /// </summary>
    static GMMiningInfo? Mine => Store.GetQueue(Store.CurrQueueId)?.Info;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        helpers.ScrollList.Node.GetOrAdd<AwaitedRows>();
        CloseOnClick("CommonBg/Bg/Close");
        mercenaries.callback = mercenary => OnClickItem(mercenary.mConfigId);
        helpers.callback = OnClickHelper;
        page.OnClick("HelpList/NullRoot/Title", () => UiManager.Instance.ShowForm(EnumSystemId.Friend, EnumSystemId.FriendRecommend));
        page.OnClick("Battle", Start);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without a mine there is nothing to staff, so the form closes before it subscribes to
        // events or asks for helpers.
        if (Mine is null)
        {
            Close();
            return;
        }

        foreach (var key in (string[])[MiningHelpData, MiningOpenOrRefresh, MiningRenewed]) Events.On(EventId_Mining, key, Refresh);
        Events.On(EventId_Article, ArticleEditor, Refresh);
        // A change in the friend list asks for the helpers again; the redraw follows with the
        // MiningHelpData event.
        Events.On(EventId_Friend, FriendUpdateFriend, Store.ReqHelpData);
        Node.SetText("CommonBg/Bg/Title/Text", $"挖掘队{Store.CurrQueueId}");
        mercenaries.ShowFromTop(MercenaryDao.Instance.Mercenaries);
        Store.ReqHelpData();
        Refresh();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        Store.ClearChoice();
    }

    static void Tell(string words) => UiManager.Instance.ShowTipsForm(null, words, isShowCancel: false);

    void Refresh()
    {
        mercenaries.Refresh();
        helpers.Show(Store.Record.mHelpDatas);
        page.SetActive("HelpList/NullRoot", helpers.IsKnownEmpty);
        // An empty list has two meanings: known to be empty shows the hint that leads to friend
        // recommendations, while not yet known shows the waiting ring.
        awaitingHelpers.Active = helpers.Entries.Count == 0 && !helpers.IsKnownEmpty;
        page.SetText("Pick/Count", $"{ArticleDao.Instance.GetArticleCount(ArticleType.Pickaxe)}");
        // The lists and the pickaxe count are drawn even without a mine; price, yield and time
        // need one and keep their last text.
        if (Mine is not { } mine) return;

        page.SetText("Battle/Num", $"{mine.Cost}");
        var (stones, seconds) = (Store.GetSelectYield(out var bonus), Store.GetSelectTime());
        // Gains are appended in green and left out when zero. With 30 stones and a bonus of 20 the
        // suffix reads +30+20; a bonus without stones is not shown.
        var moreStones = stones > 0 ? $"+{stones}{(bonus > 0 ? $"+{bonus}" : "")}".WrapColor(GainColor) : "";
        var moreTime = seconds > 0 ? $"+{Minutes(seconds)}分钟".WrapColor(GainColor) : "";
        page.SetText("Yield", $"强化石产量：{Store.GetMineYield(mine)}{moreStones}");
        page.SetText("Time", $"挖掘总时长：{Minutes(mine.Time)}分钟{moreTime}");
    }

    void OnClickItem(int configId)
    {
        // Removal is tried first, so tapping a chosen mercenary frees its place even when the team
        // is full. Only a new one meets the limit of five and the CanDig check, and one that fails
        // CanDig is passed over without a message.
        if (!Store.selects.Remove(configId))
        {
            if (Store.selects.Count == MiningRules.TeamSize) Tell("指派佣兵数已达上限");
            else if (Store.CanDig(configId)) Store.selects.Add(configId);
        }
        Refresh();
    }

    void OnClickHelper(HelpData helper)
    {
        // Tapping the chosen helper again drops it, as a dig may go without one.
        Store.currHelpData = helper == Store.currHelpData ? null : helper;
        Refresh();
    }

    void Start()
    {
        // Another mine is on its way, with another price.
        if (Store.IsDrawing) return;

        // Mine and pickaxes are checked before the team size, so the message about a short team
        // appears only when the dig can be paid for.
        if (Mine is not { } mine || !ArticleDao.Instance.ItemIsEnough(ArticleType.Pickaxe, mine.Cost)) return;
        if (Store.selects.Count != MiningRules.TeamSize)
        {
            Tell("指派佣兵未达5个");
            return;
        }

        // The request goes out before Close, because closing clears the choice; the spread hands
        // over the ids apart from the store's own collection. A helper id of 0 means that none was
        // chosen.
        Store.ReqStart(Store.CurrQueueId, [.. Store.selects], Store.currHelpData?.mRoleId ?? 0);
        Close();
    }

    sealed class MiningSelectItem(Node node) : ItemRender<MercenaryItemData>(node)
    {
        public override void Update()
        {
            Node.SetImage("Head/Head", Data.Info.Parent.Head);
            Node.SetTierRing("Head/Ring", Data.mReincarnation);
            Node.SetActive("Mask", !Store.CanDig(Data.mConfigId));
            Node.SetActive("Select", Store.selects.Contains(Data.mConfigId));
        }
    }

    sealed class MiningHelpItem(Node node) : ItemRender<HelpData>(node)
    {
        public override void Update()
        {
            // A helper without mercenary info gets an empty image name instead of failing.
            Node.SetImage("Head/Head", Data.Info?.Head ?? "");
            Node.SetTierRing("Head/Ring", Data.mReincarnation);
            Node.SetText("Reincarnation", $"转生{Data.mReincarnation}次");
            Node.SetActive("Select", Data == Store.currHelpData);
        }
    }
}
