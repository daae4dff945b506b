namespace Tavoro.Hotfix;

/// <summary>One of the goods in the rewards popup, and its ways to come into sight.</summary>
sealed class MallRewardArticleItemForm(Node node) : ItemRender<MallRspData>(node)
{
    /// <summary>The main type of the articles that carry their count in their name.</summary>
    const int CountInName = 44;

    const int RareEffect = 40201;
    const float PopSeconds = 0.05f, PopInterval = 0.025f;
    const float RevealPause = 0.1f, RevealSeconds = 0.3f, RevealScale = 2;

    /// <summary>From this quality on a prize shines even when it comes alone.</summary>
    const int Legendary = 4;

    /// <summary>From this quality on a rare find has a moment of its own. A new pet always has.</summary>
    const int Epic = 3;

    readonly UIGoodsItem icon = new(node.Find("UIGoodsItem"), UIGoodsItem.GlowByQuality);
    readonly Node rays = node.Find("Best");
    int quality;
    Job? entrance;

    /// <summary>What flies off as the window closes.</summary>
    public (Image Picture, bool IsGold) Parcel => (icon.Node.Find<Image>("Icon"), Data.mType == MallRspData.Gold);

    /// <summary>The goods as a find that gets a moment of its own.</summary>
    public PreciousFind Precious => PetDao.Instance.GetGMPetInfoByRaceID(Data.mType == PetRules.GoodsType ? Data.mId : 0) is { } pet
        ? new(pet.Name, pet.AssetsPath, pet.Quality) { IsHatched = true }
        : new(NameWithCount, icon.Data.Icon, Math.Max(quality, 1));

    // A find that comes alone is gone before the grid would show its count.
    string NameWithCount => icon.Data is { ShowNum: true, StringNum: not "1" } goods ? $"{goods.Name}x{goods.StringNum}" : icon.Data.Name;

    /// <summary>Whether it is unveiled before the others are seen.</summary>
    public bool HasMoment => Data.mRare && Precious is { IsHatched: true } or { Quality: >= Epic };

    public override void Update()
    {
        var goods = new UIGoodsData(Data.mId, Data.mGoodsId, Data.Amount.Show(isCurrency: false)) { ShowName = true };
        if (goods.ArticleInfo?.MainType == CountInName)
        {
            goods.Name = $"{goods.Name}x{goods.StringNum}";
            goods.ShowNum = false;
        }

        if (Data.IsPropsDelivery || Data.mQuality >= 1) goods.Quality = Data.mQuality;
        else if (goods.ArticleInfo is null && UserDao.Instance.IsNumABTest()) GMDebug.Error($"ArticleInfo表里没有找到对应的物品：{goods.Id}");
        quality = goods.Quality;
        icon.SetData(goods);
        ShowWhole();
    }

    /// <summary>Puts rays behind the first prize, unless it is a common one that came alone.</summary>
    public void Crown(bool isFirst, bool isAlone) => rays.Active = isFirst && (!isAlone || quality >= Legendary);

    /// <summary>Grows out of nothing, a step later than the one before it.</summary>
    public void PopIn(int index)
    {
        Node.Scale = Vector2.Zero;
        entrance = Tween.Start(Scope, PopSeconds, size => Node.Scale = new(size)).Delayed(index * PopInterval);
    }

    /// <summary>Falls into its place; the steps end when it lies there.</summary>
    public IEnumerable<Wait> Reveal()
    {
        yield return Wait.Seconds(RevealPause);

        SoundExtension.PlayUISound(UiSound.Reveal);
        entrance = Tween.Start(Scope, RevealSeconds, part =>
        {
            Node.Scale = new(float.Lerp(RevealScale, 1, part));
            Node.Alpha = part;
        });
        yield return Wait.Seconds(RevealSeconds);
    }

    /// <summary>Shows it whole, however far its reveal has come, and lets a rare one shine.</summary>
    public void EndReveal()
    {
        ShowWhole();
        if (!Data.mRare) return;

        FxDao.Instance.Play(icon.Node, RareEffect);
        SoundExtension.PlayUISound(UiSound.Shine);
    }

    void ShowWhole()
    {
        entrance?.Cancel();
        Node.Scale = Vector2.One;
        Node.Alpha = 1;
    }
}
