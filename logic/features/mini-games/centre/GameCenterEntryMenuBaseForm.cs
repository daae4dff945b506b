/*
 * Lets the player start one game for a ticket or leave, and shows the game's ranking below.
 * OpenForm draws the ticket state and asks the server for the ranking and the ticket limit; the
 * replies come back as game centre events. A start goes from OnPlay to the server, and its answer
 * calls the main form's OnPlay, which swaps this page for the play page. While a countdown runs in
 * between, neither starting nor leaving works. One ranking reply feeds both tabs.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The menu page of a game: tickets, the way in and out, and below them its ranking and what that pays.</summary>
sealed class GameCenterEntryMenuBaseForm(Node node, GameCenterEntryBaseForm mainForm) : ActivityBase(node)
{
    /// <summary>
    /// Seconds for which a start blocks the buttons before the player is told that the network is
    /// poor.
    /// </summary>
    const float StartPatience = 5;

    /// <summary>The seconds between which a change of activities is followed by a request, so that not all players ask at once.</summary>
    const float SoonestRefresh = 5, LatestRefresh = 15;

    /// <summary>The lower area reaches up to this part of the page, or when expanded to so many units below its top.</summary>
    const float CollapsedShare = 0.35f, ExpandedTop = 400;

    /// <summary>
    /// Margins beside the ticket text. With the game open and 3 of 5 tickets held, they are 60 for
    /// the icon and 76 for the plus; at 5 of 5 the 76 falls to 12, and with the game closed both
    /// are 12.
    /// </summary>
    const float IconInset = 60, PlusInset = 76, PlainInset = 12;

    readonly Button enterButton = node.Find<Button>("EnterButton");
    readonly Node content = node.Find("Content");
    readonly GameCenterRankingBaseForm rankingForm = new(node.Find("Content/RankingForm"));
    readonly GameCenterRankingRewardBaseForm rewardForm = new(node.Find("Content/RewardForm"), mainForm.GameId);
    bool expandSize, canBuyTicket;
    Job? lockCountDown;

    /// <summary>
    /// Built on first use, because a field initializer can't refer to the instance fields
    /// rankingForm and rewardForm.
    /// </summary>
    TabbedPages Pages => field ??= new(
        Node.Find("Content/TagNode/TopNav"),
        (new(EnumSystemId.GameCenterRank), rankingForm), (new(EnumSystemId.GameCenterRankReward), rewardForm));

    /// <summary>A start has been asked for and not answered.</summary>
    bool Lock => lockCountDown is { IsRunning: true };

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshPlayable();
        SetSize(expand: false);
        CheckRanking();
        Pages.Choose();

        // Asked here already, so that the dialog that sells tickets needn't open with none left.
        GameCenterDao.Instance.CheckTicket((int)mainForm.TicketType, mainForm.GameId);
    }

    public override void CloseForm()
    {
        base.CloseForm();
        Pages.CloseAll();
    }

    protected override void Init()
    {
        _ = new Help(Node.Find("Help"), mainForm.HelpId);
        Node.OnClick("TicketNode", OnBuyTicket);
        Node.OnClick("Content/SizeSwitch", () => SetSize(!expandSize));
        Node.OnClick("EnterButton", () => UnlessLocked(OnPlay));
        Node.Find<Button>("ExitButton").Clicked += () => UnlessLocked(mainForm.Close);
    }

    protected override void AddEvent()
    {
        Events.On(EventId_GameCenter, MiniGameStart, mainForm.OnPlay);
        Events.On(EventId_GameCenter, RefreshTicket, RefreshPlayable);
        Events.On<NetKeyValue<int, GameFullRankingData>>(EventId_GameCenter, MiniGameRefreshRanking, TakeRanking);
        Events.On(ActivityEventType.RefreshActivityStatus, OnActivityChanged);
    }

    /// <summary>
    /// Buying needs an open game and fewer tickets than the table's maximum; entering needs an open
    /// game and at least one ticket. So at 0 of 5 only buying works, and at 5 of 5 only entering.
    /// </summary>
    void RefreshPlayable()
    {
        var open = ActivityDao.Instance.IsOpen(mainForm.GameId);
        var count = ArticleDao.Instance.GetArticleCount(mainForm.TicketType);
        var max = HotfixGameEntry.DataTable.Row<GMTicketInfo>((int)mainForm.TicketType).Max;
        canBuyTicket = open && count < max;

        Node.SetActive("TicketNode/AddIcon", canBuyTicket);
        Node.SetActive("TicketNode/TicketIcon", open);
        Node.Find("TicketNode/TicketText").Stretch(new(open ? IconInset : PlainInset, 0, canBuyTicket ? PlusInset : PlainInset, 0));
        Node.SetText("TicketNode/TicketText", open ? $"{count}/{max}" : "敬请期待");
        enterButton.SetDisable(!open || count <= 0);
    }

    /// <summary>
    /// Guards starting and leaving alike: a second start would ask to spend another ticket, and
    /// leaving would abandon the one already asked for.
    /// </summary>
    void UnlessLocked(Action action)
    {
        if (Lock) UiManager.Instance.ShowTips("请耐心等待");
        else action();
    }

    void OnPlay()
    {
        lockCountDown = Timers.After(Scope, StartPatience, GiveUpPatience);
        GameCenterDao.Instance.StartGame(mainForm.GameId);
    }

    /// <summary>
    /// The lock ends with the countdown, so AwaitStart takes over and keeps the player here until
    /// the start is answered.
    /// </summary>
    void GiveUpPatience()
    {
        UiManager.Instance.ShowTips("网络状态不佳");
        mainForm.AwaitStart();
    }

    void OnBuyTicket()
    {
        if (canBuyTicket) UiManager.Instance.ShowForm(UIFormId.MiniGameTicketForm, mainForm.TicketType);
    }

    void OnActivityChanged()
    {
        RefreshPlayable();
        Timers.After(Scope, Chance.Between(SoonestRefresh, LatestRefresh), CheckRanking);
    }

    void CheckRanking() => GameCenterDao.Instance.CheckMiniGameRanking(mainForm.GameId);

    void TakeRanking(NetKeyValue<int, GameFullRankingData> reply)
    {
        // The event carries the ranking of whichever game was asked about, hence the check of the
        // key. A reply without a ranking leaves the last one standing.
        if (reply.mKey != mainForm.GameId || reply.mValue is not { } ranking) return;
        rankingForm.SetData(ranking);
        rewardForm.SetPlayerClass(ranking.mPlayerRankData.mClass, ranking.mPlayerRankData.mScore);
    }

    void SetSize(bool expand)
    {
        expandSize = expand;
        // The second inset counts from the top: on a page 2000 high, the collapsed area starts at
        // 1300 and takes the lower 700, while the expanded one starts at 400 and takes 1600.
        content.Stretch(new(0, expand ? ExpandedTop : Node.Height * (1 - CollapsedShare), 0, 0));
        content.Find("SizeSwitch/Icon").Rotation = expand ? 0 : 180;
        GMNotification.Push(this, EventId_GameCenter, MiniGameRefreshSize);
    }
}
