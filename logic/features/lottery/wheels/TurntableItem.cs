namespace Tavoro.Hotfix;

/// <summary>A cell of a wheel. A precious prize bears a mark, and turns grey when none of it is left.</summary>
sealed class TurntableItem(Node node) : ItemRender<TurntableRewardData>(node)
{
    const int EpicGlow = 220, LegendaryGlow = 221;

    readonly Node effect = node.Find("Effect");
    UIGoodsData? goods;
    FxItem? glow;

    public override void Update()
    {
        var prize = Data.mMallRspData;
        var reward = new RewardData(0, prize.mGoodsId, prize.mCount);
        var isGone = prize.mRare && Data.mSurplusLottery == 0;
        goods = new(reward);
        Node.SetImage("Bg", QualityLook.FrameOf(goods.Quality));
        Node.SetImage("Icon", goods.Icon);
        Node.SetText("Number", reward.GetBigNum().Show(isCurrency: false));
        Node.SetActive("Icon/PreciousTip", prize.mRare);
        UIUtils.SetGray(Node, isGone);
        ShowGlow(isGone ? 0 : goods.Quality switch { 3 => EpicGlow, 4 => LegendaryGlow, _ => 0 });
    }

    /// <summary>Plays an effect once, as the arrow lands on the cell.</summary>
    public void ShowSelectEff(int effectId) => FxDao.Instance.Play(Node, effectId);

    protected override void OnClickButton()
    {
        if (goods is { Gid: > 0 }) UiManager.Instance.ShowGoodsInfoForm(goods.Gid, goods);
    }

    void ShowGlow(int effectId)
    {
        glow?.Unspawn();
        effect.Active = effectId > 0;
        glow = effectId > 0 ? FxDao.Instance.Play(effect, effectId, order: 0, autoRecycle: false) : null;
    }
}
