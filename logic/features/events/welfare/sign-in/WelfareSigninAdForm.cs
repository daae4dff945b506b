/*
 * Shows the gift of a missed day and two ways to get it. OnOpen stores the day and ShowCost the
 * price; the two click handlers use these fields, so both must be set before a tap.
 */
namespace Tavoro.Hotfix;

/// <summary>The choice between a price and an advert, to make up for the missed day that it is opened with.</summary>
public sealed class WelfareSigninAdForm(Node root) : UIBaseForm
{
    readonly Node panel = root.Find("Main/Ad");
    RewardData cost = new();
    int day;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg2/bgImage");
        CloseOnClick("Main/Ad/Close");
        panel.OnClick("Article", () => AdDao.Instance.UnlessPlaying(OnClickCost));
        panel.OnClick("Ad", OnClickAd);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        day = Link.DataOf<int>(userData);
        // A day outside the table, or one whose row names no gift, closes the form before anything
        // is drawn.
        if (SigninDao.Instance.GetDataByConfigDay(day)?.Gift is not { } gift)
        {
            CloseQuietly();
            return;
        }

        panel.SetImage("Bg/Image", gift.Icon);
        panel.SetText("Bg/Count", $"x{gift.StringNum}");
        ShowCost();
    }

    void ShowCost()
    {
        // If the costs are 2 of one item and 5 of another, and the player holds 1 and 5, the
        // second is chosen. If neither is covered the last is shown, and OnClickCost stops there.
        // The list must not be empty, as its last entry is read each time.
        cost = SigninDao.ChooseCost(ParamDao.Instance.SigninCost, ArticleDao.Instance.GetArticleCount);
        var price = new UIGoodsData(cost);
        panel.SetImage("Article/Icon", price.Icon);
        panel.SetText("Article/Text", price.Name);
        panel.SetText("Article/Num", $"{cost.nums}");
    }

    void OnClickCost()
    {
        if (!ArticleDao.Instance.ItemIsEnough(cost.mId, cost.nums)) return;

        // ReqEnter looks up the day's status itself and agrees to the price only for AdSignin.
        SigninDao.Instance.ReqEnter(day);
        CloseQuietly();
    }

    void OnClickAd()
    {
        AdDao.Instance.PlayAd(SigninDao.AdvertPlace, day);
        CloseQuietly();
    }
}
