namespace Tavoro.Hotfix;

/// <summary>The divine pieces: which are found, their levels, and their powers, which are always worked out from the records.</summary>
public sealed partial class GodEquipDao : BaseDao<GodEquipDao>
{
    /// <summary>The piece that a gift pack offers.</summary>
    public const int GravePiece = 30028;

    const int ErrorReportCode = 10401;

    /// <summary>The server's record with an entry for every row; null until the first one has come.</summary>
    public GodEquipData? mGodEquipData { get; private set; }

    /// <summary>Every piece there is, in the order of the table.</summary>
    public OrderedDictionary<int, GodStatusList> GodData { get; } = [];

    /// <summary>The base power of all owned pieces, in percent.</summary>
    public double mMaxGodHurt { get; private set; }

    /// <summary>The pieces owned; smashed ones are not.</summary>
    public int mOwnNum { get; private set; }

    List<GodEquipItemData> Records => mGodEquipData?.mGodEquipItemDataList ?? [];

    /// <summary>Starts a session. The snapshot's section is not used: the record is asked for.</summary>
    public void InitData(GodEquipData? data)
    {
        RstData();
        foreach (var row in GetAllGodEquipInfo()) GodData[row.Id] = new(row, UserDao.Instance.IsNumABTest());
        BackAllGodData();
    }

    public override void RstData()
    {
        mGodEquipData = null;
        mMaxGodHurt = 0;
        mOwnNum = 0;
    }

    public IReadOnlyList<GMGodEquipInfo> GetAllGodEquipInfo() => HotfixGameEntry.DataTable.All<GMGodEquipInfo>();

    /// <summary>The row of a piece, or null.</summary>
    public GMGodEquipInfo? GetGodEquipInfoByID(int id) => HotfixGameEntry.DataTable.Find<GMGodEquipInfo>(id);

    /// <summary>The record of a piece; null for an id without a row, and before the server has answered.</summary>
    public GodEquipItemData? GetGodEquipItemDataByID(int id) => Records.Find(record => record.mID == id);

    /// <summary>The pieces in a state, in the order in which they were found.</summary>
    public IEnumerable<GodStatusList> PiecesThatAre(GodEquipState state) =>
        Records.Where(record => record.mCurType == state).Select(record => GodData[record.mID]);

    public GodEquipState StateOf(int id) => GetGodEquipItemDataByID(id)?.mCurType ?? GodEquipState.Undiscovered;

    public int GetTotalNum() => GetAllGodEquipInfo().Count;

    /// <summary>The pieces that have been found, smashed or not.</summary>
    public int GetBreakOwnNum() => Records.Count(record => record.mCurType != GodEquipState.Undiscovered);

    public int GetOwnNum() => mOwnNum;

    public bool IsMaxLevel(int id) => GodData[id].CurLevel >= GodData[id].MaxLevel;

    /// <summary>Whether there is a record of the piece that a gift pack offers, in whatever state.</summary>
    public bool IsHavaGodGrave() => GetGodEquipItemDataByID(GravePiece) != null;

    /// <summary>The base power of a piece at its level; 0 for an id without a row.</summary>
    public double GodBaseSkillNum(int id) => GodData.TryGetValue(id, out var piece) ? piece.BaseAt(piece.CurLevel) : 0;

    /// <summary>The special power of a piece at a level, as players outside the test group have it.</summary>
    public double GodSpecialSkillNum(int id, double level) => new GodStatusList(GodData[id].Info, isTestGroup: false).SpecialAt(level);

    /// <summary>The relic stone for the next dig or recast, with its fraction; null while there is no price.</summary>
    public double? GodEquipStoneNum()
    {
        if (mGodEquipData is null) return null;

        try
        {
            return GodEquipPrices.Dig(HotfixGameEntry.DataTable, mGodEquipData.mDigNum, UserDao.Instance.IsNumABTest());
        }
        catch (Exception fault) when (fault is FormatException or FrameworkException)
        {
            SelfStatistics.SendErrorToServer(ErrorReportCode, fault.Message);
            return null;
        }
    }

    /// <summary>That price as it is shown and charged.</summary>
    public BigNum? DigPrice => GodEquipStoneNum() is { } cost ? Math.Floor(cost) : (BigNum?)null;

    /// <summary>Whether a piece lies buried, and the relic stone reaches for the dig.</summary>
    public bool CanDig => GetBreakOwnNum() < GetTotalNum()
        && DigPrice is { } price && ArticleDao.Instance.GodEquipStoneIsEnough(price, showTips: false);

    void RefreshOwn()
    {
        if (Records.Exists(record => record.mID == 0)) UiManager.Instance.ShowTips("后端返回数据为空");
        Records.RemoveAll(record => !GodData.ContainsKey(record.mID));
        foreach (var (id, piece) in GodData)
        {
            if (GetGodEquipItemDataByID(id) is null) Records.Add(new() { mID = id, Level = 1, mMathType = piece.UpgradeType });
            piece.CurLevel = GetGodEquipItemDataByID(id)?.Level ?? 1;
        }

        var owned = PiecesThatAre(GodEquipState.Owned).ToList();
        mOwnNum = owned.Count;
        mMaxGodHurt = owned.Sum(piece => piece.BaseAt(piece.CurLevel));
        UpdatePro1(owned);
        UpdatePro3();
    }

    void UpdatePro1(List<GodStatusList> owned)
    {
        Dictionary<int, PropertyInfo> dicPro1 = [];
        foreach (var piece in owned) dicPro1.AddExt(new(piece.SkillId, piece.SkillValue));
        PushProperty(dicPro1, HaveTempPropertySystemType.ALLGodEquip);
    }

    void UpdatePro3()
    {
        const int Attack = (int)EnumPropertyType.GodEquipAttack;
        PushProperty(new() { [Attack] = new(Attack, mMaxGodHurt) }, HaveTempPropertySystemType.GodEquip);
    }
}
