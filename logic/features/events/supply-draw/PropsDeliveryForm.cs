using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The supply draw: the phase's chest, the goods that it features, and the buttons for one draw and for ten.</summary>
public sealed class PropsDeliveryForm(Node root) : UIBaseForm
{
    const int Ticket = 10083, MostRecommended = 5;
    const float TickSeconds = 2, SecondsBetweenRequests = 20;
    const float RaysTurnSeconds = 60, ChestLift = 16, ChestLiftSeconds = 1.6f;

    readonly Node content = root.Find("ContentNode"), chest = root.Find("ContentNode/Image_ThemeIcon");
    readonly Vector2 chestRest = root.Find("ContentNode/Image_ThemeIcon").AnchoredPosition;
    readonly ButtonScripts one = new(root.Find("ContentNode/Content/ButtonNode/Button_One"));
    readonly ButtonScripts ten = new(root.Find("ContentNode/Content/ButtonNode/Button_Ten"));
    readonly GoodsStrip recommended = new(root.Find("ContentNode/Content/RewardNode/Scroll View"), MostRecommended) { IsCentred = true };
    readonly RequestGate nextPhase = new(SecondsBetweenRequests);

    static PropsDeliveryDao Store => PropsDeliveryDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        content.OnClick("Button_Introduce", () => UiManager.Instance.ShowForm(UIFormId.PropsDeliveryIntroduceForm));
        content.OnClick("Button_Reward", () => UiManager.Instance.ShowForm(UIFormId.PropsDeliveryShowForm));
        _ = new CurrencyCommon(content.Find("Prop2"), ArticleType.Diamond);
        UiManager.Instance.AddLight(Node.Find("Rays"), direction: false, RaysTurnSeconds);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(EventId_PropsDeliveryRefreshData, RefreshAllData);
        Events.On(EventId_Article, ArticleEditor, UpdatePrices);
        Events.OnActivityEnded(PropsDeliveryDao.Activity, Close);

        Store.SendData(PropsDeliveryDao.AskState);
        UpdateData();
        Timers.Every(Scope, TickSeconds, AskIfOver);
        Tween.Start(Scope, ChestLiftSeconds, lift => chest.AnchoredPosition = chestRest + new Vector2(0, ChestLift * lift))
            .Eased(Ease.InOutSine).Looped(toAndFro: true);
    }

    static void Draw(int count, string logged)
    {
        GMDebug.Log(logged);
        Store.SendData(PropsDeliveryDao.Draw, count);
    }

    void RefreshAllData(int news)
    {
        if (news == PropsDeliveryDao.NewState) UpdateData();
        else UpdatePrices();
    }

    void UpdateData()
    {
        if (Store.PropsDeliveryData is { } state)
            UIUtils.ReplaceImageInAtlas(chest, $"Activity_PropsDelivery/SLC_zhuti{state.mActivityTime}");
        recommended.Show(Store.GetRecommendGoods().Take(MostRecommended));
        UpdatePrices();
    }

    void UpdatePrices()
    {
        var isFirst = Store.PropsDeliveryData is { mFirstLuckDraw: true };
        content.SetText("Prop1/Bg/Num", $"{ArticleDao.Instance.GetArticleCount(Ticket)}");
        content.SetActive("Content/ButtonNode/FirstTip", isFirst);
        one.SetData(new(PropsDeliveryDao.OneButton, () => Draw(1, "抽一次"), mShowTips: isFirst));
        ten.SetData(new(PropsDeliveryDao.TenButton, () => Draw(10, "抽十次")));
    }

    void AskIfOver()
    {
        var isOver = GMTimeUtils.CurrentTimeMillis() >= Store.PropsDeliveryData?.mFefreshTimer;
        if (isOver && nextPhase.TryPass()) Store.SendData(PropsDeliveryDao.AskState);
    }
}
