namespace Tavoro.Hotfix;

/// <summary>The game centre: the list of its games, and the exchange for the points that they earn.</summary>
public sealed class GameCenterForm(Node root) : UIBaseForm
{
    readonly TabbedPages pages = new(
        root.Find("Content/BottomNav"),
        (new(EnumSystemId.GameCenterGames), new GameCenterMenuForm(root.Find("Content/MenuForm"))),
        (new(EnumSystemId.GameCenterExchange), new GameCenterExchangeForm(root.Find("Content/ExchangeForm"))));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        pages.Choose();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        pages.CloseAll();
    }
}
