using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.GMWorldBossData;

namespace Tavoro.Hotfix;

/// <summary>The world boss: the player's standing, the three rankings, and the report of the fight under way.</summary>
public sealed class WorldBossDao : BaseDao<WorldBossDao>
{
    /// <summary>The two phases. Each is the id of an activity and of its fight's form.</summary>
    public const int Descent = 100701, Sealing = 100702;

    /// <summary>The rankings are fetched so much later than the server renews them.</summary>
    const long RefreshMargin = 10 * TimeSpan.MillisecondsPerSecond;

    /// <summary>The phase that runs, the sealing before the descent; 0 for none.</summary>
    public static int Phase => ActivityDao.Instance.IsOpen(Sealing) ? Sealing : ActivityDao.Instance.IsOpen(Descent) ? Descent : 0;

    /// <summary>Whether the server has told how things stand.</summary>
    public bool IsKnown { get; private set; }

    public int Rank { get; private set; }

    /// <summary>The player's best damage.</summary>
    public int SumDamage { get; private set; }

    /// <summary>How many have taken part.</summary>
    public int RoleNum { get; private set; }

    public UserData? FirstRole { get; private set; }

    public GMWorldBossData.UnionData? FirstUnion { get; private set; }

    /// <summary>The challenges bought today.</summary>
    public int PowerBuyCount { get; private set; }

    /// <summary>Null until the rankings have come.</summary>
    public UserData[]? Roles { get; private set; }

    public GMWorldBossData.UnionData[] Unions { get; private set; } = [];

    public RewardRankData[] PersonalRewards { get; private set; } = [];

    public UserData? RoleRank { get; private set; }

    /// <summary>Null for a player without a guild.</summary>
    public GMWorldBossData.UnionData? UnionRank { get; private set; }

    /// <summary>Within which percent of all the player stands; 0 without a place.</summary>
    public float DamagePercent { get; private set; }

    /// <summary>The id of the step that this percent falls in; 0 for none.</summary>
    public int RewardRank { get; private set; }

    /// <summary>The moment from which the rankings are stale.</summary>
    public long RankRefreshTimestamp { get; private set; }

    /// <summary>The report that a fight counts into.</summary>
    public ReqEndData BattleData { get; private set; } = new();

    /// <summary>The models of the sealing and of the descent.</summary>
    public IReadOnlyList<int> ModelId { get; } = [80001, 80002];

    /// <summary>What each power's gauge has last come to show.</summary>
    public float[] LastCount { get; } = new float[WorldBossRules.Powers.Count];

    /// <summary>The four powers with their essences, within their caps.</summary>
    public int[] Powers => WorldBossRules.PowerValues(ParamDao.Instance, ArticleDao.Instance.GetArticleCount);

    /// <summary>Whether the purchase of a challenge is unanswered, after which the next one costs more.</summary>
    public bool IsBuying => IsUnanswered(Command_WorldBossBuyPower);

    public int LeftBuyCount => ParamDao.Instance.GetWorldBossBigChallengeCount(isFree: false) - PowerBuyCount;

    /// <summary>The diamonds that the next challenge costs.</summary>
    public int BuyCost => WorldBossRules.ChallengePrice(ParamDao.Instance, PowerBuyCount);

    public override void InitData()
    {
        On<InfoData>(Command_WorldBossInfo, RecInfo);
        On<NetIntValue>(Command_WorldBossStart, RecStart);
        On<RecEndData>(Command_WorldBossEnd, RecEnd);
        On<NetIntValue>(Command_WorldBossBuyPower, RecBuyPower);
        On<RecRankData>(Command_WorldBossRank, RecRank);
    }

    public override void RstData()
    {
        IsKnown = false;
        Rank = 0;
        SumDamage = 0;
        RoleNum = 0;
        PowerBuyCount = 0;
        FirstRole = null;
        FirstUnion = null;
        BattleData = new();
        Roles = null;
        Unions = [];
        PersonalRewards = [];
        RoleRank = null;
        UnionRank = null;
        DamagePercent = 0;
        RewardRank = 0;
        RankRefreshTimestamp = 0;
        Array.Clear(LastCount);
    }

