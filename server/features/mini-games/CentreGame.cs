namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>One game of the game centre, with the parameters that hold its numbers.</summary>
/// <param name="Id">That of its activity, and of its board.</param>
/// <param name="PointsParam">Steps of score|points.</param>
/// <param name="PaceParam">The most that can be scored: at once|in each second.</param>
sealed record CentreGame(
    int Id, EnumSystemId Feature, ArticleType Ticket, int PointsParam, int MailParam, int PaceParam,
    Func<ResidentFigures, long> ResidentScore)
{
    public static IReadOnlyList<CentreGame> All { get; } =
    [
        new(GameCenterDao.Boxing, EnumSystemId.BoxingGame, ArticleType.BoxingTicket,
            PointsParam: 2470, MailParam: 2517, PaceParam: 3461, who => who.BoxingScore),
        new(GameCenterDao.MergeFruit, EnumSystemId.MergeFruit, ArticleType.MergeFruitTicket,
            PointsParam: 2471, MailParam: 2518, PaceParam: 3462, who => who.FruitScore),
    ];

    /// <summary>The game of an id from a payload; any other id is refused.</summary>
    public static CentreGame Of(int id) => All.FirstOrDefault(game => game.Id == id) ?? throw new Refusal(ErrorCode.NoSuchRow);

    /// <summary>The points of the highest step that a score reaches.</summary>
    public int PointsFor(World world, int score) =>
        world.Params.GetKeyValArrayValue<int, int>(PointsParam).Where(step => step.Key <= score).Max(step => step.Value);

    /// <summary>The best that can be scored in so many milliseconds.</summary>
    public long HighestScore(World world, long milliseconds)
    {
        var (atOnce, perSecond) = world.Params.GetKeyValue<int, int>(PaceParam);
        return atOnce + perSecond * milliseconds / TimeSpan.MillisecondsPerSecond;
    }

    /// <summary>The tiers of the weekly prize, the best first.</summary>
    public List<GMBoardPrizeInfo> Tiers(World world) => [.. world.Tables.All<GMBoardPrizeInfo>().Where(tier => tier.Board == Id)];
}
