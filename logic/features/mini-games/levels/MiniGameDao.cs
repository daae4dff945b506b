using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Which level of the level game comes next, whether it is open yet, and its reward.</summary>
public sealed class MiniGameDao : BaseDao<MiniGameDao>
{
    /// <summary>How many rewards a claim after an advert pays.</summary>
    public const int AdMultiple = 3;

    /// <summary>The value of the answer to a claim that was paid.</summary>
    public const int Granted = 1;

    const int LevelsPerGame = 1000;

    /// <summary>The present game, which is also the id of its form.</summary>
    public int GameId { get; private set; }

    /// <summary>The level to play next, from 0.</summary>
    public int Level { get; private set; }

    /// <summary>The stage that opens that level; 0 when nothing is waited for.</summary>
    public int NextCheckLevel { get; private set; }

    /// <summary>A claim waits for its answer. It names no level, so a second one would be for the next.</summary>
    public bool IsClaiming => IsUnanswered(Command_GetMiniGameReward);

    static int MaxMapLevel => BattleDao.Instance.mBattleData.mMaxMapLevel;

    /// <summary>The id of a level's row in MiniGameInfo.</summary>
    public static int RowOf(int gameId, int level) => gameId * LevelsPerGame + level;

    public override void InitData()
    {
        On<NetArray<RewardData>?>(Command_PullMiniGameReward, rewards => Push(EventId_MiniGame, MiniGameShowReward, rewards ?? new()));
        OnError(Command_PullMiniGameReward,
            reply => Push(EventId_MiniGame, MiniGameShowReward, new NetArray<RewardData> { mError = reply.Error }));
        On<NetIntValue>(Command_GetMiniGameReward, RecClaim);
        OnError(Command_GetMiniGameReward, reply => RecClaim(new() { mError = reply.Error }));
        Events.On(EventId_BattleMaxLevelUpdate, EventFunction);
    }

    /// <summary>Takes the section of a new snapshot.</summary>
    public void InitData(IntKeyAndIntValue? data)
    {
        GameId = data?.mKey ?? 0;
        Level = data?.mValue ?? 0;
        RefreshCheckLevel();
    }

    /// <summary>Whether there is a next level, and the player has reached its stage.</summary>
    public bool MiniGamePlayable() => GetInfo(GameId, Level) is { } row && MaxMapLevel >= row.UnlockLevel;

    /// <summary>The row of a level; null for one that does not exist.</summary>
    public GMMiniGameInfo? GetInfo(int gameId, int level) =>
        level is >= 0 and <= LevelsPerGame ? HotfixGameEntry.DataTable.Find<GMMiniGameInfo>(RowOf(gameId, level)) : null;

    /// <summary>Reports the win, and asks what it pays.</summary>
    public void PullMiniGameReward() => Send(Command_PullMiniGameReward, new NetIntValue(GameId));

    /// <summary>Claims the reward of the present level. For any other the flow ends as if paid, and nothing is sent.</summary>
    public void GetMiniGameReward(bool isMulti, int level)
    {
        if (IsClaiming) return;
        if (level != Level)
        {
            Push(EventId_MiniGame, MiniGameGetReward, new NetIntValue(Granted));
            GMDebug.Log($"小游戏关卡校验不通过，不发放奖励{level}  {Level}");
            return;
        }

        GMDebug.Log($"发放奖励{level}");
        Send(Command_GetMiniGameReward, new GetMiniGameRewardData(GameId, isMulti ? AdMultiple : 0));
    }

    void RecClaim(NetIntValue reply)
    {
        if (reply is { mError: 0, Value: Granted })
        {
            Level++;
            RefreshCheckLevel();
        }
        Push(EventId_MiniGame, MiniGameGetReward, reply);
    }

    void EventFunction()
    {
        if (NextCheckLevel > 0 && MaxMapLevel >= NextCheckLevel) RefreshCheckLevel();
    }

    void RefreshCheckLevel()
    {
        NextCheckLevel = GetInfo(GameId, Level) is { } row && row.UnlockLevel > MaxMapLevel ? row.UnlockLevel : 0;
        Push(EventId_MiniGame, MiniGameRefresh);
    }

    /// <summary>The request of a claim.</summary>
    /// <param name="mValue">The game.</param>
    /// <param name="mMultiReward">0, or <see cref="AdMultiple"/> after an advert.</param>
    public readonly record struct GetMiniGameRewardData(int mValue, int mMultiReward);
}