    /// <summary>Which of the four powers an article is; 0 for any other.</summary>
    public int GetWorldBossProIndex(ArticleType type) => WorldBossRules.Powers.Index().FirstOrDefault(power => power.Item == type).Index;

    /// <summary>The value of the power that an article is.</summary>
    public int GetArticleCount(ArticleType type) => Powers[GetWorldBossProIndex(type)];

    public UserData? GetMyRoleRank() => RoleRank;

    public GMWorldBossData.UnionData? GetMyUnionRank() => UnionRank;

    public void ReqInfo() => Query(Command_WorldBossInfo);

    public void ReqStart() => Send(Command_WorldBossStart);

    /// <summary>Sends <see cref="BattleData"/>.</summary>
    public void ReqEnd() => Send(Command_WorldBossEnd, BattleData);

    public void ReqBuyPower()
    {
        if (!IsUnanswered(Command_WorldBossBuyPower)) Send(Command_WorldBossBuyPower);
    }

    public void ReqRank() => Query(Command_WorldBossRank);

    public void ReqGetReward() => Send(Command_WorldBossGetReward);

    static GMWorldBossRewardInfo[] StepsOf(EnumSystemId list) => WorldBossRules.PrizeRows(HotfixGameEntry.DataTable, list);

    void RecInfo(InfoData info)
    {
        IsKnown = true;
        Rank = info.mRank;
        SumDamage = info.mDamage;
        RoleNum = info.mRoleNum;
        PowerBuyCount = info.mPowerBuyCount;
        FirstRole = info.mFirstRole;
        FirstUnion = info.mFirstUnion;
        Push(EventId_WorldBoss, WorldBossInfo);
    }

    void RecStart(NetIntValue phase) => Push(EventId_WorldBoss, WorldBossStart, phase.Value);

    void RecEnd(RecEndData verdict)
    {
        if (BattleData.mDamage > SumDamage)
        {
            SumDamage = BattleData.mDamage;
            RankRefreshTimestamp = 0;
        }

        Push(EventId_WorldBoss, WorldBossEnd, verdict);
    }

    void RecBuyPower(NetIntValue purchases) => PowerBuyCount = purchases.Value;

    void RecRank(RecRankData ranks)
    {
        Roles = ranks.mRoles ?? [];
        Unions = ranks.mUnions ?? [];
        PersonalRewards = ranks.mRewards ?? [];
        DamagePercent = ranks.mDamagePercent;
        RoleRank = ranks.mRoleRank;
        UnionRank = ranks.mUnionRank;
        RankRefreshTimestamp = ranks.mRefreshTimestamp + RefreshMargin;
        CheckReward();
        Push(EventId_WorldBoss, WorldBossRank);
    }

    void CheckReward()
    {
        var (infos, unionInfos) = (StepsOf(EnumSystemId.WorldBossPlayerRank), StepsOf(EnumSystemId.WorldBossUnionRank));
        foreach (var row in RoleRank?.mRank >= 1 && RoleRank.mRank <= Roles!.Length ? [.. Roles, RoleRank] : Roles!)
            row.mRewards = WorldBossRules.PrizeOf(infos, row.mRank) ?? row.mRewards ?? [];
        foreach (var row in UnionRank?.mRank >= 1 && UnionRank.mRank <= Unions.Length ? [.. Unions, UnionRank] : Unions)
            row.mRewards = WorldBossRules.PrizeOf(unionInfos, row.mRank) ?? row.mRewards ?? [];

        foreach (var (step, row) in PersonalRewards.Zip(StepsOf(EnumSystemId.WorldBossDamageReward)))
        {
            step.mDamagePercent = row.Rank;
            step.mRewards = row.Reward.Length > 0 ? Tool.GetRewards(row.Reward) : step.mRewards ?? [];
        }

        RewardRank = DamagePercent == 0 ? 0 : Array.Find(PersonalRewards, step => DamagePercent <= step.mDamagePercent)?.mRank ?? 0;
    }
}
