/*
 * Runs a wheel from the button to the popup, for whichever store it is given. A click is checked
 * and sent to the store, whose events come back to redraw the ring, start the spin or refill the
 * record. While the arrow turns, ring and record are left alone, and the end of the show catches
 * up on both. The store's Kind supplies prices, events and settings, so nothing here asks which
 * wheel it is.
 */
namespace Tavoro.Hotfix;

/// <summary>What both wheels show, on a WheelNode: the ring, the buttons and the record.</summary>
sealed class TurntablePanel : ActivityBase
{
    const int TenDraws = 10;
    const float RequestLockSeconds = 5;

    readonly ITurntableStore store;
    readonly TurntableRing ring;
    readonly ItemGroup<TurntableRecordItemData> records;
    readonly AnimationSwitch animation;
    readonly DrawShow show;
    readonly RequestGate requestLock = new(RequestLockSeconds);
    readonly Node waiting;

    public TurntablePanel(Node node, ITurntableStore store) : base(node)
    {
        // Must be set first: Kind reads it, and the ring and the animation switch take their
        // settings from Kind.
        this.store = store;
        ring = new(node, Kind.IsAudible);
        records = new(node.Find("Scroll View/Viewport/Content/TurnableRewardItem"), row => new TurntableRecordItem(row));
        animation = new(node.Find("Button_Anim"), "Image_AnimShow", Kind.AnimationSetting);
        show = new(ShowStatus);
        waiting = WaitingRing.PlaceIn(node.Find("Effect"));
    }

    /// <summary>Called whenever the wheel has been drawn anew, and so after each draw.</summary>
    public Action? Redrawn { get; init; }

    public bool IsSpinning => show.IsRunning;

    WheelKind Kind => store.Kind;

    (int One, int Ten, int Refresh) Prices => Kind.Prices(ParamDao.Instance);

    /// <summary>The article that pays for a draw before the currency does; 0 where there is none.</summary>
    int Ticket => store.TurntableData?.mArticleIdList.FirstOrDefault() ?? 0;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        if (Kind.ResetsArrow) ring.PointAt(0);
        // A lock left from an earlier visit must not block the buttons; the store itself still
        // holds back a draw while one is unanswered.
        requestLock.Open();
        animation.Update();
        UpdateData();
        UpdateRewardData();
    }

    protected override void Init()
    {
        Node.OnClick("ButtonNode/Button_One", () => Draw(1, Prices.One));
        Node.OnClick("ButtonNode/Button_Ten", () => Draw(TenDraws, Prices.Ten));
        Node.OnClick("ButtonNode/Button_Refresh", OnButtonRefresh);
        Node.OnClick("Button_Shop", () => UiManager.Instance.ShowForm(Kind.Shop));
    }

    protected override void AddEvent()
    {
        // From here on the store leaves the popup of a draw to this panel; RemoveEvent hands it
        // back.
        store.IsWatched = true;
        Events.On(Kind.Changed.Id, Kind.Changed.Key, UpdateData);
        Events.On(Kind.Drawn.Id, Kind.Drawn.Key, StartLottery);
        Events.On(Kind.Records.Id, Kind.Records.Key, UpdateRewardData);
        Events.On(Constant.Notification.EventId_Article, Constant.Notification.ArticleEditor, RefreshButtonState);
    }

    protected override void RemoveEvent()
    {
        store.IsWatched = false;
        show.CutShort();
    }

    // A ring that arrives during a spin waits for its end: the arrow must stop on what was won.
    void UpdateData()
    {
        if (IsSpinning) return;

        waiting.Active = store.TurntableData is null;
        ring.Show(store.TurntableData?.mTurntableRewardList ?? []);
        RefreshButtonState();
        Redrawn?.Invoke();
    }

    void RefreshButtonState()
    {
        ShowPrice("Button_One", 1, Prices.One);
        ShowPrice("Button_Ten", TenDraws, Prices.Ten);
        ShowPrice("Button_Refresh", null, Prices.Refresh);
    }

    void ShowPrice(string button, int? draws, int price)
    {
        // Tickets pay for a whole draw or not at all: with 10 the ten-draw button shows the ticket
        // and 10, with 9 it shows the currency and the full price. A refresh passes null and so
        // shows the currency.
        var (article, amount) = draws is { } tickets && HasTickets(tickets) ? (Ticket, tickets) : ((int)Kind.Currency, price);
        Node.SetText($"ButtonNode/{button}/Num", $"{amount}");
        var icon = ArticleDao.Instance.GetArticleInfo(article)?.Icon ?? PriceIcons.Diamond;
        Node.SetImage($"ButtonNode/{button}/Icon", icon);
    }

    // During a spin the record would give the prizes away.
    void UpdateRewardData()
    {
        if (IsSpinning) return;

        records.Show(store.TurntableLotteryRecordList.Select((line, place) => new TurntableRecordItemData(place == 0, line)));
        // An empty list counts as no record only once the server has answered.
        Node.SetActive("NoRecord", store.KnowsRecord && records.Count == 0);

        var scroll = Node.Find<ScrollView>("Scroll View");
        // The height is read below, so the new rows must be laid out first.
        scroll.Content.LayoutNow();
        // The newest line is at the bottom. Content of 500 in a viewport of 300 scrolls to 200;
        // shorter content stays at 0.
        scroll.JumpTo(new(0, Math.Max(0, scroll.Content.Height - scroll.Viewport.Height)));
    }

    bool HasTickets(int draws) => Ticket > 0 && ArticleDao.Instance.ItemIsEnough(Ticket, draws, showTips: false);

    void Draw(int draws, int price)
    {
        if (!requestLock.IsOpen || IsSpinning || store.TurntableData is null) return;
        if (!HasTickets(draws) && !ArticleDao.Instance.ItemIsEnough(Kind.Currency, price)) return;

        // Locks only after the checks, so a draw that can't be paid costs no waiting. StartLottery
        // opens the lock again; a refused draw raises no such event, and the lock then runs out by
        // itself.
        requestLock.TryPass();
        store.SendData(WheelRequest.Draw, draws);
    }

    void OnButtonRefresh()
    {
        if (ArticleDao.Instance.ItemIsEnough(Kind.Currency, Prices.Refresh)) store.SendData(WheelRequest.Refresh);
    }

    void StartLottery()
    {
        var (cells, isSpun) = (store.TurntableLottery!.mRewardList, animation.IsOn);
        // Taken before the spin, together with the cells, so that the popup matches this draw
        // whatever the store receives meanwhile.
        var prizes = store.Prizes(isSpun);
        requestLock.Open();
        show.Play(isSpun ? ring.Turn(show.Scope, cells) : [], _ =>
        {
            // The ring turns from the last prize to the first, so the first is where the arrow
            // ends. This also places the arrow when the animation is off.
            if (cells is [var shownLast, ..]) ring.PointAt(shownLast.mPos);
            prizes.Show();
            // Both methods return early during a spin, so whatever arrived meanwhile is shown now.
            UpdateData();
            UpdateRewardData();
        });
    }

    void ShowStatus(bool isSpinning)
    {
        GMDebug.Log(isSpinning ? "锁定转盘页面，不允许点击" : "抽奖结束，解除锁定,开始展示物品");
        Node.SetActive("Effect/LotteryStartLight", isSpinning);
        GMNotification.Push(this, Kind.Status.Id, Kind.Status.Key, isSpinning);
    }
}
