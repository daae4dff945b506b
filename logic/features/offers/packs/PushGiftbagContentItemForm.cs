/*
 * Draws one offered pack and starts its purchase. OpenForm keeps the pack in mData and redraws
 * sign, price, limit, time and goods from it and its table row, while the figure enters anew only
 * for another pack or a fresh opening. Init wires the button and the count-down once; both read
 * mData when they fire, so they concern the pack shown last. Removing an expired pack is left to
 * PushGiftbagDao.
 */
namespace Tavoro.Hotfix;

/// <summary>One gift pack, with the figure that offers it, its goods in two rows, its price and its time.</summary>
sealed class PushGiftbagContentItemForm(Node node) : ActivityBase(node)
{
    public const string Atlas = "Activity_PushGiftBag";

    const string Models = "Activity/PushGift/TSHD_";
    const int BrightAura = 240, DarkAura = 241, PackWithDarkAura = 50501;
    const int PrizeGlow = 206, OwnPicture = 5;
    const float GlowScale = 0.8f, Tenths = 10;

    static readonly CountdownFormat TimeFormat = new(CountdownStyle.TightWords, Ended: "", "礼包消失时间：<color=#00FF00>{0}</color>");

    readonly Node sign = node.Find("ContentNode/Image_Bg"), stage = node.Find("ContentNode/Image_Character");
    readonly Text limit = node.Find<Text>("ContentNode/Content/DescNode/Text_Tip");
    readonly Countdown countdown =
        new(node.Find<Text>("ContentNode/Content/DescNode/Text_CountDownTimer"), TimeFormat) { RepeatSeconds = float.PositiveInfinity };
    /// <summary>
    /// The layout decides how many icons each row has; UpdateRewardData divides the goods by these
    /// lengths.
    /// </summary>
    readonly UIGoodsItem[] top = IconsOf(node, "TopNode"), bottom = IconsOf(node, "BottomNode");

    GiftbagInfo mData = new();

    public Node BuyButton { get; } = node.Find("ContentNode/Btn_Buy1");

    /// <summary>The row of a pack; the table's first for one that has none.</summary>
    public static GMPurchasePushGiftbagInfo RowOf(GiftbagInfo pack) =>
        HotfixGameEntry.DataTable.Find<GMPurchasePushGiftbagInfo>(pack.mId)
        ?? HotfixGameEntry.DataTable.All<GMPurchasePushGiftbagInfo>()[0];

    /// <summary>Shows the <see cref="GiftbagInfo"/> that it is given.</summary>
    public override void OpenForm(object? userData)
    {
        var pack = (GiftbagInfo)userData!;
        // Compared before mData is replaced, or the ids would match every time. A refresh of the
        // same open pack thus leaves the figure undisturbed.
        var isAnother = !isOpen || pack.mId != mData.mId;
        base.OpenForm(userData);
        mData = pack;

        var row = RowOf(pack);
        ShowSign(row);
        ShowPrice();
        limit.Node.Active = pack.mLimitBuy != 0;
        limit.Value = $"限购{pack.mLimitBuy}次";
        countdown.Node.Active = row.HoldTime > 0;
        if (row.HoldTime < 1) GMDebug.Log("此礼包不限时长");
        countdown.Until(pack.mEndTimestamp);
        UpdateRewardData();
        if (isAnother) UpdateCharacter(row.CharactersIcon, row.CharactersItem);
    }

    protected override void Init()
    {
        BuyButton.OnClick("", OnBuy);
        // The lambda looks up mData on expiry, not now, when it is still the empty pack.
        countdown.Expired = () => PushGiftbagDao.Instance.GiftbagTimeOut(mData);
        FxDao.Instance.Play(stage.Find("Effect1"), BrightAura, order: 0, autoRecycle: false);
        FxDao.Instance.Play(stage.Find("Effect2"), DarkAura, order: 0, autoRecycle: false);
        stage.Find("CharacterPos/GD").GetOrAdd<Animator>().Play("offer/hover");
    }

    static UIGoodsItem[] IconsOf(Node page, string row) =>
        [.. page.Find($"ContentNode/Content/UIGoodsNode/{row}").Children.Select(cell => new UIGoodsItem(cell))];

