/*
 * Shows the phase that runs and leads into its fight. UpdateUIFormId compares the DAO's phase with
 * currId; on a change it asks for fresh info, sets the pictures and the boss, and ends in
 * UpdateInfo, which runs again when the answer arrives. UpdateInfo draws the time and the first
 * places and leaves score, challenges and gauges to UpdateCounts, which also follows changes in
 * articles. Entering takes a round trip: OnClickEnter sends the start, and the server's answer
 * opens the fight's form in EnterFight.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The world boss's hub: the phase that runs, the four powers, the first of the rankings, and the way into the fight.</summary>
public sealed class WorldBossForm : UIBaseForm
{
    const float StartGuardSeconds = 3;

    /// <summary>At midnight one phase closes a moment before the other opens.</summary>
    const float HandOverSeconds = 0.25f;

    readonly Node main;
    readonly Node[] waiting;
    readonly Organism boss;
    readonly PlayerLabel firstRole;
    readonly Countdown timeOut;
    readonly WorldBossProItem[] proItems;
    readonly RequestGate startGate = new(StartGuardSeconds);
    /// <summary>
    /// The phase that is drawn now, 0 for none. UpdateUIFormId redraws only when it changes.
    /// </summary>
    int currId;

    public WorldBossForm(Node root)
    {
        main = root.Find("Main");
        // One ring for each card of the first places; they stay active until the DAO knows how
        // things stand.
        waiting = [.. main.Find("First").Children.Select(card => WaitingRing.PlaceIn(card.Find("Waiting")))];
        (boss, firstRole) = (new(main.Find("Bg/Boss/Organism")), new(main.Find("First/Left/Content")));
        timeOut = new(main.Find<Text>("Title/TimeOut"));
        proItems = [.. main.Find("Pro").Children.Select(gauge => new WorldBossProItem(gauge))];
    }

    protected override FormEntrance Entrance => FormEntrance.None;

    static WorldBossDao Boss => WorldBossDao.Instance;

    static ParamDao Rules => ParamDao.Instance;

    static UiManager Forms => UiManager.Instance;

    /// <summary>
    /// Both null and an entry with id 0 count as a vacant place.
    /// </summary>
    static bool HasFirstRole => Boss.FirstRole is { mRoleId: > 0 };

    static bool HasFirstUnion => Boss.FirstUnion is { mUnionId: > 0 };

    bool IsSealing => currId == WorldBossDao.Sealing;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Main/BtnClose");
        main.OnClick("Link/Rank", () => Forms.ShowForm(UIFormId.WorldBossRank));
        main.OnClick("Link/Turntable", () => Forms.ShowForm(UIFormId.WorldBossTurntable));
        main.OnClick("Model/BtnHelp", () => Forms.ShowForm(UIFormId.WorldBossHelp));
        main.OnClick("First/Left", () => ShowRanking(EnumSystemId.WorldBossPlayerRank, HasFirstRole));
        main.OnClick("First/Right", () => ShowRanking(EnumSystemId.WorldBossUnionRank, HasFirstUnion));
        main.OnClick("Enter", OnClickEnter);
        main.OnClick("Enter/CountBg/BtnAdd", OnClickAdd);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Article, ArticleEditor, UpdateCounts);
        Events.On(EventId_WorldBoss, WorldBossInfo, UpdateInfo);
        // A fight may have changed the best damage and the first places, so they are asked for
        // again.
        Events.On(EventId_WorldBoss, WorldBossEnd, Boss.ReqInfo);
        Events.On<int>(EventId_WorldBoss, WorldBossStart, EnterFight);
        // Read in the gap between the two phases, Phase would be 0 and the hub would close itself;
        // the delay lets the next one open first.
        Events.On(ActivityEventType.RefreshActivityStatus, () => Timers.After(Scope, HandOverSeconds, UpdateUIFormId));
        // Forgets the phase of the last opening. Otherwise an unchanged phase would end
        // UpdateUIFormId early, with no request and no redraw.
        currId = 0;
        UpdateUIFormId();
    }

    static void ShowRanking(EnumSystemId page, bool hasFirst)
    {
        if (hasFirst) Forms.ShowForm(UIFormId.WorldBossRank, page);
    }

    /// <summary>
    /// An unanswered purchase is checked first, because its answer changes PowerBuyCount, on which
    /// both the price and the number left rest. With a limit of 5 and 5 bought, none is left and
    /// the offer is not shown.
    /// </summary>
    static void OnClickAdd()
    {
        var (left, most) = (Boss.LeftBuyCount, Rules.GetWorldBossBigChallengeCount(isFree: false));
        var offer = new BuyData("购买挑战次数", (int)ArticleType.WorldBossPower, Boss.BuyCost, left, most, Boss.ReqBuyPower);
        if (Boss.IsBuying) Forms.ShowTips("点击过快请稍后");
        else if (left < 1) Forms.ShowTips("挑战次数已售罄");
        else Forms.ShowForm(UIFormId.BuyForm, offer);
    }

    void UpdateUIFormId()
    {
        var before = currId;
        currId = WorldBossDao.Phase;
        if (currId == 0) CloseQuietly();
        if (currId == 0 || currId == before) return;

        Boss.ReqInfo();
        main.SetImage("Bg/Bg/Image", IsSealing ? "WorldBoss/SJBOSS_bg2" : "WorldBoss/SJBOSS_bg1");
        main.SetImage("Model/Title", IsSealing ? Rules.WorldBossBigName : Rules.WorldBossSmallName);
        main.SetText("Model/Title/Text", IsSealing ? "深渊封印" : "深渊降临");
        main.SetActive("Enter/CountBg/BtnAdd", IsSealing);
        boss.SetData(Boss.ModelId[IsSealing ? 0 : 1], isFront: true);
        boss.Animation?.Play("appear_1", fadeInSeconds: 0);
        // Draws at once from what the DAO already holds; the answer to ReqInfo brings a second
        // pass through the WorldBossInfo event.
        UpdateInfo();
    }

    void UpdateInfo()
    {
        UpdateTime();
        foreach (var ring in waiting) ring.Active = !Boss.IsKnown;
        main.SetActive("Link/Rank", HasFirstRole || HasFirstUnion);
        main.SetActive("Damage", IsSealing && Boss.IsKnown);
        main.SetText("Damage/Text", $"最高伤害：{Boss.SumDamage}");
        // ShowFirst stands first in the condition because it must run for a vacant place too: it
        // also switches the card between its content and its vacant sign.
        if (ShowFirst("Left", HasFirstRole, Boss.FirstRole?.mDamage) != null && Boss.FirstRole is { } role)
            firstRole.Show(HeroInfo.Of(role));
        if (ShowFirst("Right", HasFirstUnion, Boss.FirstUnion?.mDamage) is { } guild)
        {
            guild.SetTotem("Head/Head", Boss.FirstUnion!.mTotem);
            guild.SetText("NameInfo/Text", RichText.Escape(Boss.FirstUnion.mUnionName));
        }

        UpdateCounts();
    }

    /// <summary>Gives the content of a card, unless its place is vacant.</summary>
    Node? ShowFirst(string side, bool isTaken, int? damage)
    {
        var content = main.Find($"First/{side}/Content");
        // The vacant sign waits for the server's word, so that a place is not called empty while
        // its ring still turns.
        main.SetActive($"First/{side}/Null", !isTaken && Boss.IsKnown);
        content.Active = isTaken;
        content.SetText("Damage", $"最高伤害：{damage}");
        return isTaken ? content : null;
    }

    void UpdateTime()
    {
        var end = ActivityDao.Instance.EndOf(currId);
        timeOut.Format = CountdownFormat.DownToOne with { Frame = IsSealing ? "深渊领主封印倒计时：{0}" : "深渊领主降临倒计时：{0}" };
        // An activity without an end hides the count-down.
        timeOut.Node.Active = end != null;
        timeOut.Until(end);
    }

    void UpdateCounts()
    {
        var articles = ArticleDao.Instance;
        var most = IsSealing ? Rules.GetWorldBossBigChallengeCount(isFree: true) : Rules.WorldBossSmallChallengeCount;
        main.SetText("Score/Text", $"{articles.GetArticleCount(ArticleType.WorldBossScore)}");
        main.SetText("Enter/CountBg/Num", $"挑战次数：{articles.GetArticleCount(ArticleType.WorldBossPower)}/{most}");
        // Gauges and powers are paired by position, so the children of "Pro" must stand in the
        // order of WorldBossRules.Powers.
        foreach (var (gauge, power) in proItems.Zip(WorldBossRules.Powers)) gauge.SetData(power);
    }

    void OnClickEnter()
    {
        // The gate is looked at first and passed last. A tap during the wait thus ends before the
        // article check, and a tap without a challenge left does not use up the gate.
        if (!startGate.IsOpen || !ArticleDao.Instance.ItemIsEnough(ArticleType.WorldBossPower, 1) || !startGate.TryPass()) return;

        Boss.ReqStart();
        StayUntilAnswered(Constant.SocketKey.Command_WorldBossStart);
    }

    // The server says which has begun: by the time of its answer, midnight may have brought the other.
    void EnterFight(int phase)
    {
        // The answer has come, so the gate need not wait out its three seconds.
        startGate.Open();
        // The phase's number is also the id of its form, so the server's answer decides which
        // fight opens.
        Forms.ShowForm((UIFormId)phase);
        CloseBehind((UIFormId)phase);
    }
}
