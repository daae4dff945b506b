/*
 * Shows the state that PropsDeliveryDao holds and passes the player's draws to it. Opening the
 * form subscribes to the store's event, asks for the state and meanwhile shows what is already
 * known. The answers come back through RefreshAllData: a new state redraws everything, while a
 * finished draw redraws the prices and, if it won, plays the burst before the prizes. The store's
 * IsWatched flag must be true just while the form is open, as it decides which of the two shows
 * the prizes.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The supply draw: the phase's chest, the goods that it features, and the buttons for one draw and for ten.</summary>
public sealed class PropsDeliveryForm(Node root) : UIBaseForm
{
    const int Ticket = 10083, MostRecommended = 5;
    const float TickSeconds = 2, SecondsBetweenRequests = 20;
    const float RaysTurnSeconds = 60, ChestLift = 16, ChestLiftSeconds = 1.6f;

    /// <summary>The lid flies open after the first, and the prizes come after both.</summary>
    const float LidSeconds = 0.2f, BurstSeconds = 0.25f;

    const int BurstEffect = 211;

    static readonly Vector2 BurstScale = new(3);

    readonly Node content = root.Find("ContentNode");
    readonly ChestModel chest = new(root.Find("ContentNode/Image_ThemeIcon"));
    /// <summary>
    /// Read before the tween first moves the chest; each step adds its lift to this fixed point, so
    /// the offsets do not pile up.
    /// </summary>
    readonly Vector2 chestRest = root.Find("ContentNode/Image_ThemeIcon").AnchoredPosition;
    readonly ButtonScripts one = new(root.Find("ContentNode/Content/ButtonNode/Button_One"));
    readonly ButtonScripts ten = new(root.Find("ContentNode/Content/ButtonNode/Button_Ten"));
    readonly GoodsStrip recommended = new(root.Find("ContentNode/Content/RewardNode/Scroll View"), MostRecommended) { IsCentred = true };
    readonly DrawShow show = new(isRunning => root.Find("ContentNode/Content/ButtonNode").IgnoresPointer = isRunning);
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
        Store.IsWatched = true;
        Events.On<int>(EventId_PropsDeliveryRefreshData, RefreshAllData);
        Events.On(EventId_CloseForm, ShutChest);
        Events.On(EventId_Article, ArticleEditor, UpdatePrices);
        Events.OnActivityEnded(PropsDeliveryDao.Activity, Close);

        Store.SendData(PropsDeliveryDao.AskState);
        UpdateData();
        chest.Rest();
        Timers.Every(Scope, TickSeconds, AskIfOver);
        Tween.Start(Scope, ChestLiftSeconds, lift => chest.Node.AnchoredPosition = chestRest + new Vector2(0, ChestLift * lift))
            .Eased(Ease.InOutSine).Looped(toAndFro: true);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        // From here on the store itself shows the prizes of a draw that is still unanswered.
        Store.IsWatched = false;
        show.CutShort();
    }

    static void Draw(int count, string logged)
    {
        GMDebug.Log(logged);
        Store.SendData(PropsDeliveryDao.Draw, count);
    }

    void RefreshAllData(int news)
    {
        if (news == PropsDeliveryDao.NewState)
        {
            UpdateData();
            return;
        }

        UpdatePrices();
        // A refused draw leaves Prizes null, so nothing plays. The local keeps this draw's prizes
        // for the callback, whatever the store's property holds by then.
        if (Store.Prizes is { } prizes) show.Play(Burst(), _ => prizes.Show());
    }

    IEnumerable<Wait> Burst()
    {
        chest.Burst();
        yield return Wait.Seconds(LidSeconds);
        // The effect starts 0.2 s after the lid and the prizes follow at 0.45 s; if no effect is
        // returned, the sequence still goes on.
        FxDao.Instance.Play(chest.Node, BurstEffect)?.Node.Scale = BurstScale;
        SoundExtension.PlayUISound(UiSound.Reveal);
        yield return Wait.Seconds(BurstSeconds);
    }

    // It stands open behind the prizes.
    void ShutChest()
    {
        // The event can also come from another form closing during a burst, which must not shut
        // the lid halfway.
        if (!show.IsRunning) chest.Rest();
    }

    void UpdateData()
    {
        if (Store.PropsDeliveryData is { } state)
        {
            // Phase 3 gives SLC_zhuti3 and SLC_zhuti3_open, so a phase needs both images. Before
            // the first answer the images stay as they are.
            var theme = $"Activity_PropsDelivery/SLC_zhuti{state.mActivityTime}";
            chest.Node.SetImage("Shut", theme);
            chest.Node.SetImage("Open", $"{theme}_open");
        }
        recommended.Show(Store.GetRecommendGoods().Take(MostRecommended));
        UpdatePrices();
    }

    void UpdatePrices()
    {
        var isFirst = Store.PropsDeliveryData is { mFirstLuckDraw: true };
        content.SetText("Prop1/Bg/Num", $"{ArticleDao.Instance.GetArticleCount(Ticket)}");
        content.SetActive("Content/ButtonNode/FirstTip", isFirst);
        // Only the single draw gets the halved price, and only in currency: 15 becomes 7, while
        // the number of tickets stays the same.
        one.SetData(new(PropsDeliveryDao.OneButton, () => Draw(1, "抽一次"), mShowTips: isFirst));
        ten.SetData(new(PropsDeliveryDao.TenButton, () => Draw(10, "抽十次")));
    }

    void AskIfOver()
    {
        // Without a state the comparison with null is false, so nothing is asked. The gate is
        // tried only once the phase is over, so earlier ticks do not use it up; after that it
        // spaces out the requests that a tick every 2 s would otherwise send.
        var isOver = GMTimeUtils.CurrentTimeMillis() >= Store.PropsDeliveryData?.mFefreshTimer;
        if (isOver && nextPhase.TryPass()) Store.SendData(PropsDeliveryDao.AskState);
    }
}
