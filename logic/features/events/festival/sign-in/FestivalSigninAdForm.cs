namespace Tavoro.Hotfix;

/// <summary>What <see cref="FestivalSigninAdForm"/> shows, and what its two buttons do.</summary>
/// <param name="mCurrencyNum">The price in diamonds.</param>
public sealed record FestivalSigninAdData(string mReward, Action mDamiondsAct, Action mAdAct, int mCurrencyNum);

/// <summary>The choice between diamonds and an advert, to make up for a missed day of a festival.</summary>
public sealed class FestivalSigninAdForm(Node root) : UIBaseForm
{
    const int GoodsInView = 5;

    readonly GoodsStrip goods = new(root.Find("Main/Scroll View"), GoodsInView) { IsCentred = true };
    FestivalSigninAdData? mData;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Main/Button_Damionds", () => AdDao.Instance.UnlessPlaying(() => mData?.mDamiondsAct()));
        Node.OnClick("Main/Button_Ad", () => mData?.mAdAct());
        CloseOnClick("Main/Button_Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        mData = Link.DataOf<FestivalSigninAdData>(userData);
        Node.SetText("Main/Button_Damionds/Num", $"{mData?.mCurrencyNum}");
        goods.Show(mData?.mReward);
        UIGoodsItem.PopIn(goods.Cells);
    }
}
