/*
 * Draws one privilege card as a two-sided row and keeps it in step with the store. Update fills
 * both sides from the card in VIPCardDao and its table row, then ShowOwnership sets what depends
 * on possession. A timer repeats that last part every second through CountDown, which also ends a
 * card whose time has run out. The buttons send requests and change nothing here; the row follows
 * once the store's card has changed.
 */
using static Tavoro.Hotfix.VIPCardContentData;

namespace Tavoro.Hotfix;

/// <summary>The row of a privilege card, known by its id: a summary with its button, and on the back its details.</summary>
sealed class VIPCardContent : ItemRender<int>
{
    /// <summary>
    /// Up to this many lines stay in the left column; a fifth starts the second one.
    /// </summary>
    const int LinesInColumn = 4;

    static readonly Vector2 DotOffset = new(-25, -25);

    readonly Node summary, details, awards;
    readonly RedDotUtil mRed;

    public VIPCardContent(Node node) : base(node)
    {
        (summary, details, mRed) = (node.Find("ContentNode1"), node.Find("ContentNode2"), new(node));
        awards = summary.Find("CurrAward");
        awards.OnClick("PaymentBtn", () => Cards.VIPCardSend(VIPCardDao.BuyCard, Data));
        awards.OnClick("GetAwardBtn", () => Cards.VIPCardSend(VIPCardDao.ClaimAward, Data));
        summary.OnClick("AwardTip/ViewDetailsBtn", () => StartAnim(isShow: false));
        details.OnClick("Button", () => StartAnim(isShow: true));
        node.Find("Saoguang/Clip/Light").GetOrAdd<Animator>().Play("offer/sweep");
    }

    static VIPCardDao Cards => VIPCardDao.Instance;

    /// <summary>
    /// Looked up anew at each use, because a list from the server replaces the stored objects. It
    /// is null until the card's group has arrived.
    /// </summary>
    VIPCardContentData? Card => Cards.GetVIPCardContentData(Data);

    bool IsTrial => Data == (int)VIPCardType.FreeCard;

    /// <summary>The picture of a card.</summary>
    public static string PictureOf(int id) => $"{GroundOf(id)}-4";

    /// <summary>
    /// Without a card or a table row it leaves the row as it was. Otherwise it also turns the row
    /// back to its summary, so a refresh closes open details.
    /// </summary>
    public override void Update()
    {
        if (Card is not { } card || HotfixGameEntry.DataTable.Find<GMPrivilegeCardInfo>(Data) is not { } row) return;

        ChangeUI(row);
        ShowAward("CurrDay", card.mCurrDayAward);
        ShowAward("EveryDay", card.mEveryDayAward);
        awards.SetActive("Nothing", card.mCurrDayAward.IsNullOrEmpty() && card.mEveryDayAward.IsNullOrEmpty());
        awards.SetActive("Perk", card.mType == AdvertGroup && card.mEveryDayAward.IsNullOrEmpty());
        // A price of 0 or less reads as free; 6 becomes ￥6.00.
        awards.SetText("PaymentBtn/Price", card.mPrice <= 0 ? "免费" : $"￥{card.mPrice:F2}");
        summary.SetText("AwardTip/Text", CardTexts.Summary(row));
        ShowDetails(CardTexts.Details(card, row));
        mRed.Init(RedDotOf(Data), DotOffset);
        summary.Active = true;
        details.Active = false;
        ShowOwnership(card);
    }

    /// <summary>
    /// The two named cards come first; of the rest, the life cards share one ground and the month
    /// cards another. PictureOf builds on this path, so the names of both pictures must change
    /// together.
    /// </summary>
    static string GroundOf(int id) => (VIPCardType)id switch
    {
        VIPCardType.FreeCard => "Activity_VIPCard/ka4",
        VIPCardType.RechargeSuperMonth => "Activity_VIPCard/ka2",
        _ => Cards.IsLifeCard(id) ? "Activity_VIPCard/ka1" : "Activity_VIPCard/ka3",
    };

    protected override void OnEnable() => Timers.Every(Scope, 1, CountDown);

    void ChangeUI(GMPrivilegeCardInfo row)
    {
        Node.SetImage("Bg", GroundOf(Data));
        summary.SetImage("BottomBg", PictureOf(Data));
        foreach (var side in (Node[])[summary, details]) side.SetText("Bg/TitleName/Text", row.Name);
    }

    void ShowDetails(string[] lines)
    {
        var columns = details.Find("Scroll View/Viewport/Content");
        // An odd line goes to the left: five lines split into three and two, while four all stay
        // left and "More" is hidden.
        var onTheLeft = lines.Length > LinesInColumn ? (lines.Length + 1) / 2 : lines.Length;
        columns.SetText("Text", string.Join('\n', lines[..onTheLeft]));
        columns.SetText("More", string.Join('\n', lines[onTheLeft..]));
        columns.SetActive("More", onTheLeft < lines.Length);
    }

    /// <summary>
    /// The name serves for the block and for the label inside it. The first reward alone is shown,
    /// and with no reward the block is hidden.
    /// </summary>
    void ShowAward(string name, string? rewards)
    {
        var first = Tool.GetRewards(rewards).FirstOrDefault();
        awards.SetActive(name, first != null);
        awards.SetText($"{name}/{name}", $"{first?.nums}");
    }

    void ShowOwnership(VIPCardContentData card)
    {
        var isOwned = card.mPossess == Owned;
        var isDaily = card.mType == AttributeGroup;
        var awardWaits = isOwned && !IsTrial && isDaily && card.mAllowGetAward == 0;
        // The trial can be started only from NotOwned, so an expired one offers no button. Any
        // other card can be bought whenever it is not owned, expired ones included.
        awards.SetActive("PaymentBtn", IsTrial ? card.mPossess == NotOwned : !isOwned);
        awards.SetActive("GetAwardBtn", awardWaits);
        awards.SetActive("GetFinish", isOwned && !IsTrial && !awardWaits);
        // A running trial has neither a button nor the finished mark, so its text takes the whole
        // width.
        awards.Find("Nothing").Width = IsTrial && isOwned ? awards.Width : awards.Find("CurrDay").Width;
        awards.SetText("Nothing/Text", isOwned ? "正在体验中" : "不花钱，试一试");
        awards.SetText("GetFinish/Text", isDaily ? "今日已领取" : "已购买");
        Node.SetActive("Saoguang", awardWaits);
        Node.SetText("CountDownTime/CountTime", isOwned && !Cards.IsLifeCard(Data) ? Cards.GetCountTime(Data) : CardTexts.Term(Data));
    }

    // The store asks for the list anew when a card with bonuses ends; in that list the trial is missing.
    void CountDown()
    {
        if (Card is not { } card) return;

        if (Cards.StartRefresh(Data))
        {
            if (IsTrial) GMDebug.Log("临时特权卡过期,移除特权卡作用");
            // CheckCardTime ends only cards with bonuses, so for an advert card this line is what
            // ends it. The object is the store's own, and once it is no longer Owned, StartRefresh
            // answers false in the next second.
            card.mPossess = IsTrial ? Expired : NotOwned;
        }
        ShowOwnership(card);
    }

    void StartAnim(bool isShow)
    {
        summary.Active = isShow;
        details.Active = !isShow;
        (isShow ? summary : details).GetOrAdd<Animator>().Play("offer/turn_up", fadeInSeconds: 0);
    }
}
