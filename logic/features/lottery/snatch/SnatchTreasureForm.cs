/*
 * Shows the board, tickets, diamonds and draw buttons from the state in SnatchTreasureDao, and
 * sends the player's requests through it. A draw goes out from StartLottery or AdvanceLottery, and
 * its answer comes back as an event to StartSelect, which plays the selector, shows the prizes and
 * then updates the page. UpdateData does nothing while a draw is being shown, so that last update
 * also brings in a board that arrived meanwhile.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the treasure snatch.</summary>
[ActivityPage("Activity/Wonderful/SnatchTreasure/SnatchTreasureForm", SnatchTreasureDao.Activity)]
public sealed class SnatchTreasureForm : ActivityBase
{
    const int AdvertPlace = 1005, TenDraws = 10;
    const float TapGuardSeconds = 1, RefreshSeconds = 10;

    readonly Node title, content;
    readonly SnatchBoard board;
    readonly AnimationSwitch animation;
    readonly DrawShow show;
    /// <summary>
    /// Shared by the single, tenfold and advert draws, so a tap on one of these buttons also holds
    /// off the others.
    /// </summary>
    readonly RequestGate tapGuard = new(TapGuardSeconds);

    public SnatchTreasureForm(Node node) : base(node)
    {
        (title, content) = (node.Find("ContentNode/Title"), node.Find("ContentNode/Content"));
        board = new(content.Find("ZhuanPan"), content.Find("Select"));
        animation = new(content.Find("AnimBtn"), "AnimTip", "PlayAnim");
        show = DrawShow.InActivityHub(this);
    }

    static SnatchTreasureDao Store => SnatchTreasureDao.Instance;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        title.SetText("Title/Tip", ActivityDao.Instance.RulesOf(SnatchTreasureDao.Activity));
        animation.Update();
        UpdateData();
    }

    public override void RequestData(int activityId) => Store.SnatchTreasureSend(SnatchTreasureDao.AskPage);

    protected override void Init()
    {
        content.OnClick("Lottery", () => StartLottery(1));
        content.OnClick("LotteryTen", () => StartLottery(TenDraws));
        content.OnClick("AdvLottery", AdvanceLottery);
        content.OnClick("RefreshBtn", Refresh);
    }

    protected override void AddEvent()
    {
        // While this is true the store leaves a draw with slots won to StartSelect; otherwise it
        // shows the prizes itself. RemoveEvent must therefore set it back.
        Store.IsWatched = true;
        Events.On(EventId_SnatchTreasureData, UpdateData);
        Events.On(EventId_SnatchTreasureLottery, StartSelect);
        Events.On(EventId_SnatchTreasureLotteryError, () => GMDebug.Log("服务器返回的出奖数据有问题，停止出奖"));
        Events.On(EventId_RefreshDiamond, ShowDiamonds);
        Timers.Every(Scope, RefreshSeconds, RefreshData);
    }

    protected override void RemoveEvent()
    {
        Store.IsWatched = false;
        show.CutShort();
    }

    /// <summary>
    /// Null means that no page has come or that its list is too short, which keeps a missing price
    /// apart from a price of 0.
    /// </summary>
    static int? Price(int place) => Store.SnatchTreasureData?.mPayDamiondsList is { } prices && place < prices.Count ? prices[place] : null;

    /// <summary>
    /// Without a page the comparison with null is false, so no draw counts as covered.
    /// </summary>
    static bool HasTickets(int draws) => Store.SnatchTreasureData?.mPropNumber >= draws;

    static bool CanPay(int place) => Price(place) is { } price && ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, price);

    static void Refresh()
    {
        GMDebug.Log("刷新极品装备");
        if (CanPay(SnatchTreasureData.ReshufflePrice)) Store.SnatchTreasureSend(SnatchTreasureDao.Reshuffle);
    }

    // A board that arrives during a draw waits for its end: the selector must stop on what was won.
    void UpdateData()
    {
        if (show.IsRunning) return;

        board.LotteryFinish();
        ShowDiamonds();
        CheckState();
        // The steps above can do without a page: they show zeros and disable the buttons that lack
        // a price. The board and the date need one.
        if (Store.SnatchTreasureData is not { } page) return;

        board.Show(page);
        ShowDate();
    }

    void ShowDate() => title.SetText("TimeBg/Time", $"活动说明：神话装备将在\n<color=#86FF83>{Store.GetTime()}</color>  0点后刷新");

    void RefreshData()
    {
        // False without a page. Once the finish time has passed, the page is asked for every
        // RefreshSeconds until one with a later time arrives.
        if (!Store.StartRefresh()) return;

        GMDebug.Log("刷新数据");
        RequestData(SnatchTreasureDao.Activity);
    }

    void ShowDiamonds() =>
        title.SetText("Damionds/Damionds", new BigNum(ArticleDao.Instance.GetArticleCount(ArticleType.Diamond)).Show(isCurrency: false));

    void CheckState()
    {
        var page = Store.SnatchTreasureData ?? new();
        GMDebug.Log($"剩余免费抽奖次数：{page.mPropNumber}");
        title.SetText("Tickets/Tickets", $"{page.mPropNumber}");
        content.SetText("FreeNumber/Text/Number", $"{page.mFreeNumber}");
        // The cast keeps the fraction: 150 of 300 gives 0.5, where whole numbers would give 0.
        content.Find<Slider>("FreeNumber/Slider").Value = (float)page.mFreeNumber / SnatchTreasureData.FullProgress;
        content.SetActive("FreeNumber/Effect", page.mFreeNumber >= SnatchTreasureData.FullProgress);
        UIUtils.SetGray(content.Find("AdvLottery"), page.mAdvertTimes < 1);
        ShowDrawButton(content.Find("Lottery"), 1);
        ShowDrawButton(content.Find("LotteryTen"), TenDraws);

        var reshuffle = Price(SnatchTreasureData.ReshufflePrice);
        content.SetText("RefreshBtn/Number", $"{reshuffle ?? 0}");
        content.Find<Button>("RefreshBtn").SetDisable(reshuffle is null);
    }

    static void ShowDrawButton(Node button, int draws)
    {
        var (isFree, price) = (HasTickets(draws), Price(SnatchTreasureData.PriceOfDraws(draws)));
        button.SetActive("Free", isFree);
        button.SetActive("Price", !isFree);
        button.SetText("Price/Number", $"{price ?? 0}");
        // Enough tickets keep the button usable even when the price is missing.
        button.Find<Button>("").SetDisable(!isFree && price is null);
    }

    void StartLottery(int x)
    {
        if (!tapGuard.TryPass()) return;

        GMDebug.Log("钻石夺宝开始抽奖");
        // Tickets count only if they cover all the draws: with 9 tickets, ten draws need diamonds
        // for the whole price of ten. If neither suffices nothing is sent, so the guard is opened
        // again for the next tap.
        if (HasTickets(x) || CanPay(SnatchTreasureData.PriceOfDraws(x))) Store.SnatchTreasureSend(SnatchTreasureDao.Draw, x);
        else tapGuard.Open();
    }

    void AdvanceLottery()
    {
        if (!tapGuard.TryPass() || Store.SnatchTreasureData is not { mAdvertTimes: >= 1 }) return;

        AdDao.Instance.ShowAd(AdvertPlace, () =>
        {
            GMDebug.Log("钻石夺宝播放广告成功，开始抽奖");
            tapGuard.Open();
            Store.SnatchTreasureSend(SnatchTreasureDao.Draw, SnatchTreasureDao.AdvertDraw);
        });
    }

    void StartSelect()
    {
        // Both are taken now, because another answer could replace the store's draw while this one
        // is still playing. The draw is not null here, as the store sets it before raising the
        // event.
        var (won, prizes) = (Store.SnatchTreasureAwardData!.mAwardList, Store.Prizes());
        GMDebug.Log($"抽奖次数：{won.Count}");
        tapGuard.Open();
        // Tickets and progress change at once, but the board waits for the end; otherwise a best
        // prize just won would turn grey before the selector reaches it.
        CheckState();
        // With the animation off there are no steps to play, and the prizes and the update come
        // from the same callback.
        show.Play(animation.IsOn ? board.Select(show.Scope, won) : [], _ =>
        {
            prizes.Show();
            UpdateData();
        });
    }
}
