namespace Tavoro;

/// <summary>
/// The host's sum of power by source, over the host's own property table, which must be loaded before its first use.
/// It has no caps, reports nothing, and plays no part in the battle.
/// </summary>
public sealed class TempPropertyDao : ServiceInstance<TempPropertyDao>
{
    /// <summary>On the host's bus: a source's new set; then the end of its loading; and each property concerned, keyed by its id.</summary>
    public const int SetEventId = 5001, CompletedEventId = 5002, PropertyEventId = 5003;

    public const string SetEventKey = "UpdateTempProperty";

    readonly Dictionary<HaveTempPropertySystemType, Dictionary<int, PropertyInfo>> allProperty = [];
    readonly OrderedDictionary<int, PropertyInfo> totals = [];

    /// <summary>One total for each row of the table, in its order.</summary>
    public IReadOnlyList<PropertyInfo> PropertyInfos => totals.Values;

    /// <summary>The texts of <see cref="SetPropertys"/>.</summary>
    public (List<string> AllProp, Dictionary<int, List<string>> Props) Texts { get; private set; } = ([], []);

    public override void InitData()
    {
        foreach (var row in GameEntryBase.DataTable.GetDataTable<GMPropertyInfo>() ?? Enumerable.Empty<GMPropertyInfo>()) Sum(row.Id);
        GMNotification.AddNotification(SetEventId, (_, e) =>
        {
            if (e is not GMEventArgs { EventType: SetEventKey, UserData: TempPropertyNoticeData notice }) return;
            LoadTempData(notice);
            GMNotification.Push(this, CompletedEventId);
        });
    }

    /// <summary>Stores a source's set without a word; with <paramref name="init"/> all stored sets then come into the totals.</summary>
    public void LoadAllTempData(TempPropertyNoticeData data, bool init)
    {
        if (data.Index != HaveTempPropertySystemType.Null) allProperty[data.Index] = data.PropertyInfos;
        if (!init) return;

        foreach (var id in allProperty.Values.SelectMany(set => set.Keys).Distinct()) Sum(id);
    }

    /// <summary>Replaces a source's set by a copy of the given one. Every property of the old and the new set counts as changed.</summary>
    public void LoadTempData(TempPropertyNoticeData noticeData)
    {
        var former = allProperty.GetValueOrDefault(noticeData.Index) ?? [];
        var fresh = noticeData.PropertyInfos.ToDictionary(pair => pair.Key, pair => new PropertyInfo(pair.Value.Id, pair.Value.Value));
        allProperty[noticeData.Index] = fresh;
        foreach (var id in former.Keys.Union(fresh.Keys))
        {
            Sum(id);
            GMNotification.Push(this, PropertyEventId, $"{id}");
        }
    }

    /// <summary>What each source gives to one property; sources that give nothing are left out.</summary>
    public Dictionary<HaveTempPropertySystemType, List<PropertyInfo>> GetAllSystemProperty(int id) =>
        allProperty.Where(set => set.Value.ContainsKey(id)).ToDictionary(set => set.Key, List<PropertyInfo> (set) => [set.Value[id]]);

    /// <summary>The property's line with a value in it, without colours; empty for an unknown id.</summary>
    public string GetProTips(int PropertyId, string PropertyValue)
    {
        if (PropertyInfo.FindRow(PropertyId) is { } row)
            return string.Format(row.Describe, GetSymbol(row.ProSymbol) + PropertyValue + GetUnit(row.ProType));

        GMDebug.LogError($"TempPropertyDao.GetProTips.info is null, PropertyId:{PropertyId}");
        return "";
    }

    /// <inheritdoc cref="GetProTips(int, string)"/>
    public string GetProTips(int PropertyId, BindBigNum PropertyValue) => GetProTips(PropertyId, PropertyValue.Show());

    public string GetSymbol(int type) => type switch { 0 => "+", 1 => "x", 2 => "-", _ => "" };

    public string GetUnit(int type) => type == PropertyInfo.Percent ? "%" : "";

    public void SetPropertys(List<string> allProp, Dictionary<int, List<string>> props) => Texts = (allProp, props);

    // From scratch: a large part taken out of a running total would take the small ones with it.
    void Sum(int id) => totals[id] = GetAllSystemProperty(id).Values
        .SelectMany(parts => parts).Aggregate(new PropertyInfo(id, BindBigNum.zero), (total, part) => total + part);
}
