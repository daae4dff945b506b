namespace Tavoro.Hotfix;

/// <summary>An offer of a festival's exchange: its price on the left, its goods on the right.</summary>
public sealed class FestivalExchangeItem : ItemRender<ExchangeItemData>
{
    readonly int mActivityId;
    readonly GoodsStrip cost, harvest;
    readonly Button mButton_Exchange;

    public FestivalExchangeItem(Node node, int activityId) : base(node)
    {
        mActivityId = activityId;
        cost = new(node.Find("CostScroll"), room: 1) { IsCentred = true };
        harvest = new(node.Find("HarvestScroll"), room: 1) { IsCentred = true };
        mButton_Exchange = node.OnClick("Button_Exchange", OnExchangeBtn);
    }

    /// <summary>Why the offer cannot be taken; null when it can.</summary>
    string? Obstacle => Data.IsUsedUp ? "剩余兑换次数不足" : Tool.GetRewards(Data.mCostReward).Exists(IsLacking) ? "可兑换道具数量不足" : null;

    public override void Update()
    {
        Node.SetText("Text_SurplusTimes", Data.mAllTimes < 1 ? "次数:无限" : $"次数:{Data.mSurplusTimes}/{Data.mAllTimes}");
        cost.Show(Tool.GetRewards(Data.mCostReward).Select(price => new UIGoodsData(price) { ShowCarry = true, ShowNumBg = true }));
        harvest.Show(Tool.GetRewards(Data.mHarvestReward).Select(goods => new UIGoodsData(goods)));
        mButton_Exchange.SetDisable(Obstacle != null);
    }

    static bool IsLacking(RewardData price) => price.mId > 0 && ArticleDao.Instance.GetArticleCount(price.mId) < price.nums;

    void OnExchangeBtn()
    {
        if (Obstacle is { } obstacle)
        {
            UiManager.Instance.ShowTips(obstacle);
            mButton_Exchange.Disable();
            return;
        }

        GMDebug.Log("请求兑换");
        FestivalExchangeDao.Instance.SendData(FestivalExchangeDao.Exchange, mActivityId, Data.mId);
    }
}
