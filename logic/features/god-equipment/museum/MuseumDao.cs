using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The museum: sets of five exhibits, which give bonuses as they are built and raised. The record lists every set.</summary>
public sealed class MuseumDao : SectionDao<MuseumDao, MuseumData>
{
    /// <summary>Whether a piece may be built now: the last request has been answered.</summary>
    public bool IsBuild => !IsUnanswered(Command_BulidMuseumEquip);

    /// <summary>The same for raising a set.</summary>
    public bool IsUp => !IsUnanswered(Command_UpgradeMuseumSet);

    /// <summary>The set that the museum's forms show.</summary>
    public int CurSetId { get; set; } = 1;

    /// <summary>The set of the piece whose details were opened last.</summary>
    public int ClickSetId { get; set; } = 1;

    /// <summary>The place of that piece, from 0.</summary>
    public int ClickEquipId { get; set; } = 1;

    /// <summary>The piece of the two piece windows: a set and a place from 0, such as 3|0.</summary>
    public string CurEquipId { get; set; } = "";

    /// <summary>The record of <see cref="CurSetId"/>.</summary>
    public MuseumItemData CurSet => GetMuseumItemDataByID(CurSetId) ?? new() { mId = CurSetId };

    static IReadOnlyList<GMMuseumInfo> infos => HotfixGameEntry.DataTable.All<GMMuseumInfo>();

    public override void InitData()
    {
        On<MuseumData>(Command_MuseumData, RecMuseumData);
        On(Command_BulidMuseumEquip, RecBuild);
        OnError(Command_BulidMuseumEquip, RecBuild);
        On(Command_UpgradeMuseumSet, RecUpgrade);
        OnError(Command_UpgradeMuseumSet, RecUpgrade);
    }

    public override void InitData(MuseumData? section)
    {
        base.InitData(section);
        Take(Record);
    }

    /// <summary>The row of a set, or null.</summary>
    public GMMuseumInfo? GetGMMuseumByID(int id) => HotfixGameEntry.DataTable.Find<GMMuseumInfo>(id);

    /// <summary>The record of a set, or null.</summary>
    public MuseumItemData? GetMuseumItemDataByID(int id) => Record.mMuseumItemData?.Find(set => set.mId == id);

    /// <summary>Whether all pieces of a set are built.</summary>
    public bool IsGetAllEquip(int setId) => GetMuseumItemDataByID(setId) is { IsComplete: true };

    /// <summary>The ids of the sets of a group, in their order.</summary>
    public List<int> GetMuseumEquipQualityNum(int quality) =>
        [.. infos.Where(set => set.OrderId == quality).OrderBy(set => set.Shunxu).Select(set => set.Id)];

    /// <summary>A piece of a set as the gear that it would be now, before its affixes.</summary>
    public GMEquipData.EquipData AsGear(GMMuseumInfo set, int index) => new()
    {
        mConfigId = set.GearIds[index],
        mQuality = set.Quality,
        mLevel = MuseumRules.GearLevel(BattleDao.Instance.mBattleData.mMaxMapLevel, UserDao.Instance.IsNumABTest()),
    };

    public void SendAllMuseumData() => Query(Command_MuseumData);

    /// <summary>Builds a piece of a set, which the server chooses, unless one is being built.</summary>
    public void BulidEquip(int setId)
    {
        if (!IsUnanswered(Command_BulidMuseumEquip)) Send(Command_BulidMuseumEquip, new EquipSendData(setId));
    }

    /// <summary>Raises a complete set, unless one is being raised.</summary>
    public void UpgradeSet(int setId)
    {
        if (!IsUnanswered(Command_UpgradeMuseumSet)) Send(Command_UpgradeMuseumSet, new EquipSendData(setId));
    }

    /// <summary>Buys a copy of a piece for the gear bag.</summary>
    public void GetEquip(int equipId) => Send(Command_GetMuseumSet, new MusEquipSendData(equipId));

    /// <summary>The same for the piece at a place of a set, or tells the player why not.</summary>
    public void Forge(int setId, int index)
    {
        if (GetMuseumItemDataByID(setId) is not { IsComplete: true } set) UiManager.Instance.ShowTips("套装还没获得全部装备");
        else if (ArticleDao.Instance.ItemIsEnough(ArticleType.Gouyu, set.Info.Cost)) GetEquip(set.mEquipsDatas![index].mId);
    }

    /// <summary>Hands the bonuses of all sets to the totals.</summary>
    public void UpdateMPro()
    {
        Dictionary<int, PropertyInfo> museumPropData = [];
        foreach (var property in Record.mMuseumItemData.SelectMany(set => set.GetPro())) museumPropData.AddExt(property);
        PushProperty(museumPropData, HaveTempPropertySystemType.Museum);
    }

    // Sets that the record leaves out stay as they are, or begin empty.
    void Take(MuseumData data)
    {
        Record.mMuseumItemData = [.. infos.Select(row => Told(row.Id) ?? GetMuseumItemDataByID(row.Id) ?? new() { mId = row.Id })];
        Record.mForgeCost = data.mForgeCost;
        UpdateMPro();

        MuseumItemData? Told(int id) => data.mMuseumItemData?.Find(set => set.mId == id);
    }

    void RecMuseumData(MuseumData data)
    {
        Take(data);
        Push(EventId_RefreshMuseumData);
    }

    void RecBuild(ServerReply reply)
    {
        if (reply.Error == 0) PushTaskEvent(TaskEvent.RelicsRestored, 1);
        Push(EventId_BulidMuseumEquip, userData: reply.Read<NetIntValue>());
    }

    void RecUpgrade(ServerReply reply) => Push(EventId_RefreshMuseumQualityData, userData: reply.Read<NetIntValue>());
}
