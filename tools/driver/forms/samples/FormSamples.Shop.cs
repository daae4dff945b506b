namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void PaymentForm() => UI.ShowPaymentForm(new("开通月卡", "确定现在开通吗？", () => { }));

    public void MallArticleForm() =>
        MallDao.Instance.ShowRewards(new([new() { mId = (int)ArticleType.Diamond, mType = 1, mCount = 5 }]));
}
