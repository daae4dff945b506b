/*
 * Draws one PrizesData as a card and carries out its purchase. The card and its button lead to
 * OnBuy, while a tap on one of the goods leads straight to Confirm; both paths end in Buy, which
 * chooses the MallDao request by cost type. The pointing finger is state shared with the page:
 * Update reads FocusId, and HideFinger clears it.
 */
namespace Tavoro.Hotfix;

/// <summary>The card of a gift pack, or of an offer on the box page.</summary>
sealed class MallGiftItem : ItemRender<PrizesData>
{
    const string PlainIcon = "Mall/dialog_baoxian_1";
    const int GoodsInSight = 3;
    const float FullPrice = 100, PercentPerTenth = 10;

    /// <summary>None on the box page, where nothing is pointed at.</summary>
    readonly MallGiftForm? AttachMallGiftForm;

    readonly Node content, GuideFinger, RedDotNode;
    readonly Button mBtnIcon, buyButton;
    readonly SoldStamp stamp;
    readonly ScrollView goodsView;
    readonly ItemList<UIGoodsData> mGoodsList;

    public MallGiftItem(Node node, MallGiftForm? form = null) : base(node)
    {
        (AttachMallGiftForm, content) = (form, node.Find("Content"));
        (GuideFinger, RedDotNode) = (content.Find("Guide"), node.Find("RedDotNode"));
        (mBtnIcon, buyButton) = (content.OnClick("ImgBg", OnBuy), content.OnClick("BtnBuy", OnBuy));
        stamp = new(node.Find("Sold"));
        goodsView = content.Find<ScrollView>("Scroll View");
        mGoodsList = new(goodsView.Node, cell => new UIGoodsItem(cell));
        mGoodsList.ScrollList.HorizontalCenter = true;
    }

    /// <summary>
    /// Only 0 means sold out; a negative limit leaves the goods on sale and hides the limit text.
    /// </summary>
    bool IsSoldOut => Data.mLimit == 0;

    bool IsFree => Data.mCostType == PrizesData.Free;

    /// <summary>
    /// A price of 0 reads as free whatever the cost type, whereas IsFree looks at the cost type
    /// alone.
    /// </summary>
    string PriceText => Tool.GetCostStr(Data.Price == 0 ? PrizesData.Free : Data.mCostType, Data.Price);

    /// <summary>The card and its button tell what the goods are paid with.</summary>
    (string Card, string Button) Colours => Data.mCostType switch
    {
        PrizesData.Free => ("green", "green"),
        PrizesData.RealMoney => ("red", "gold"),
        _ => ("violet", "violet"),
    };

    public override void Update()
    {
        var (card, button) = Colours;
        content.SetImage("Ground", $"Piece/offer_{card}");
        content.SetImage("BtnBuy", $"Piece/button_{button}");
        content.SetImage("IconImage", Data.mIcon.IsNullOrEmpty() ? PlainIcon : Data.mIcon);
        content.SetText("Title/Name", Data.mName);
        ShowPrice();
        ShowGoods();

        content.Grey = IsSoldOut;
        stamp.Show(GetId(), IsSoldOut);
        mBtnIcon.Interactable = !IsSoldOut;
        buyButton.Interactable = !IsSoldOut;
        // The dot needs a count of at least 1, so free goods with a negative limit do not show it.
        RedDotNode.Active = IsFree && Data.mLimit >= 1;
        // Set on every update, since the cell may now hold other goods. Without a page the left
        // side is null, which equals no id.
        GuideFinger.Active = AttachMallGiftForm?.FocusId == GetId();
        if (GuideFinger.Active) GuideFinger.GetOrAdd<Animator>().Play("hint_point");
    }

    /// <summary>The id of the goods on show.</summary>
    public int GetId() => Data.mId;

    /// <summary>Buys the goods; only a price in diamonds is confirmed first.</summary>
    public void OnBuy()
    {
        if (Data.mCostType == PrizesData.Diamonds) Confirm();
        else Buy(Data);
        // Needed after a direct Buy; Confirm has already hidden the finger by itself.
        HideFinger();
    }

    static void Buy(PrizesData goods)
    {
        var source = goods.mType == GiftPrizesData.BoxPage ? GoodsSource.BoxPage : GoodsSource.GiftPage;
        if (goods.mCostType == PrizesData.RealMoney) MallDao.Instance.BuyChargeGoods(goods.mId);
        else if (goods.mCostType == PrizesData.Diamonds) MallDao.Instance.BuyMallGoods(source, goods.mId, goods.Price, 1);
        else MallDao.Instance.RewardMallGoods(goods.mId, GoodsSource.GiftPage, 1);
    }

    void ShowPrice()
    {
        content.SetText("BtnBuy/Text", PriceText);
        content.SetActive("BtnBuy/DescText", Data.mLimit >= 0);
        content.SetText("BtnBuy/DescText", $"限购{Data.mLimit}次");
        // The discount is the percentage still to be paid: 85 shows as 8.5折, and 100 or more hides
        // the badge.
        content.SetActive("DiscountImg", Data.mDiscount < FullPrice);
        content.SetText("DiscountImg/DiscountText", $"{Data.mDiscount / PercentPerTenth}折");
    }

    void ShowGoods()
    {
        var icons = UiManager.Instance.SortReward(Data.mPrizes, isNormal: false);
        foreach (var icon in icons)
        {
            // The tap is taken over for the purchase, so the icon's own tips are switched off.
            // Sold-out goods get no action.
            icon.ShowTips = false;
            icon.ActFunc = IsSoldOut ? null : Confirm;
        }

        mGoodsList.ShowFromTop(icons);
        // Up to three goods are held still; more can be scrolled sideways.
        goodsView.Horizontal = icons.Count > GoodsInSight;
    }

    // The card may show other goods by the time the player has answered.
    void Confirm()
    {
        // Keeps the goods for the callback, as Data is replaced when the cell is given others. The
        // limit and the price text are read now, for the same goods.
        var goods = Data;
        // The row of the mall tab gives the dialog its title; without one the title is empty.
        var tab = HotfixGameEntry.DataTable.Find<GMSystemInfo>(goods.mType + GiftPrizesData.TabOffset);
        var limit = IsFree ? PrizesData.Unlimited : goods.mLimit;
        UiManager.Instance.ShowBuyGiftForm(goods.mPrizes, () => Buy(goods), limit, tab?.Name ?? "", PriceText);
        HideFinger();
    }

    void HideFinger()
    {
        // Only the card that shows the finger may clear the page's target; otherwise buying from
        // another card would lose it. Without clearing, the next Update would bring the finger
        // back.
        if (GuideFinger.Active) AttachMallGiftForm?.FocusId = 0;
        GuideFinger.Active = false;
    }
}