    static void Fill(UIGoodsItem[] icons, IReadOnlyList<UIGoodsData> goods)
    {
        // A row without goods disappears as a whole, through the parent of its first icon.
        icons[0].Node.Parent!.Active = goods.Count > 0;
        // Icons are reused between packs, so those left over must be hidden: with 4 icons and 2
        // goods, the last two go.
        foreach (var icon in icons.Skip(goods.Count)) icon.Hide();
        foreach (var (icon, item) in icons.Zip(goods))
        {
            item.ShowName = true;
            icon.SetData(item);
            icon.SetExternalRect(PrizeGlow, GlowScale);
        }
    }

    void ShowSign(GMPurchasePushGiftbagInfo row)
    {
        ShowPicture("Image_Title/Image_TitleName", row.Name);
        ShowPicture("Image_TitleTopTipBg/Image_TitleTopTip", row.TitleTip);
        ShowPicture("Image_Bg/Image_TitleTip", row.Tip);
        sign.SetText("Image_TitleTopTipBg/Image_TitleTopTip/Text", row.HoldTime > 0 ? "限时" : "特惠");
        sign.SetText("Image_Title/Image_TitleName/Text", StringUtils.ConvertPlaceholderN(row.BtnName));
        // The price in tenths of the original one, rounded up to one decimal: 30 instead of 98
        // gives 100 * 30 / 98 = 30.6, rounded up to 31, shown as 3.1. Tenths is a float, so the
        // division keeps its fraction.
        sign.SetText("Image_Bg/Image_TitleTip/Text", $"{MathF.Ceiling(Tenths * Tenths * mData.mPrice / mData.mOriginalPrice) / Tenths}折");

        void ShowPicture(string path, string name)
        {
            // An empty name hides the picture and skips the loading, as there would be no sprite
            // to ask for.
            sign.SetActive(path, name.Length > 0);
            if (name.Length > 0) sign.SetImage(path, $"{Atlas}/{name}");
        }
    }

    void ShowPrice()
    {
        var isMoney = mData.mCurrencyType == GiftbagInfo.RealMoney;
        BuyButton.SetActive("MoneyText", isMoney);
        BuyButton.SetActive("DamiondsText", !isMoney);
        // Only the label of the pack's currency gets the price; the other is hidden and may keep
        // an older number.
        BuyButton.SetText(isMoney ? "MoneyText" : "DamiondsText", $"{mData.mPrice}");
        BuyButton.SetText("BrforeDiscount", $"(原价:{mData.mOriginalPrice}{(isMoney ? "元" : "钻石")})");
    }

    // As many as the lower row holds stand there alone; any other number begins in the upper one.
    void UpdateRewardData()
    {
        var goods = UiManager.Instance.SortReward(mData.mReward, isNormal: false);
        // With 3 icons above and 4 below, 4 goods all go below, 3 all stand above, and 6 are split
        // into 3 and 3.
        var above = goods.Count == bottom.Length ? 0 : Math.Min(goods.Count, top.Length);
        Fill(top, goods[..above]);
        Fill(bottom, goods[above..]);
    }

    void UpdateCharacter(int id, int item)
    {
        // Both auras have been playing since Init; here one is shown and the other hidden, by the
        // pack's id.
        stage.SetActive("Effect1", mData.mId != PackWithDarkAura);
        stage.SetActive("Effect2", mData.mId == PackWithDarkAura);

        var figure = stage.Find<Figure>("CharacterPos/Armature");
        figure.Load($"{Models}{id}");
        figure.Animator.Play("offer/step_in", fadeInSeconds: 0);

        stage.SetActive("CharacterPos/GD", item > 0);
        // An item of 0 shows nothing. OwnPicture takes a picture named after the pack's id; other
        // numbers name a picture that packs can share.
        if (item > 0)
            stage.Find<Image>("CharacterPos/GD/Item")
                .Load(item == OwnPicture ? $"{Atlas}/TSHD_xgt_tehuilibao_{mData.mId}" : $"{Models}Item_{item}");
    }

    void OnBuy()
    {
        // The pack may have left the offer since it was drawn, so it is looked up again by id. If
        // it is gone, the list is pulled anew and nothing is ordered; otherwise currency and price
        // come from the pack now held.
        if (PushGiftbagDao.Instance.GetGiftbagInfoById(mData.mId) is not { } pack) PushGiftbagDao.Instance.PullData();
        else if (pack.mCurrencyType == GiftbagInfo.RealMoney) MallDao.Instance.BuyChargeGoods(pack.mId);
        else MallDao.Instance.BuyMallGoods(GoodsSource.PushedPack, pack.mId, pack.mPrice, 1);
    }
}
