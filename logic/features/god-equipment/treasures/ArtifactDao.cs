using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The treasures: each is activated and then raised level by level, and gives what its level's row says.</summary>
public sealed class ArtifactDao : BaseDao<ArtifactDao>
{
    /// <summary>From this quality on, a treasure has no extra levels.</summary>
    const int TopQuality = 5;

    readonly List<ArtifactData> treasures = [];

    /// <summary>Every treasure there is, the best first.</summary>
    public IReadOnlyList<ArtifactData> ArtifactDataList => treasures;

    /// <summary>The share of levels that every treasure has on top of its own.</summary>
    public float ExtraLevelPercent { get; private set; }

    static ITableSource Tables => HotfixGameEntry.DataTable;

    public override void InitData()
    {
        foreach (var article in ArtifactLevels.Treasures(Tables)) SetData(new() { mId = article.Id, mQuality = article.Quality });
        treasures.Sort(ArticleCompare);

        On<NetArray<ArtifactData>>(Command_ArtifactData, all => RecAll(all.Items));
        On<ArtifactData>(Command_ArtifactUpgrade, RecUpgrade);
        On(Command_ArtifactExchangePiece, () => Push(EventId_Artifact, ArtifactExchangePiece));
    }

    public override void Init() => GetAllArtifactData();

    public override void RstData()
    {
        treasures.ForEach(treasure => treasure.mLevel = 0);
        ExtraLevelPercent = 0;
    }

    public void GetAllArtifactData() => Query(Command_ArtifactData);

    /// <summary>Buys the next level, unless another purchase is unanswered; the first activates the treasure.</summary>
    public void UpgradeArtifact(int id)
    {
        if (!IsUnanswered(Command_ArtifactUpgrade)) Send(Command_ArtifactUpgrade, new NetIntValue(id));
    }

    public void ExchangePiece(int from, int to, int num) =>
        Send(Command_ArtifactExchangePiece, new MultiExchange { mFrom = from, mTo = to, mNum = num });

    /// <summary>Takes the level of a record, and says whether the treasure was unknown.</summary>
    public bool SetData(ArtifactData data)
    {
        var known = GetArtifactData(data.mId);
        if (known is null) treasures.Add(data);
        else known.Clone(data);
        return known is null;
    }

    /// <summary>Takes a new <see cref="ExtraLevelPercent"/>.</summary>
    public void SetExtraLevel(float extraLevelPercent)
    {
        if (extraLevelPercent == ExtraLevelPercent) return;

        ExtraLevelPercent = extraLevelPercent;
        RefreshPropertyInfo();
    }

    /// <summary>The record of a treasure, or null.</summary>
    public ArtifactData? GetArtifactData(int id) => treasures.Find(treasure => treasure.mId == id);

    /// <summary>The levels that a treasure of a quality has on top of these.</summary>
    public int ExtraLevels(int level, int quality) => quality < TopQuality ? (int)MathF.Ceiling(ExtraLevelPercent * level) : 0;

    /// <summary>The key of the row that is in effect at a level.</summary>
    public int ToLevelInfoId(int id, int level, int quality) => ArtifactLevels.KeyOf(id, level + ExtraLevels(level, quality));

    /// <summary>The key of the row of a level, with or without extra levels.</summary>
    public int ToLevelInfoId(int id, int level, bool useExtra) => ToLevelInfoId(id, level, useExtra ? 0 : TopQuality);

    /// <summary>That row, or null.</summary>
    public GMArtifactInfo? GetArtifactLevelInfo(int id, int level, bool useExtra) =>
        Tables.Find<GMArtifactInfo>(ToLevelInfoId(id, level, useExtra));

    static int ArticleCompare(ArtifactData x, ArtifactData y) => (y.mQuality, y.mId).CompareTo((x.mQuality, x.mId));

    static int ArtifactCompare(ArtifactData x, ArtifactData y) => x.mId.CompareTo(y.mId);

    void RecAll(IEnumerable<ArtifactData> all)
    {
        var before = treasures.Count;
        foreach (var treasure in all) SetData(treasure);
        if (treasures.Count > before) treasures.Sort(ArtifactCompare);

        RefreshPropertyInfo();
        Push(EventId_Artifact, ArtifactRefreshAll);
    }

    void RecUpgrade(ArtifactData raised)
    {
        SetData(raised);
        RefreshPropertyInfo();
        Push(EventId_Artifact, ArtifactRefresh, GetArtifactData(raised.mId));
    }

    void RefreshPropertyInfo()
    {
        Dictionary<int, PropertyInfo> propertyDict = [];
        foreach (var treasure in treasures.Where(treasure => treasure.mLevel > 0))
        {
            var row = Tables.Find<GMArtifactInfo>(treasure.ToLevelInfoId());
            if (row is null) GMDebug.LogError($"无法找到对应宝物数据 Id:{treasure.mId} Level:{treasure.mLevel}");
            foreach (var (id, value) in ArtifactLevels.PropertiesOf(row)) propertyDict.AddExt(new(id, value));
        }
        PushProperty(propertyDict, HaveTempPropertySystemType.Artifact);
    }
}
