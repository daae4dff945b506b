/*
 * Offers tower stamina for diamonds or an advert, and closes as soon as either is requested,
 * without waiting for the outcome. UpdateButton draws both offers from the stores, on opening and
 * again whenever the advert counts or the tower's info change.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>More stamina, for diamonds or for an advert.</summary>
public sealed class DragonTowerBuyForm(Node root) : UIBaseForm
{
    readonly Node offer = root.Find("Main/Buy");
    readonly CountedAdvertButton advert = new(root.Find<Button>("Main/Buy/Ad"));

    static DragonTowerDao Tower => DragonTowerDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg2/bgImage");
        CloseOnClick("Main/Buy/Close");
        offer.OnClick("Buy", OnClickBuy);
        offer.OnClick("Ad", OnClickAd);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Ad, AdUpdateCount, UpdateButton);
        Events.On(EventId_DragonTower, DragonTowerInfo, UpdateButton);
        UpdateButton();
    }

    void UpdateButton()
    {
        advert.Show(AdDao.Instance.GetLeftCount(DragonTowerDao.AdPlace));
        offer.SetText("Ad/Gain/Text", $"+{AdDao.Instance.GetAdReward(DragonTowerDao.AdPlace).Sum(reward => reward.nums)}");
        // Grey follows the purchases left today, not the player's diamonds; those are checked only
        // on the tap.
        offer.Find("Buy").Grey = Tower.LeftBuyPowerCount < 1;
        offer.SetText("Buy/Num", $"{Tower.GetBuyPowerCost(showTips: false)}");
        offer.SetText("Tips", $"钻石购买剩余次数：{Tower.LeftBuyPowerCount}/{Tower.MaxBuyPowerCount}");
    }

    void OnClickBuy()
    {
        var cost = Tower.GetBuyPowerCost(showTips: true);
        // A cost of 0 means that today's purchases are used up, and GetBuyPowerCost has by then
        // shown the tip itself.
        if (cost < 1 || !ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, cost)) return;

        Tower.ReqBuyPower(1);
        CloseQuietly();
    }

    void OnClickAd()
    {
        AdDao.Instance.PlayAd(DragonTowerDao.AdPlace);
        CloseQuietly();
    }
}
