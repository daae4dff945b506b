using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The appearances that are collected and worn. They change how the hero looks, and nothing else.</summary>
public sealed class EquipSetDao : BaseDao<EquipSetDao>
{
    const int AnyType = 0, BattleType = 1, MuseumType = 2;

    readonly Dictionary<int, List<int>> dicSetData = [];

    readonly ILookup<int, GMEquipInfo> dicEquipConfig =
        HotfixGameEntry.DataTable.All<GMEquipInfo>().Where(gear => gear.AniPartId > 0).ToLookup(gear => gear.AniPartId);

    /// <summary>Whether the server has told this session what is collected.</summary>
    public bool isInit { get; private set; }

    /// <summary>The appearance that each of the five parts wears; 0 for none. A change brings a new list.</summary>
    public IReadOnlyList<int> sets { get; private set; } = FiveOf([]);

    public int SetCount => setConfigs.Count;

    static IReadOnlyList<GMEquipSetInfo> setConfigs => HotfixGameEntry.DataTable.All<GMEquipSetInfo>();

    /// <summary>The <c>Type</c> of the sets behind a tab; 0 means all.</summary>
    public static int GetSetType(EnumSystemId systemId) => systemId switch
    {
        EnumSystemId.EquipSetBattle => BattleType,
        EnumSystemId.EquipSetMuseum => MuseumType,
        _ => AnyType,
    };

    public static List<GMEquipSetInfo> GetSetByType(EnumSystemId systemId) =>
        [.. setConfigs.Where(set => GetSetType(systemId) is var type && (type == AnyType || type == set.Type))];

    public override void InitData()
    {
        On<NetKeyValue<List<int>, List<EquipSetData.SetData>>>(Command_EquipSetInfo, RecEquipSetInfo);
        On<NetArray<EquipSetData.SetData>>(Command_EquipSetActive, pushed => RecEquipSetActive(pushed.Items));
        On<NetArray<int>>(Command_EquipSetEquip, worn => Wear(worn.Items, EquipSetEquip));
        On(Command_EquipSetDel, () => Wear([], EquipSetDel));
    }

    public override void RstData()
    {
        isInit = false;
        sets = FiveOf([]);
        dicSetData.Clear();
    }

    /// <summary>The first gear that has an appearance, which lends it icon, name and quality; or null.</summary>
    public GMEquipInfo? GetEquipInfo(int aniPartId) => dicEquipConfig[aniPartId].FirstOrDefault();

    /// <summary>The collected appearances of a set; null when there are none.</summary>
    public List<int>? GetSetDatas(int configId) => dicSetData.GetValueOrDefault(configId);

    public bool SetIsActive(int configId, int aniPartId) => GetSetDatas(configId)?.Contains(aniPartId) == true;

    public void ReqEquipSetInfo() => Query(Command_EquipSetInfo);

    /// <summary>Puts on these appearances, if there are any; the other parts keep theirs.</summary>
    public void ReqEquipSetEquip(List<int>? aniPartIds)
    {
        if (aniPartIds is [_, ..]) Send(Command_EquipSetEquip, new NetArray<int>(aniPartIds));
    }

    /// <summary>Takes all appearances off.</summary>
    public void ReqDel() => Send(Command_EquipSetDel);

    static int[] FiveOf(IEnumerable<int> worn) => [.. Enumerable.Range(0, RoleAniPartData.PartCount).Select(worn.ElementAtOrDefault)];

    void RecEquipSetInfo(NetKeyValue<List<int>, List<EquipSetData.SetData>> reply)
    {
        isInit = true;
        dicSetData.Clear();
        Collect(reply.mValue ?? []);
        Wear(reply.mKey ?? [], EquipSetInfo);
    }

    void RecEquipSetActive(IEnumerable<EquipSetData.SetData> unlocked)
    {
        Collect(unlocked);
        Push(EventId_EquipSet, EquipSetActive);
    }

    void Collect(IEnumerable<EquipSetData.SetData> unlocked)
    {
        foreach (var (setId, looks) in unlocked) dicSetData[setId] = [.. (GetSetDatas(setId) ?? []).Union(looks)];
    }

    void Wear(IEnumerable<int> worn, string key)
    {
        sets = FiveOf(worn);
        Push(EventId_EquipSet, key);
    }
}
