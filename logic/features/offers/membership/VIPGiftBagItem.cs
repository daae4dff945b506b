/*
 * Shows one offer of the members' shop and handles a tap on it. Update first lets ShowPresent or
 * ShowPack fill in the texts; both end in ShowOffer, which derives mStatus from the player's grade
 * and what is left. The colours, the lock and the red dot then follow from that status, and
 * OnBuyBtn later decides by the same field.
 */
namespace Tavoro.Hotfix;

/// <summary>What a <see cref="VIPGiftBagItem"/> shows: the free present of the day, or a pack.</summary>
readonly record struct VIPGiftBagData(int mDataType, int mGiftBagId = 0)
{
    /// <summary>
    /// A present needs no pack id and leaves it at 0.
    /// </summary>
    public const int Present = 0, Pack = 1;
}

/// <summary>The card of the members' daily present, or of a pack; a tap claims or buys it, or says why not.</summary>
sealed class VIPGiftBagItem : ItemRender<VIPGiftBagData>
{
    const string Atlas = "Activity_VIPSystem";

    static readonly (Color Grade, Color Title, Color OldPrice) LiveColors = (Color.Rgb(0xfff99f), Color.Rgb(0x126096), Color.Rgb(0xff3600));
    static readonly (Color Grade, Color Title, Color OldPrice) SpentColors = (Color.Rgb(0xd5d5d5), Color.Rgb(0x505050), Color.White);
    static readonly Color mOldPriceNoColor = Color.Rgb(0xffe16a);

    readonly Node card, redPoint;
    readonly Text gradeLabel, title, oldPrice, price;
    readonly GoodsStrip goods;
    /// <summary>
    /// Waiting means that the grade is too low, Claimed that nothing is left. It is as old as the
    /// last Update, so a tap acts on what the player sees.
    /// </summary>
    ClaimState mStatus;

    public VIPGiftBagItem(Node node) : base(node)
    {
        (card, redPoint) = (node.OnClick("Image_Bg", OnBuyBtn).Node, node.Find("Image_RedPoint"));
        (gradeLabel, title) = (card.Find<Text>("Image_BgFrame/Text_VIPInfo"), card.Find<Text>("ContentNode/Text_Title"));
        (oldPrice, price) = (card.Find<Text>("Text_OldPrice"), card.Find<Text>("Text_NewPrice"));
        goods = new(card.Find("ContentNode/Scroll View")) { IsCentred = true };
    }

    static VipDao Vip => VipDao.Instance;

    bool IsPack => Data.mDataType == VIPGiftBagData.Pack;

    public override void Update()
    {
        // This must come before the rest, which reads the mStatus set here. If the pack or its row
        // is not found, the former texts and status stay.
        if (!IsPack) ShowPresent();
        else if (Vip.GetVIPGiftBagData(Data.mGiftBagId) is ({ } pack, { } row)) ShowPack(pack, row);

        var (isLocked, isSpent) = (mStatus == ClaimState.Waiting, mStatus == ClaimState.Claimed);
        title.Node.Active = !isLocked;
        oldPrice.Node.Active = IsPack && !isLocked;
        var colors = isSpent ? SpentColors : LiveColors;
        gradeLabel.Color = colors.Grade;
        title.Color = colors.Title.Pastel;
        oldPrice.Color = colors.OldPrice.Pastel;
        price.Color = isLocked ? mOldPriceNoColor : Color.White;
        card.Grey = isSpent;
        // Packs get no dot, even when they can be bought.
        redPoint.Active = !IsPack && !isLocked && !isSpent;
        card.SetActive("Image_Price", !isLocked);
        card.SetActive("TitleLabel", !isLocked);
        card.SetActive("Lock", isLocked);
        foreach (var icon in goods.Cells.Items.Cast<UIGoodsItem>()) icon.SetExternalRect(isSpent ? 0 : UIGoodsItem.GlowByQuality);
    }

    static string LimitName(VipGiftBagData pack) => pack.mLimitType == VipGiftBagData.Daily ? "每日限购" : "每周限购";

