using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The league between the areas: its season, the bonus of those who have joined it, and its ranking.</summary>
public sealed class CrossServerLeagueDao : BaseDao<CrossServerLeagueDao>
{
    /// <summary>A player below the first <see cref="WholeTop"/> is sent the first <see cref="ShortTop"/> and some neighbours.</summary>
    public const int WholeTop = 10, ShortTop = 5;

    const string TipColor = "FFFFFF";

    CrossServerLeagueData season = new();
    List<CrossServerLeagueRankData?>? ranking;

    /// <summary>Unknown until the server has answered <see cref="ReqInfo"/>.</summary>
    public EnumCrossServerLeagueStatus Status => season.mStatus;

    /// <summary>Whether the next relive is the one that enters the league.</summary>
    public bool IsEnter { get; set; }

    /// <summary>Whether the relive that is under way enters it.</summary>
    public bool Entered { get; set; }

    /// <summary>Whether a relive that is done now is one of the league: that which enters it, and every later one.</summary>
    public bool CountsRelive => Entered || Status == EnumCrossServerLeagueStatus.Join;

    /// <summary>Whether the server has told who stands where. Until then nothing can be said of the prizes.</summary>
    public bool IsRankingKnown => ranking != null;

    /// <summary>The player's rank in the ranking held; 0 for none.</summary>
    public int Rank { get; private set; }

    /// <summary>The season's bonus: the id of a property and its value.</summary>
    public KeyValuePair<int, float> KvPro => new(season.mProKey, season.mProValue);

    /// <summary>The bonus in words; empty in a season without one.</summary>
    public string BonusText => HasBonus ? TempPropertyDao.Instance.GetProTips(KvPro, TipColor, TipColor) : "";

    public string ReadyTime => TimeText(season.mReadyTimestamp);

    public string StartTime => TimeText(season.mStartTimestamp);

    public string EndTime => TimeText(season.mEndTimestamp);

    /// <summary>The stage that chooses the table of rewards: that of the leader, or without a ranking the player's own.</summary>
    public int GetMaxLevel => ranking?.FirstOrDefault()?.mMaxLevel ?? BattleDao.Instance.mBattleData.mMaxMapLevel;

    bool HasBonus => season is { mProKey: > 0, mProValue: > 0 };

    public override void InitData()
    {
        index = HaveTempPropertySystemType.CrossServerLeague;
        On<CrossServerLeagueData>(Command_CrossServerLeagueInfo, RecInfo);
        On<NetArray<CrossServerLeagueRankData>>(Command_CrossServerLeagueRank, RecRank);
    }

    public override void RstData()
    {
        season = new();
        ranking = null;
        Rank = 0;
        IsEnter = false;
        Entered = false;
        UpdatePro();
    }

    /// <summary>Asks for the state of the season.</summary>
    public void ReqInfo() => Query(Command_CrossServerLeagueInfo);

    /// <summary>Asks for the ranking, with the player's latest stage in it.</summary>
    public void ReqRank() => Query(Command_CrossServerLeagueRank);

    /// <summary>The ranking; null stands for the places that are left out.</summary>
    public IReadOnlyList<CrossServerLeagueRankData?> GetRank() => ranking ?? [];

    /// <summary>The rows of the table of rewards for a stage, the best first.</summary>
    public List<GMCrossServerLeagueInfo> GetBrackets(int maxLevel) => BracketsOf(ParamDao.Instance.CrossServerLeagueLevelIndex(maxLevel));

    /// <summary>What a rank brings, or with <paramref name="isNext"/> what the next better bracket does.</summary>
    public List<RewardData> GetReward(int maxLevel, int rank, bool isNext)
    {
        var brackets = GetBrackets(maxLevel);
        var bracket = isNext ? brackets.FindLast(row => row.Rank < rank) : brackets.Find(row => row.Rank >= rank);
        return Tool.GetRewards(bracket?.Reward);
    }

    /// <summary>The first rank of the bracket that ends at <paramref name="rank"/>, in a level of the table.</summary>
    public int GetNextRank(int level, int rank) => (BracketsOf(level).FindLast(row => row.Rank < rank)?.Rank ?? 0) + 1;

    static List<GMCrossServerLeagueInfo> BracketsOf(int level) =>
        [.. HotfixGameEntry.DataTable.All<GMCrossServerLeagueInfo>().Where(row => row.Level == level)];

    static string TimeText(long time) => time > 0 ? $"<color=#00FF00>{GMTimeUtils.GetDateTimeM(time):yyyy-MM-dd HH:mm}</color>" : "";

    void RecInfo(CrossServerLeagueData told)
    {
        if (told.mReadyTimestamp != season.mReadyTimestamp)
        {
            ranking = null;
            Rank = 0;
        }

        if (Tool.IsReviewAreaId) told.mStatus = EnumCrossServerLeagueStatus.NoStart;
        season = told;
        UpdatePro();
        Push(EventId_CrossServerLeague, CrossServerLeagueInfo);
    }

    void RecRank(NetArray<CrossServerLeagueRankData> places)
    {
        ranking = [.. places.Items];
        Rank = places.Items.FirstOrDefault(place => place.mRoleId == UserDao.Instance.UserData.mRoleId)?.mIndex ?? 0;
        if (Rank > WholeTop) ranking.Insert(Math.Min(ShortTop, ranking.Count), null);
        Push(EventId_CrossServerLeague, CrossServerLeagueRank);
    }

    void UpdatePro() => PushProperty(Status == EnumCrossServerLeagueStatus.Join && HasBonus
        ? new() { [season.mProKey] = new(season.mProKey, season.mProValue) }
        : []);
}
