namespace Tavoro.Hotfix;

/// <summary>A pack of diamonds; the further down its page it stands, the larger its heap.</summary>
sealed class MallDiamondItem : ItemRender<(int Index, PrizesData Item)>
{
    /// <summary>The ground of each line of three: the larger the packs, the warmer.</summary>
    static readonly string[] Grounds = ["Piece/offer_blue", "Piece/offer_violet", "Piece/offer_fire"];

    readonly Node content;

    public MallDiamondItem(Node node) : base(node)
    {
        content = node.Find("Content");
        content.OnClick("BtnBuy", OnBuy);
        content.OnClick("ImgBg", OnBuy);
    }

    public override void Update()
    {
        var goods = Data.Item;
        content.Find<Image>("ImgBg").Load(Grounds[Math.Min(Data.Index / 3, Grounds.Length - 1)]);
        content.SetText("TextName", goods.mName);
        content.SetText("BtnBuy/Text", Tool.GetCostStr(PrizesData.RealMoney, goods.Price));
        content.SetText("Amount", $"{goods.mPrizes.FirstOrDefault()?.nums}");
        UIUtils.ReplaceImageInAtlas(content.Find("IconImage"), goods.mIcon, setNativeSize: true);

        // What a first purchase adds comes after the pack's own diamonds.
        content.SetActive("DiscountImg", goods.mIsFirst);
        content.SetText("DiscountImg/Text", $"首次+{goods.mPrizes.Skip(1).Sum(bonus => bonus.nums)}");

        var heap = content.Find("Heap").Children;
        foreach (var (place, stone) in heap.Index()) stone.Active = heap.Count - place <= Data.Index;
    }

    /// <summary>The id of the goods on show.</summary>
    public int GetId() => Data.Item.mId;

    public void OnBuy() => MallDao.Instance.BuyChargeGoods(GetId());
}
