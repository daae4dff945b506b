using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's mercenaries: one record for each row of their table, hired or not, with their damage and their prices.</summary>
public sealed partial class MercenaryDao : BaseDao<MercenaryDao>
{
    const int FirstMercenary = 1;
    const int DailyRefresh = 1;

    readonly OrderedDictionary<int, MercenaryItemData> dicMercenaryData = [];

    /// <summary>The rows of the roster, in the order of the table.</summary>
    public GMMercenaryInfo[] mercenaryConfigs { get; private set; } = [];

    /// <summary>The same rows by profession.</summary>
    public ILookup<int, GMMercenaryInfo> DicMercenary => mercenaryConfigs.ToLookup(row => row.ProfessionType);

    /// <summary>The records of the roster, weakest first.</summary>
    public IReadOnlyList<MercenaryItemData> Mercenaries => dicMercenaryData.Values;

    /// <summary>The highest tier that any mercenary has reached.</summary>
    public int MaxReincarnation { get; private set; }

    /// <summary>How many have ever been hired.</summary>
    public int MercenaryCount => Mercenaries.Count(mercenary => mercenary.mIsUnlock);

    /// <summary>How many a list shows: those hired, and the next one.</summary>
    public int ShowCount => Math.Min(Mercenaries.Count, MercenaryCount + 1);

    /// <summary>The one whose turn it is to be hired; null when all are.</summary>
    public MercenaryItemData? NextToHire => Mercenaries.FirstOrDefault(mercenary => !mercenary.mIsUnlock);

    /// <summary>The id of the one that the forms about a single mercenary show; whoever opens one sets it first.</summary>
    public int CurrMercenary { get; set; } = FirstMercenary;

    /// <summary>The record of <see cref="CurrMercenary"/>, or null.</summary>
    public MercenaryItemData? Current => GetMercenary(CurrMercenary);

    internal MercenaryRules Rules { get; } = new(HotfixGameEntry.DataTable);

    /// <summary>Whether a mercenary exists for this player: the last rows of the table are only for the test group.</summary>
    public static bool IsOffered(int configId) => configId < ParamDao.Instance.ABTestMercenaryId || UserDao.Instance.IsNumABTest();

    public override void InitData()
    {
        index = HaveTempPropertySystemType.Mercenary;
        ListenForPower();
        ListenForLevels();
        On<NetKeyValue<int, int>>(Command_MercenaryUpgradeSkill, RecUpgradeSkill);
        On<NetKeyValue<int, int>>(Command_MercenaryGetStoryReward, RecGetStoryReward);
        On<NetIntValue>(Command_SystemRefresh, RecSystemRefresh);
    }

    /// <summary>Builds the roster anew from the section of a snapshot.</summary>
    public void InitData(MercenaryData? data)
    {
        InitABTest();
        // The equipment comes first: it is part of each record's damage.
        MercenaryEquipDao.Instance.InitData(data?.mEquipDatas ?? []);
        MercenaryGodEquipDao.Instance.InitData(data?.mGodEquipDatas ?? []);
        MaxReincarnation = data?.mMaxReincarnation ?? 0;
        Merge(data);
        MercenaryThreeSkillDao.Instance.Init();
        UpdateMoney();
    }

    /// <summary>Takes the records of a relive's reply. Equipment and the highest tier stay as they are.</summary>
    public void Relive(MercenaryData? data)
    {
        ForgetRequests();
        Merge(data);
    }

    public override void RstData()
    {
        ForgetRequests();
        foreach (var mercenary in Mercenaries) mercenary.Reset();
        CurrMercenary = FirstMercenary;
        MaxReincarnation = 0;
        SumDps = BigNum.zero;
        HasEquipMultipleSumDps = BigNum.zero;
    }

    /// <summary>The record of a mercenary; null for one that is not in the roster.</summary>
    public MercenaryItemData? GetMercenary(int configId) => dicMercenaryData.GetValueOrDefault(configId);

    /// <summary>Claims the reward of a story, unless that is done.</summary>
    public void ReqGetStoryReward(int configId)
    {
        if (GetMercenary(configId) is { mReceive: 0 }) Send(Command_MercenaryGetStoryReward, new NetIntValue(configId));
    }

    static void SetData(MercenaryItemData oldData, MercenaryItemData newData)
    {
        oldData.Take(newData);
        oldData.UpdateBasicDps();
    }

    void InitABTest()
    {
        mercenaryConfigs = [.. HotfixGameEntry.DataTable.All<GMMercenaryInfo>().Where(row => IsOffered(row.Id))];
        dicMercenaryData.Clear();
        foreach (var row in mercenaryConfigs) dicMercenaryData.Add(row.Id, new() { mConfigId = row.Id, Info = new(row) });
    }

    void Merge(MercenaryData? data)
    {
        foreach (var mercenary in Mercenaries)
        {
            if (data?.mMercenaryDatas?.Find(sent => sent.mConfigId == mercenary.mConfigId) is { } sent) SetData(mercenary, sent);
            mercenary.UpdateCost();
        }
        ForceUpdateAllMercenaryDps();
    }

    void RecGetStoryReward(NetKeyValue<int, int> value)
    {
        if (GetMercenary(value.mKey) is not { } mercenary) return;

        mercenary.mReceive = value.mValue;
        Push(EventId_Mercenary, MercenaryStoryGetReward, value.mKey);
    }

    void RecSystemRefresh(NetIntValue value)
    {
        if (value.Value != DailyRefresh) return;

        foreach (var mercenary in Mercenaries) mercenary.mThreeSkillRefreshCount = 0;
        Push(EventId_Mercenary, MercenaryChipRefresh);
    }
}
