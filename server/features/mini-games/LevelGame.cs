namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The pin game, level by level. The client plays it; the server keeps the next level and pays each win once.</summary>
static class LevelGame
{
    const int GameId = (int)UIFormId.PullStickForm;
    const int LevelLocked = 70002;

    /// <summary>Sets the level that the role plays next.</summary>
    public static void SetLevel(Player player, int level)
    {
        player.State<Progress>().Level = level;
        player.State<Progress>().IsWon = false;
    }

    [Snapshot(nameof(AllData.mMiniGameLevel))]
    static IntKeyAndIntValue Section(Player player) => new() { mKey = GameId, mValue = player.State<Progress>().Level };

    /// <summary>The client asks for the reward when it has won, so this is where a win becomes known.</summary>
    [Command(Command_PullMiniGameReward)]
    static NetArray<RewardData> Win(Player player, NetIntValue game)
    {
        Refusal.Unless(game.Value == GameId, ErrorCode.BadArgument);
        var progress = player.State<Progress>();
        var row = player.Tables.Find<GMMiniGameInfo>(MiniGameDao.RowOf(GameId, progress.Level));
        Refusal.Unless(row?.UnlockLevel <= Battle.Record(player).mMaxMapLevel, LevelLocked);
        progress.IsWon = true;
        return new(RewardOf(player, progress.Level));
    }

    [Command(Command_GetMiniGameReward)]
    static NetIntValue Claim(Player player, Claiming claim)
    {
        Refusal.Unless(claim is { mValue: GameId, mMultiReward: 0 or MiniGameDao.AdMultiple }, ErrorCode.BadArgument);
        var progress = player.State<Progress>();
        Refusal.Unless(progress.IsWon, ErrorCode.NotClaimable);

        var times = Math.Max(1, claim.mMultiReward);
        var rewards = RewardOf(player, progress.Level);
        Rewards.Give(player, rewards.Select(reward => new RewardData(reward.mId, reward.gid, reward.nums * times)));
        SetLevel(player, progress.Level + 1);
        return new(MiniGameDao.Granted);
    }

    static List<RewardData> RewardOf(Player player, int level)
    {
        var round = player.Tables.All<GMPullStickRewardInfo>();
        return Tool.GetRewards(round[level % round.Count].Reward);
    }

    sealed record Claiming(int mValue, int mMultiReward);

    [Saved("level-game")]
    sealed class Progress
    {
        public int Level;

        /// <summary>That level has been won, and its reward not yet taken.</summary>
        public bool IsWon;
    }
}
