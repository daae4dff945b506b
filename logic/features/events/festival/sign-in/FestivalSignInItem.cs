/*
 * Draws one day and offers the action that its state allows: a due day is claimed directly, a
 * missed one goes through OfferMakeUp to a form whose two buttons call back into DamiondsExchange
 * or AdExchange. Nothing here changes the day itself; the row shows a new state once
 * FestivalSignInDao has stored the server's answer and the page redraws.
 */
using static Tavoro.Hotfix.FestivalSignInItemData;

namespace Tavoro.Hotfix;

/// <summary>A day of a festival's sign-in: ahead, due, missed or claimed.</summary>
public sealed class FestivalSignInItem : ItemRender<FestivalSignInItemData>
{
    const int GoodsInView = 4;

    readonly GoodsStrip goods;
    readonly Node mButton_Get, mButton_SignIn;

    public FestivalSignInItem(Node node) : base(node)
    {
        goods = new(node.Find("Content/Scroll View"), GoodsInView) { NamesLoneGoods = true };
        // Data is read at the click, so the button claims the day that the row shows at that
        // moment.
        mButton_Get = node.OnClick("Content/Button_Get", () => Store.SendData(FestivalSignInDao.Claim, Data.mId)).Node;
        mButton_SignIn = node.OnClick("Content/Button_SignIn", () => OfferMakeUp(Data)).Node;
    }

    static FestivalSignInDao Store => FestivalSignInDao.Instance;

    /// <summary>Lets the player choose how to make up for a day.</summary>
    public static void OfferMakeUp(FestivalSignInItemData day) => UiManager.Instance.ShowForm(
        UIFormId.FestivalSigninAdForm,
        new FestivalSigninAdData(day.mReward, () => DamiondsExchange(day), () => AdExchange(day), day.mDiamonds));

    public override void Update()
    {
        FestivalHead.DressRow(Node, Store.GetFestivalTypr());
        goods.Show(Data.mReward);
        Node.ShowTierChest("Trough/View/Chest");
        Node.SetText("Title/Text_TitleName", Data.mContent);
        Node.SetActive("Due", Data.mState == Due);
        Node.SetActive("Content/FinishTran", Data.mState == Claimed);
        Node.SetActive("Content/WaitGet", Data.mState == Ahead);
        // At most one button shows: state 2 gives Button_Get, 3 gives Button_SignIn, and 1 and 4
        // give neither.
        mButton_Get.Active = Data.mState == Due;
        mButton_SignIn.Active = Data.mState == Missed;
    }

    static void DamiondsExchange(FestivalSignInItemData day)
    {
        // OfferMakeUp takes a day in any state, so the state is checked here before anything is
        // spent.
        if (day.mState != Missed) return;

        GMDebug.Log("这是钻石补签");
        // With too few diamonds nothing is sent and the form stays open, so the advert can still
        // be chosen.
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, day.mDiamonds)) return;

        Store.SendData(FestivalSignInDao.MakeUp, day.mId);
        UiManager.Instance.CloseFormIfOpen(UIFormId.FestivalSigninAdForm);
    }

    static void AdExchange(FestivalSignInItemData day)
    {
        if (day.mState != Missed) return;

        GMDebug.Log("这是广告补签");
        // No MakeUp request is sent on this path; the day's id goes along with the advert instead.
        AdDao.Instance.PlayAd(day.mAdId, day.mId);
        UiManager.Instance.CloseFormIfOpen(UIFormId.FestivalSigninAdForm);
    }
}
