/*
 * Draws the offer in a BuyData and carries out the player's choice. OnOpen keeps the offer in
 * data, which the button handlers and OnAdCounted read later. Buying checks the purchases left and
 * the player's coins before it runs the offer's callback; the advert is handed to AdDao by its
 * place. Either choice then closes the form.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Offers one purchase at a fixed price, and perhaps an advert in its place. Its data is a <see cref="BuyData"/>.</summary>
public sealed class BuyForm(Node root) : UIBaseForm
{
    readonly Node main = root.Find("Main");
    readonly CountedAdvertButton advert = new(root.Find<Button>("Main/Buttons/Ad"), "Count");

    /// <summary>
    /// Null until OnOpen has accepted an offer; the advert listener is added only after that.
    /// </summary>
    BuyData data = null!;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        main.OnClick("Buttons/Buy", OnClickBuy);
        main.OnClick("Buttons/Ad", OnClickAd);
        CloseOnClick("CommonBg1/Bg/Close");
        CloseOnClick("CommonBg1/Outside");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (Link.DataOf<BuyData>(userData) is not { } offer)
        {
            GMDebug.Error("BuyForm.OnOpen.link is error");
            CloseQuietly();
            return;
        }

        data = offer;
        Node.SetText("CommonBg1/Bg/Title/Text", data.title.IsNullOrEmpty() ? "购买道具" : data.title);
        ShowIcon("Item/Icon", data.buyArticle);
        main.SetText("Item/Num", $"x{data.buyArticleCount}");
        ShowIcon("Cost/Icon", data.costArticle);
        main.SetText("Cost/Text", $"{data.cost}");
        main.SetText("Left", $"购买剩余次数：{data.canBuyCount}/{data.canBuyMax}");
        UpdateButton();
        Events.On<int>(EventId_Ad, AdUpdateCount, OnAdCounted);
    }

    void ShowIcon(string path, GMArticleInfo? article)
    {
        // The icon is hidden if the article is unknown or names no image.
        main.SetActive(path, article is { Icon.Length: > 0 });
        main.SetImage(path, article?.Icon);
    }

    void OnAdCounted(int place)
    {
        // The event comes for other places as well, whose counts must not overwrite this one.
        if (place != data.adId) return;

        data.adCount = AdDao.Instance.GetLeftCount(place);
        UpdateButton();
    }

    void UpdateButton()
    {
        main.SetActive("Buttons/Ad", data.adId > 0);
        advert.Show(data.adCount);
    }

    void OnClickBuy()
    {
        // With a cost of 0 or less the tap does nothing, not even close the form.
        if (data.cost < 1) return;

        if (data.canBuyCount < 1)
        {
            UiManager.Instance.ShowTips("体力买断货了,明天再来吧");
        }
        else if (data.costArticle is { } coin && ArticleDao.Instance.ItemIsEnough(coin.Id, data.cost))
        {
            // The form itself changes neither the coins nor canBuyCount; that is left to the
            // callback. Too few coins or no purchases left keep the form open.
            data.buyCallback?.Invoke();
            CloseQuietly();
        }
    }

    void OnClickAd()
    {
        // Watching the advert does not run buyCallback.
        AdDao.Instance.PlayAd(data.adId);
        CloseQuietly();
    }
}
