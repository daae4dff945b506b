/*
 * Runs the slot machine's page: a tap passes StartLottery, which takes the click lock, checks
 * tickets or diamonds and sends the draw through SlotsDao. The accepted answer comes back as an
 * event to EventLottery, which plays the reels in a DrawShow. That show ends in LotteryFinish when
 * it ran through, or in Abandon when it was cut short, and both see to the prizes. The click lock,
 * the store's AwaitsDraw and show.IsRunning together keep draws apart and hold back the diamond
 * count until the result is out.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the slot machine.</summary>
[ActivityPage("Activity/Wonderful/Slots/SlotsForm", SlotsDao.Activity)]
public sealed class SlotsForm : ActivityBase
{
    const int StartSound = 10016;
    const float ClickLockSeconds = 2, ResultPause = 0.5f;

    /// <summary>A banner text runs between this distance to the right and to the left, at so many units a second.</summary>
    const float BannerEdge = 1034, BannerSpeed = 120;

    readonly Node title, banner;
    readonly Node[] drawButtons;
    readonly Countdown timer;
    readonly SlotsMachine machine;
    readonly SlotsLotteryResultForm resultPanel;
    readonly SlotsAwardRecordForm recordPanel;
    readonly AnimationSwitch animation;
    readonly DrawShow show;
    Job? clickLock;

    public SlotsForm(Node node) : base(node)
    {
        var content = node.Find("ContentNode/Content");
        (title, banner) = (node.Find("ContentNode/Title"), content.Find("Title/Bg"));
        drawButtons = [content.Find("LotteryBtn"), content.Find("LotteryTenBtn")];
        timer = new(title.Find<Text>("TimeBg/Time"), new(Frame: "活动倒计时：{0}")) { Expired = () => RequestData(SlotsDao.Activity) };
        machine = new(content.Find("Slots"));
        resultPanel = new(node.Find("TopNode/LotteryResultNode"));
        recordPanel = new(node.Find("TopNode/SlotsAwardRecordNode"));
        animation = new(content.Find("ShowAnimBtn"), "Bg/Select", "SlotsPlayAnim");
        show = DrawShow.InActivityHub(this);
    }

    static SlotsDao Store => SlotsDao.Instance;

    static double Diamonds => ArticleDao.Instance.GetArticleCount(ArticleType.Diamond);

    /// <summary>
    /// Holds for two seconds after a tap, and longer while the answer is outstanding.
    /// </summary>
    bool IsLocked => clickLock is { IsRunning: true } || Store.AwaitsDraw;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        title.SetText("TitleBg/Tip", ActivityDao.Instance.RulesOf(SlotsDao.Activity));
        UpdateData();
        ShowDiamonds(Diamonds);
        timer.Until(Store.SlotsData?.mFinishTime);
        animation.Update();
    }

    public override void RequestData(int activityId) => Store.SlotsSend(SlotsDao.AskPage);

    public override void Update()
    {
        if (!isOpen) return;

        foreach (var text in banner.Children)
        {
            var x = text.LocalPosition.X - BannerSpeed * Time.Delta;
            // A text that has passed the left edge starts again at the right one, so the banner
            // runs in a loop.
            text.LocalPosition = text.LocalPosition with { X = x < -BannerEdge ? BannerEdge : x };
        }
    }

    protected override void Init()
    {
        drawButtons[0].OnClick("", () => StartLottery(SlotsDao.OneDraw));
        drawButtons[1].OnClick("", () => StartLottery(SlotsDao.TenDraws));
        title.OnClick("TitleBg/RecordBtn", ShowRecord);
        title.OnClick("Ticks/BtnAdd", () => FestivalPropItem.OfferPacks(new(SlotsDao.Activity, 0, 0)));
    }

    protected override void AddEvent()
    {
        // While this is set, the store leaves the prizes of an accepted draw to this page, so it
        // must go together with the handler of EventId_SlotsLottery.
        Store.IsWatched = true;
        Events.On(EventId_SlotsData, UpdateData);
        Events.On(EventId_SlotsLottery, EventLottery);
        Events.On(EventId_SlotsAddLotteryTime, ChangeBtnStatus);
        Events.On(EventId_SlotsRecordData, recordPanel.Refresh);
        Events.On(EventId_RefreshDiamond, RefreshDiamonds);
    }

    protected override void RemoveEvent()
    {
        // A draw that is answered from here on has its prizes shown by the store.
        Store.IsWatched = false;
        // Ends a running show through its callback, so Abandon still presents the prizes of a draw
        // whose reels the player leaves.
        show.CutShort();
        resultPanel.Hide();
        recordPanel.Hide();
    }

    static string PriceIcon(int priceType) => priceType switch
    {
        0 or 1 => PriceIcons.Diamond,
        2 => PriceIcons.Gold,
        _ => PriceIcons.Money,
    };

    void UpdateData()
    {
        if (Store.SlotsData is not { } page) return;

        // News begin with the whole days, which stand until the count-down's next second.
        timer.Until(page.mFinishTime);
        // Days are rounded up, so 25 hours read as 2. At 0 the count-down's own text stays.
        if (Store.GetResidueTime() is > 0 and var days) title.SetText("TimeBg/Time", $"活动倒计时：<color=#B8FF0F>{days}天</color>");
        // The pattern needs at least one character, so a null or empty name gives the general
        // slogan. Escaping keeps markup in a player's name from acting on the banner.
        var words = page.mLastLotteryName is [_, ..] winner ? $"上次大奖获得者：{RichText.Escape(winner)}" : "大奖等你来拿";
        foreach (var text in banner.Children) text.SetText("", words);
        ChangeBtnStatus();
    }

    void ChangeBtnStatus()
    {
        if (Store.SlotsData is not { } page) return;

        title.SetText("Ticks/Ticks", $"{page.mLotteryTime}");
        // Pairs by position, the single draw first. If the page lists fewer options, the remaining
        // buttons keep what they show.
        foreach (var (button, option) in drawButtons.Zip(page.mSlotsLotteryDataList))
        {
            // Tickets pay for a draw whole or not at all: with 7 held and 10 needed, the button
            // shows the full mPrice.
            var hasTickets = page.mLotteryTime >= option.mConsumeNum;
            if (option.mLotteryNum is 1 or 10) button.SetText("Text", option.mLotteryNum == 1 ? "抽奖" : "抽十次");
            button.SetText("Num", $"{(hasTickets ? option.mConsumeNum : option.mPrice)}");
            button.SetImage("Icon", hasTickets ? PriceIcons.Ticket : PriceIcon(option.mPriceType));
        }
    }

    // Not during a draw, whose prize the count would give away.
    void RefreshDiamonds()
    {
        if (!show.IsRunning && !IsLocked) ShowDiamonds(Diamonds);
    }

    void ShowDiamonds(double count) => title.SetText("Damionds/Damionds", new BigNum(count).Show(isCurrency: true));

    void ShowRecord()
    {
        if (show.IsRunning) return;

        // The panel opens at once with the stored record; the answer to this request reaches it
        // through Refresh.
        Store.SlotsSend(SlotsDao.AskRecord);
        recordPanel.Show();
    }

    void StartLottery(int optionId)
    {
        if (IsLocked) return;

        // Taken before the checks below, so a tap that leads to no draw also blocks the buttons
        // for a while.
        clickLock = Routines.Start(Scope, Lock());
        if (show.IsRunning || Store.SlotsData is not { } page) return;
        // Options count from 1 and the list from 0, so TenDraws, 2, takes the entry at 1.
        if (page.mSlotsLotteryDataList.ElementAtOrDefault(optionId - 1) is not { } option) return;

        if (page.mLotteryTime < option.mConsumeNum)
        {
            if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, option.mPrice)) return;
            // Only the display changes: 500 diamonds at a price of 100 read 400 before the server
            // has answered. The lock and then the show keep RefreshDiamonds from overwriting it.
            ShowDiamonds(Diamonds - option.mPrice);
        }
        Store.SlotsSend(SlotsDao.Draw, optionId);
    }

    // A draw that is refused or lost gets its diamonds back on the page when the lock ends.
    IEnumerator<Wait> Lock()
    {
        yield return Wait.Seconds(ClickLockSeconds);
        while (Store.AwaitsDraw) yield return Wait.NextFrame;
        Unlock();
    }

    void Unlock()
    {
        // The lock has to be gone first, or RefreshDiamonds would find the page locked and do
        // nothing. Lock itself also ends here, while its job is still in its last step.
        clickLock?.Cancel();
        RefreshDiamonds();
    }

    void EventLottery()
    {
        // A copy, because the store clears and refills its list at the next accepted draw, while
        // the callback below may still need these outcomes.
        List<LotteryData> outcomes = [.. Store.mGrade];
        // Both are built now, from the same outcomes. Showing the unseen set reports a first prize
        // among them to the server; showing the seen set does not.
        var (unseen, seen) = (Store.Prizes(reportsFirstPrize: true), Store.Prizes(reportsFirstPrize: false));
        ChangeBtnStatus();
        SoundExtension.PlayUISound(StartSound);
        // Play first cuts short a show that still runs, so the older draw's callback comes before
        // the new reels. DrawShow counts as ended before it calls back, which lets Unlock refresh
        // the diamonds.
        show.Play(LotteryStart(outcomes), isWhole =>
        {
            Unlock();
            if (isWhole) LotteryFinish(outcomes, seen);
            else Abandon(outcomes, unseen);
        });
    }

    IEnumerable<Wait> LotteryStart(List<LotteryData> outcomes)
    {
        // The switch is read before each pull, so skipping can begin in the middle of ten draws.
        // The position moves on as a pull starts, not when its reels stop.
        for (Store.mLotteryPos = 0; animation.IsOn && Store.mLotteryPos < outcomes.Count;)
        {
            foreach (var wait in machine.Pull(show.Scope, outcomes[Store.mLotteryPos++].mGrade)) yield return wait;
        }

        // Reached with outcomes left only when draws are skipped: switched off after 3 of 10, the
        // machine jumps to the tenth.
        if (Store.mLotteryPos < outcomes.Count) machine.Show(outcomes[^1].mGrade);
        Store.mLotteryPos = outcomes.Count;
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.SlotsFinish));
        // The pause belongs to the show, so the reels rest for half a second before the result
        // covers them, and the page stays busy until then.
        yield return Wait.Seconds(ResultPause);
    }

    /// <summary>
    /// A single outcome gets the result panel alone. Among several, the last first prize gets the
    /// panel, which is handed all the prizes to follow; grades 2, 1, 3, 1 pick the fourth. Without
    /// a first prize the popup shows them all.
    /// </summary>
    void LotteryFinish(List<LotteryData> outcomes, DrawPrizes prizes)
    {
        GMDebug.Log("游戏结束，展示结算页面");
        if (outcomes is [var only]) resultPanel.Show(only, following: null);
        else if (outcomes.FindLast(outcome => outcome.mGrade == LotteryData.First) is { } best) resultPanel.Show(best, prizes);
        else prizes.Show();
        GMNotification.Push(this, EventId_RefreshDiamond);
    }

    /// <summary>
    /// Sets the reels to the last outcome without motion. The prizes open a step later, when a
    /// closing page is gone, and not after a log-out.
    /// </summary>
    void Abandon(List<LotteryData> outcomes, DrawPrizes prizes)
    {
        if (outcomes is [.., var last]) machine.Show(last.mGrade);
        prizes.Show();
    }
}
