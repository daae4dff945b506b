namespace Tavoro.Hotfix;

/// <summary>An offer of an exchange: its price on the left, its goods on the right.</summary>
public abstract class ExchangeOfferItem : ItemRender<ExchangeItemData>
{
    readonly GoodsStrip cost, harvest;
    readonly Button mButton_Exchange;

    protected ExchangeOfferItem(Node node) : base(node)
    {
        cost = new(node.Find("CostScroll"), room: 1) { IsCentred = true };
        harvest = new(node.Find("HarvestScroll"), room: 1) { NamesLoneGoods = true };
        mButton_Exchange = node.OnClick("Button_Exchange", OnExchangeBtn);
    }

    /// <summary>Why the offer cannot be taken; null when it can.</summary>
    string? Obstacle => Data.IsUsedUp ? "剩余兑换次数不足" : Tool.GetRewards(Data.mCostReward).Exists(IsLacking) ? "可兑换道具数量不足" : null;

    public override void Update()
    {
        Node.SetText("Text_SurplusTimes", Data.mAllTimes < 1 ? "次数:无限" : $"次数:{Data.mSurplusTimes}/{Data.mAllTimes}");
        cost.Show(Tool.GetRewards(Data.mCostReward).Select(price => new UIGoodsData(price) { ShowCarry = true }));
        harvest.Show(Tool.GetRewards(Data.mHarvestReward).Select(goods => new UIGoodsData(goods)));
        mButton_Exchange.SetDisable(Obstacle != null);
    }

    /// <summary>Asks the server for the offer, once.</summary>
    protected abstract void SendExchange();

    static bool IsLacking(RewardData price) => price.mId > 0 && HotfixGameEntry.Belongings.CountOf(price.mId) < price.nums;

    void OnExchangeBtn()
    {
        if (Obstacle is { } obstacle)
        {
            UiManager.Instance.ShowTips(obstacle);
            mButton_Exchange.Disable();
            return;
        }

        GMDebug.Log("请求兑换");
        SendExchange();
    }
}
