namespace Tavoro.Hotfix;

/// <summary>The game centre: the list of its games, and the exchange for the points that they earn.</summary>
public sealed class GameCenterForm(Node root) : UIBaseForm
{
    readonly GameCenterMenuForm menuForm = new(root.Find("Content/MenuForm"));
    readonly GameCenterExchangeForm exchangeForm = new(root.Find("Content/ExchangeForm"));
    readonly Nav nav = new(root.Find("Content/BottomNav"));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        nav.SetData(OnClickNav, new NavData(EnumSystemId.GameCenterGames), new NavData(EnumSystemId.GameCenterExchange));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        nav.OnClick(EnumSystemId.GameCenterGames);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        menuForm.Show(false);
        exchangeForm.Show(false);
    }

    void OnClickNav(EnumSystemId systemId)
    {
        exchangeForm.Show(systemId == EnumSystemId.GameCenterExchange);
        menuForm.Show(systemId == EnumSystemId.GameCenterGames);
    }
}
