namespace Tavoro.Hotfix;

/// <summary>
/// Says that the boss has won and shows the ways to grow stronger, in a strip beside which the fight goes on. A tap on it closes it, or
/// else its countdown.
/// </summary>
public sealed class BattleFailForm(Node node) : UIBaseForm
{
    const int CountdownSeconds = 6;

    static readonly (string Button, UIFormId Form)[] Ways =
    [
        ("BtnMercenary", UIFormId.MercenaryForm),
        ("BtnReincarnation", UIFormId.HeroForm),
        ("BtnMall", UIFormId.MallForm),
        ("BtnVip", UIFormId.VIPCardForm),
    ];

    readonly Text mTextAuto = node.Find<Text>("ContentNode/ImgLine/TextAuto");
    readonly Node strip = node.Find("ContentNode");
    readonly Vector2 overPedestals = node.Find("ContentNode").AnchoredPosition;
    int mSecond;

    protected override FormEntrance Entrance => FormEntrance.Rise;

    protected override float TapsCountAfter => TapGuard.Unasked;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("ContentNode");
        var buttons = Node.Find("ContentNode/ButtonNode");
        foreach (var (button, form) in Ways) buttons.OnClick(button, () => ToGoTo(form));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        AwaitPause(Node);
        Place();
        ShowAutoText(CountdownSeconds);
        Timers.Every(Scope, 1, () => ShowAutoText(mSecond - 1));
    }

    // A round that was asked for before may begin now, and needs the taps.
    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (Foreground.IsRoundRunning) CloseQuietly();
        else Place();
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.BattleFail;

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        BattleDao.Instance.HadBattleFail = false;
    }

    // On the edge of an open panel it is in the way of no purchase. On that of a full one it would hide the way back to the boss.
    void Place()
    {
        var isPanelFull = Foreground.PanelHeight > ParamDao.Instance.HomeFormHeight[0];
        var edge = isPanelFull ? Canvas.Height - strip.Height : Foreground.PanelHeight;
        strip.AnchoredPosition = overPedestals with { Y = Math.Max(overPedestals.Y, edge) };
    }

    void ShowAutoText(int seconds)
    {
        mSecond = seconds;
        if (seconds > 0) mTextAuto.Value = $"({seconds}s后自动退出)";
        else Close();
    }

    void ToGoTo(UIFormId formId)
    {
        UiManager.Instance.OnGotoForm(formId);
        Close();
    }
}
