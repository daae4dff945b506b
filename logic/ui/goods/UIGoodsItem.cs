namespace Tavoro.Hotfix;

/// <summary>The icon of an item, on a GoodsCell or SmallCell: its frame, picture, count, name and glow. A click tells what it is.</summary>
public sealed class UIGoodsItem : ItemRender<UIGoodsData>
{
    /// <summary>In place of an effect id: the glow of whatever quality the icon shows.</summary>
    public const int GlowByQuality = -1;

    /// <summary>The side of the cell that the glows are made for.</summary>
    const float GlowSide = 168;

    const int LowestQualityWithRays = 4;
    const float PopSeconds = 0.26f, PopInterval = 0.08f, LongestPopDelay = 0.8f;
    const string EnoughColor = "#63CB16", LackingColor = "#FF2D17";

    static readonly int[] QualityGlows = [0, 0, 0, 203, 204, 207];
    static readonly Color[] NameColors = [.. new[] { 0xdfe5f1, 0x9df0a0, 0x8fd0ff, 0xdcaaff, 0xffd06a, 0xff9a80 }.Select(Color.Rgb)];

    readonly Image mBg, mIcon;
    readonly Text mNumber;
    readonly Text? mName;
    readonly Node? mNumBg, mEffect, rays;

    List<RewardData>? mRewardList;
    FxItem? glow;
    int wantedEffectId, mEffectId;

    /// <param name="effectId">Its glow, as for <see cref="SetExternalRect"/>.</param>
    public UIGoodsItem(Node node, int effectId = 0) : base(node)
    {
        (mBg, mIcon, mNumber) = (node.Find<Image>("Bg"), node.Find<Image>("Icon"), node.Find<Text>("Number"));
        (mName, mNumBg) = (node.TryFind<Text>("Name"), node.TryFind("NumberBg"));
        (mEffect, rays, wantedEffectId) = (node.TryFind("Effect"), node.TryFind("Rays"), effectId);
    }

    /// <summary>The look of a gift pack: the cell's child "GiftbagEffect", if it has one, plays anew with each entry.</summary>
    public bool IsGiftbag { get; init; }

    /// <summary>The quality shown, within those that have a frame.</summary>
    int Grade => Math.Clamp(Data?.Quality ?? 0, 0, Constant.ImgPath.GoodsFrame.Count - 1);

    /// <summary>One icon for each entry, as copies of a template cell.</summary>
    public static ItemGroup<UIGoodsData> Group(Node template, int effectId = GlowByQuality) =>
        new(template, cell => new UIGoodsItem(cell, effectId));

    /// <summary>Lets the icons of a group pop in one after another.</summary>
    public static void PopIn(ItemGroup<UIGoodsData> group)
    {
        foreach (var (place, item) in group.Items.Index())
        {
            var cell = item.Node;
            cell.Swell = 0;
            var delay = Math.Min(place * PopInterval, LongestPopDelay);
            Tween.Start(cell.Scope, PopSeconds, size => cell.Swell = size).Eased(Ease.OutBack).Delayed(delay).InRealTime();
        }
    }

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    /// <summary>Destroys the icon's node.</summary>
    public void Close() => Node.Destroy();

    public override void Update()
    {
        Show();
        mBg.Load(Constant.ImgPath.GoodsFrame[Grade]);
        UIUtils.ReplaceImageInAtlas(mIcon, Data.Icon);
        rays?.Active = Grade >= LowestQualityWithRays;
        UpdateName();
        UpdateCount();
        UpdateGlow();
        if (IsGiftbag && Node.TryFind("GiftbagEffect") is { } sparkle) Restart(sparkle);

        // An icon with nothing to say leaves the click to the row that it lies on.
        if (Node.Get<Button>() is { } button) button.Enabled = Node.TakesPointer = Data.ActFunc != null || Data.ShowTips;
    }

    /// <summary>With <paramref name="showList"/>, a click shows these rewards in place of the item's own details.</summary>
    public void ChangeShowInfo(bool showList, List<RewardData>? list) => mRewardList = showList ? list : null;

    /// <summary>Gives the icon the glow of an effect row, or with 0 takes it away. A list cuts the glow at its edges.</summary>
    public void SetExternalRect(int effectId = GlowByQuality, float scale = 1)
    {
        wantedEffectId = effectId;
        mEffect?.Scale = new(scale);
        UpdateGlow();
    }

    /// <summary>Does what a click does.</summary>
    public void ShowInfo()
    {
        if (mRewardList is [_, ..]) UiManager.Instance.ShowRewardGoodsForm(mRewardList);
        else if (Data?.ActFunc is { } act) act();
        else if (Data is { ShowTips: true } && Data.KnownId > 0) UiManager.Instance.ShowGoodsInfoForm(Data.KnownId, Data);
    }

    protected override void OnClickButton() => ShowInfo();

    static void Restart(Node effect)
    {
        effect.Active = false;
        effect.Active = true;
    }

    void UpdateName()
    {
        if (mName != null)
        {
            mName.Node.Active = Data.ShowName;
            mName.Value = Data.Name;
            mName.Color = NameColors[Grade];
        }
    }

    void UpdateCount()
    {
        mNumber.Node.Active = Data.ShowNum;
        mNumBg?.Active = Data.ShowNum && Data.ShowNumBg;

        var count = Data.StringNum is [_, ..] ? Data.StringNum : $"{Data.Num}";
        var isPrice = Data is { ShowCarry: true, Id: > 0 };
        (mNumber.Value, mNumber.Alignment) = isPrice ? ($"{Held()}/{count}", Alignment.Center) : (count, Alignment.Right);
    }

    string Held()
    {
        var owned = HotfixGameEntry.Belongings.CountOf(Data.Id);
        return $"<Color={(owned >= Data.Num ? EnoughColor : LackingColor)}>{new BigNum(owned).Show(isCurrency: true)}</Color>";
    }

    void UpdateGlow()
    {
        var effectId = wantedEffectId == GlowByQuality ? QualityGlows[Grade] : Math.Max(0, wantedEffectId);
        if (mEffect is null || effectId == mEffectId) return;

        glow?.Unspawn();
        mEffectId = effectId;
        mEffect.Active = effectId > 0;

        // At the cell's own order, so that its count, its marks and whatever covers it stay on top.
        glow = effectId > 0 ? FxDao.Instance.Play(mEffect, effectId, order: 0, autoRecycle: false) : null;
        glow?.Node.Scale = new(mEffect.Width / GlowSide);
    }
}
