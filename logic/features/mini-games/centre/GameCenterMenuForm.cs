using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page that lists the open games, each with the player's rank and best score.</summary>
sealed class GameCenterMenuForm(Node node) : ActivityBase(node)
{
    const int Entrance = 10;

    readonly ItemList<GameCenterMenuItem.Entry> gameList = new(node.Find("Scroll View"), cell => new GameCenterMenuItem(cell));
    List<int> gameOpenList = [];

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshGameList();
    }

    protected override void AddEvent()
    {
        Events.On(EventId_GameCenter, MiniGameAllGameRank, ShowGames);
        Events.On<int>(ActivityEventType.RefreshActivityStatus, OnActivityChanged);

        // The page stays open behind a game, and must not show the old best score after it.
        Events.On(EventId_GameCenter, MiniGameResult, RefreshGameList);
    }

    void RefreshGameList()
    {
        gameOpenList = ActivityDao.Instance.ClickActivityEnter(Entrance).ConvertAll(game => game.Id);
        GameCenterDao.Instance.CheckAllGameRank(gameOpenList);
        ShowGames();
    }

    void OnActivityChanged(int activityId)
    {
        if (ActivityDao.Instance.IsOpen(activityId)) RefreshGameList();
        else if (gameOpenList.Remove(activityId)) ShowGames();
    }

    void ShowGames() =>
        gameList.Show([.. gameOpenList.Select(id => new GameCenterMenuItem.Entry(id, GameCenterDao.Instance.OwnRank(id))), default]);
}