    static void Buy(VipGiftBagData pack, GMVipStoreInfo row)
    {
        // Diamonds and gold are spent through VipDao by the id of the row; any other cost type is
        // ordered from the mall by the pack's mBuyId.
        if (row.CostType is VipDao.ForDiamonds or VipDao.ForGold) Vip.SendData(VipDao.BuyPack, row.Id);
        else MallDao.Instance.BuyChargeGoods(pack.mBuyId);
    }

    void ShowPresent()
    {
        title.Value = "每日免费领取";
        card.SetImage("Image_Price", "Piece/button_green");
        goods.Show(Vip.VipData?.mEveryDayReward);
        // A player of grade 0 sees the present of VIP1, locked. While VipData is missing, the
        // present counts as not left.
        ShowOffer(Math.Max(Vip.VIPGrade, 1), isLeft: Vip.VipData is { mIsEveryDayReward: true }, "免费", "已领取");
    }

    void ShowPack(VipGiftBagData pack, GMVipStoreInfo row)
    {
        var (oldUnit, unit, colour) = row.CostType switch
        {
            VipDao.ForDiamonds => ("钻", "钻石", "violet"),
            VipDao.ForGold => ("金币", "金币", "violet"),
            _ => ("元", "元", "gold"),
        };
        card.SetImage("Image_Price", $"Piece/button_{colour}");
        // mLimitNum is what is left, so the text counts purchases: 3 left of 5 reads 2/5. Max
        // keeps the count from falling below 0 if more is left than the total.
        title.Value = $"{LimitName(pack)}({Math.Max(0, pack.mTotalBuyCnt - pack.mLimitNum)}/{pack.mTotalBuyCnt})";
        oldPrice.Value = $"(原价：{row.OldCost}{oldUnit})";
        goods.Show(row.EveryDayGift);
        ShowOffer(row.Type, isLeft: pack.mLimitNum >= 1, $"{row.Cost}{unit}", "售罄");
    }

    /// <summary>
    /// The grade is tested before the stock, so a sold-out pack above the player's grade still
    /// reads as locked. For a pack of grade 3, a player of grade 2 gets Waiting; at grade 3 it is
    /// Claimable with one left and Claimed with none.
    /// </summary>
    void ShowOffer(int grade, bool isLeft, string cost, string spent)
    {
        (mStatus, price.Value) = Vip.VIPGrade < Math.Max(grade, 1) ? (ClaimState.Waiting, $"未达到VIP{grade}")
            : isLeft ? (ClaimState.Claimable, cost)
            : (ClaimState.Claimed, spent);

        // Frame and tag follow the grade of the offer, not that of the player.
        var (frame, tag) = Vip.GetBgType(grade) switch
        {
            VipDao.HighestFrame => ("VIP_biankuang_02", "VIP_biaoqian_04"),
            VipDao.LowestFrame => ("VIP_biankuang_03", "VIP_biaoqian_03"),
            _ => ("VIP_biankuang_01", "VIP_biaoqian_05"),
        };
        gradeLabel.Value = $"VIP{grade}";
        card.SetImage("Image_BgFrame", $"{Atlas}/{frame}");
        card.SetImage("Image_BgFrame/Image_VIPInfoBg", $"{Atlas}/{tag}");
    }

    void OnBuyBtn()
    {
        var forms = UiManager.Instance;
        if (mStatus == ClaimState.Waiting) forms.ShowTips(IsPack ? "该礼包尚未解锁，请提升您的VIP等级" : "免费礼包尚未解锁，请提升您的VIP等级");
        else if (mStatus == ClaimState.Claimed) forms.ShowTips(IsPack ? "超过购买上限，无法购买" : "免费礼包已经领取，请明日再来");
        else if (!IsPack) Vip.SendData(VipDao.ClaimPresent);
        else if (Vip.GetVIPGiftBagData(Data.mGiftBagId) is ({ } pack, { } row))
            forms.ShowBuyGiftForm(Tool.GetRewards(row.EveryDayGift), () => Buy(pack, row), pack.mLimitNum, LimitName(pack), price.Value);
    }
}
