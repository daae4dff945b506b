using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Shows on a CurrencyBar how much of an article the player holds, keeps that current, and leads to where there is more.</summary>
public sealed class CurrencyCommon : ItemRender<int>
{
    const float WidthBesideAdd = 120, WidthAlone = 150, RollSeconds = 0.5f, PulseStrength = 0.25f;

    readonly Image IconImg;
    readonly Text CostNum;
    readonly Node goAdd;

    GMRequireItemInfo? requireInfo;
    BigNum shown;
    Job? roll;

    /// <param name="addCallback">What the add button does in place of going to where the article is got.</param>
    public CurrencyCommon(Node node, int articleType, Action? addCallback = null) : base(node)
    {
        (IconImg, CostNum) = (node.Find<Image>("Bg/Icon"), node.Find<Text>("Bg/Num"));
        goAdd = node.OnClick("Bg/BtnAdd", addCallback ?? GotoStore).Node;
        SetData(articleType);
    }

    /// <inheritdoc cref="CurrencyCommon(Node, int, Action)"/>
    public CurrencyCommon(Node node, ArticleType articleType, Action? addCallback = null) : this(node, (int)articleType, addCallback)
    {
    }

    bool IsMoney => Data == (int)ArticleType.Money;

    public override void Update()
    {
        var icon = HotfixGameEntry.DataTable.Find<GMArticleInfo>(Data)?.Icon ?? "";
        IconImg.Node.Active = icon.Length > 0;
        UIUtils.ReplaceImageInAtlas(IconImg, icon);

        requireInfo = IsMoney ? null : HotfixGameEntry.DataTable.Find<GMRequireItemInfo>(Data);
        SetAdd(requireInfo != null);
        UpdateCount();
    }

    /// <summary>Shows or hides the add button; the amount takes the room that is left.</summary>
    public void SetAdd(bool set)
    {
        goAdd.Active = set;
        CostNum.Node.Width = set ? WidthBesideAdd : WidthAlone;
    }

    /// <summary>Shows the add button only to a player who has the mall.</summary>
    public void SetAddByMall() => SetAdd(SystemDao.Instance.SystemIsShow(EnumSystemId.Mall));

    /// <summary>Shows the amount at once.</summary>
    public void UpdateCount()
    {
        roll?.Cancel();
        IconImg.Node.Swell = 1;
        Write(HotfixGameEntry.Belongings.AmountOf(Data));
    }

    /// <summary>Goes to where the article is got, if there is such a place.</summary>
    public void GotoStore()
    {
        if (requireInfo != null) RequireItemForm.GoToSource(requireInfo);
    }

    // Both kinds of news, because the bar may be given another article while it is in sight.
    protected override void OnEnable()
    {
        Events.On(EventId_RefreshMoney, () => { if (IsMoney) UpdateCount(); });
        Events.On(EventId_Article, ArticleEditor, () => { if (!IsMoney) Roll(); });
        UpdateCount();
    }

    // Gold comes in all the time, so its number is always the true one.
    void Roll()
    {
        var (from, to) = (shown, HotfixGameEntry.Belongings.AmountOf(Data));
        if (from == to) return;

        roll?.Cancel();
        roll = Tween.Start(Scope, RollSeconds, part => Write(part < 1 ? from + (to - from) * part : to)).InRealTime();
        if (to > from) IconImg.Node.Pulse(PulseStrength, RollSeconds);
    }

    void Write(BigNum amount)
    {
        shown = amount;
        CostNum.Value = amount.Show(isCurrency: true);
    }
}
