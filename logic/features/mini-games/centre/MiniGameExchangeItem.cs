/*
 * Shows one array of exchange offers as a row in one of two layouts. Update picks the layout from
 * the first offer's reward count and hands each slot its offer or null; a slot given null hides
 * itself. A slot writes price, remaining count and button state from its own Data, and its
 * subclass adds the rewards.
 */
namespace Tavoro.Hotfix;

/// <summary>A line of the exchange: one offer of several rewards, or up to two offers of one.</summary>
sealed class MiniGameExchangeItem(Node node) : ItemRender<ExchangeData[]>(node)
{
    readonly Offer bigItem = new MiniGameExchangeItemBig(node.Find("BigContent"));
    readonly Offer smallItem1 = new MiniGameExchangeItemSmall(node.Find("SmallContent1"));
    readonly Offer smallItem2 = new MiniGameExchangeItemSmall(node.Find("SmallContent2"));

    public override void Update()
    {
        // Zero rewards count as big too, which keeps a first offer with an empty list away from
        // the small slot's mRewardList[0]. Data must hold at least one offer.
        var bigStyle = Data[0].mRewardList.Count != 1;
        bigItem.Show(bigStyle ? Data[0] : null);
        smallItem1.Show(bigStyle ? null : Data[0]);
        smallItem2.Show(Data.ElementAtOrDefault(1));
    }

    abstract class Offer : ItemRender<ExchangeData>
    {
        readonly Button exchangeButton;

        protected Offer(Node node) : base(node) => exchangeButton = node.OnClick("GetBtn", ExchangeReward);

        /// <summary>
        /// A negative count means no limit and passes; 0 fails, and so does an empty cost list.
        /// Only the first cost is checked.
        /// </summary>
        bool CanExchange => Data is { mCanExchange: not 0, mCostList: [var cost, ..] }
            && ArticleDao.Instance.ItemIsEnough(cost.mId, cost.nums, showTips: false);

        public void Show(ExchangeData? offer)
        {
            Node.Active = offer != null;
            if (offer != null) SetData(offer);
        }

        public override void Update()
        {
            Node.SetText("GetBtn/Num", new BigNum(Data.mCostList.FirstOrDefault()?.nums ?? 0).Show(isCurrency: true));
            Node.SetText("Progress", Data.mCanExchange < 0 ? "无限兑换" : $"可兑换{Data.mCanExchange}次");
            exchangeButton.SetDisable(!CanExchange);
        }

        void ExchangeReward()
        {
            // Asked again at the click, because the player's items may have changed since the
            // button was drawn.
            if (CanExchange) GameCenterDao.Instance.ExchangeReward(Data.mId);
        }
    }

    sealed class MiniGameExchangeItemBig(Node node) : Offer(node)
    {
        readonly ItemList<UIGoodsData> rewardList = new(node.Find("AwardScroll"), cell => new UIGoodsItem(cell));

        public override void Update()
        {
            base.Update();
            rewardList.Show(Data.mRewardList.Select(reward => new UIGoodsData(reward)));
        }
    }

    sealed class MiniGameExchangeItemSmall(Node node) : Offer(node)
    {
        readonly UIGoodsItem rewardItem = new(node.Find("UIGoodsItemBoxAd"));

        public override void Update()
        {
            base.Update();
            rewardItem.SetData(new(Data.mRewardList[0]));
        }
    }
}
