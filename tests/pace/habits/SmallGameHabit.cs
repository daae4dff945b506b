namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// Solves the pin levels that are open, plays each game of the centre once a day for a middling score, and trades the points.
/// </summary>
sealed class SmallGameHabit() : Habit(EnumSystemId.GameCenter, Daily)
{
    const int SecondsPerLevel = 15, SecondsPerGame = 45, Score = 600;

    static GameCenterDao Centre => GameCenterDao.Instance;

    protected override void Act()
    {
        var pins = MiniGameDao.Instance;
        DoWhile(pins.MiniGamePlayable, () =>
        {
            Game.Wait(SecondsPerLevel);
            Do(pins.PullMiniGameReward);
            pins.GetMiniGameReward(isMulti: true, pins.Level);
        }, most: 3);

        foreach (var game in Server.CentreGame.All.Where(game => IsOpen(game.Feature) && Held(game.Ticket) > 0))
        {
            Do(() => Centre.StartGame(game.Id));
            Game.Wait(SecondsPerGame);
            Do(() => Centre.FinishGame(game.Id, Score));
        }

        var reply = Game.Ask(Constant.SocketKey.Command_GetMiniGameExchangeList, new NetIntValue(GameCenterDao.Boxing));
        var offers = reply.Read<NetKeyValue<int, List<ExchangeData>>>().mValue!;
        var next = offers.Find(offer => offer.mCanExchange != 0 && IsWanted(offer.mRewardList));
        if (next is not null && Holds(next.mCostList)) Do(() => Centre.ExchangeReward(next.mId));
    }
}
