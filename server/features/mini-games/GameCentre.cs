/*
 * Runs a round from ticket to prize. Start takes a ticket and notes the time; Finish uses up that
 * note, checks the score against the time played, then records it and pays points, so it needs a
 * Start of the same game first. Scores are kept by game and week, and the ranking commands build a
 * board from them on request. Settle does the same for a period that has ended, and mails the
 * prizes.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The games of the centre: one score for each ticket, points for the score, and a weekly board that pays by percent.</summary>
static class GameCentre
{
    const int ScoreRefused = 70003;

    [Command(Command_PlayMiniGame)]
    static NetIntValue Start(Player player, NetIntValue gameId)
    {
        var game = CentreGame.Of(gameId.Value);
        GameTickets.Spend(player, game);
        // One start is kept for each game, so a second Start replaces the time, and both rounds
        // together allow one score.
        player.State<Rounds>().StartedAt[game.Id] = player.Now;
        return new(game.Id);
    }

    [Command(Command_PushMiniGameScore)]
    static NetIntValue Finish(Player player, IntKeyIntValue result)
    {
        var (game, score) = (CentreGame.Of(result.mKey), result.mValue);
        // Removing the start while reading it means that a second push for the same round finds
        // nothing and is refused.
        Refusal.Unless(player.State<Rounds>().StartedAt.Remove(game.Id, out var start), ScoreRefused);
        // With a pace of 100|10, a round of 30 seconds allows 100 + 10 * 30 = 400, so 401 is
        // refused.
        Refusal.Unless(score >= 0 && score <= game.HighestScore(player.World, Math.Max(0, player.Now - start)), ScoreRefused);

        // Outside a window the score reaches no board, but the points below are still paid.
        if (Calendar.Window(player, game.Id) is { } week) Scores.Raise(player, game.Id, week, score);
        var points = game.PointsFor(player.World, score);
        Inventory.Give(player, ArticleType.MiniGamePoint, points);
        return new(points);
    }

    [Command(Command_CheckMiniGameRanking, ReadOnly = true)]
    static NetKeyValue<int, GameFullRankingData> Ranking(Player player, NetIntValue gameId)
    {
        var game = CentreGame.Of(gameId.Value);

        // The menu asks for this as it opens, and must not wait for the next heartbeat to show its tickets.
        GameTickets.Grow(player, game);
        var board = BoardOf(player, game);
        // ToList builds the rows inside Look; a lazy Select would run only after it had returned.
        var rows = player.World.Look(() =>
            board.Top.Select(place => RowOf(player.World.FindPlayer(place.Id)!, board, place)).ToList());
        return new(game.Id, new() { mPlayerRankData = OwnRow(player, board), mRankList = rows });
    }

    [Command(Command_CheckAllGameRank, ReadOnly = true)]
    static NetArray<NetKeyValue<int, GameRankingData>> OwnRows(Player player, NetArray<int> gameIds) => new(
        CentreGame.All.Where(game => gameIds.Items.Contains(game.Id))
            .Select(game => new NetKeyValue<int, GameRankingData>(game.Id, OwnRow(player, BoardOf(player, game)))));

    [Command(Command_CheckMiniGameRankingReward, ReadOnly = true)]
    static GameRankingRewards Prizes(Player player, NetIntValue gameId) => new()
    {
        mKey = gameId.Value,
        mValue = CentreGame.Of(gameId.Value).Tiers(player.World)
            .ConvertAll(tier => new NetKeyValue<int, List<RewardData>>(tier.Percent, Tool.GetRewards(tier.Reward))),
    };

    [On]
    static void Settle(World world, PeriodEnded ended)
    {
        if (CentreGame.All.FirstOrDefault(game => game.Id == ended.ActivityId) is not { } game) return;
        // The period is the event's own, not the window open now, which BoardOf would ask for.
        var board = Board.Of(world, ended, person => Scores.Of(person, game.Id, ended.Period), game.ResidentScore);
        board.Settle(world, ended, (winner, place) =>
        {
            var percent = board.PercentOf(place);
            // The first tier wide enough is taken, so the order matters: with tiers of 1, 10 and
            // 50, a place at 7 percent gets that of 10, and one at 60 gets no mail.
            if (game.Tiers(world).Find(tier => tier.Percent >= percent) is { } tier)
                Mail.Send(winner, game.MailParam, Tool.GetRewards(tier.Reward), percent);
        });
    }

    static Board BoardOf(Player player, CentreGame game) => Calendar.Window(player, game.Id) is { } week
        ? Board.Of(player.World, player.Role.AreaId, person => Scores.Of(person, game.Id, week), game.ResidentScore)
        : new([]);

    static GameRankingData OwnRow(Player player, Board board) => RowOf(player, board, board.PlaceOf(player.RoleId));

    /// <summary>
    /// Without a place the row still carries the profile, with rank 0, score 0 and NoClass.
    /// </summary>
    static GameRankingData RowOf(Player player, Board board, Place? place)
    {
        var profile = Profiles.Record(player);
        return new()
        {
            mRank = place?.Rank ?? 0,
            mScore = (int)(place?.Score ?? 0),
            mClass = place is null ? GameRankingData.NoClass : board.PercentOf(place.Value),
            mRoleId = player.RoleId,
            mName = profile.mRoleName,
            mHeadId = profile.mIconID,
            mFrame = profile.mFrame,
            mMedal = profile.mMedal,
        };
    }

    [Saved("game-centre-rounds")]
    sealed class Rounds
    {
        /// <summary>When the round began that still owes its score, by game.</summary>
        public Dictionary<int, long> StartedAt = [];
    }
}
