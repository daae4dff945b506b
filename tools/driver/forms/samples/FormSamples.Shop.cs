/*
 * Opens the payment, reward and purchase forms on made-up offers. The callbacks passed here are
 * empty, so confirming runs no further code of these samples.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void PaymentForm() => UI.ShowPaymentForm(new("开通月卡", "确定现在开通吗？", () => { }));

    public void MallArticleForm() =>
        MallDao.Instance.ShowRewards(new([new() { mId = (int)ArticleType.Diamond, mType = 1, mCount = 5 }]));

    public void BuyForm()
    {
        var offer = new BuyData("购买挑战次数", (int)ArticleType.WorldBossPower, cost: 50, canBuyCount: 3, canBuyMax: 5, null);
        // The advertisement fields are not among the constructor arguments used above, so they are
        // set before the offer is shown.
        offer.adId = 1011;
        offer.adCount = 3;
        UI.ShowForm(UIFormId.BuyForm, offer);
    }

    public void BuyGiftForm() =>
        UI.ShowBuyGiftForm([new(0, (int)ArticleType.Diamond, 30), new(0, 10013, 60), new(0, 10004, 3)], () => { }, 3, "每日限购", "125钻石");

    public void BuyGoodsForm() => UI.ShowBuyGoodsForm(new(10004, 10004, 1), _ => { }, limit: 0);
}
