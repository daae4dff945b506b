using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// The player's power: the latest set of properties that each growth system has pushed, and a total for every property.
/// Each pushed set is followed by one event for every property that changed, keyed by its id, and then by one for the whole.
/// </summary>
public sealed partial class TempPropertyDao : BaseDao<TempPropertyDao>
{
    const float ReportSeconds = 30;

    readonly OrderedDictionary<int, PropertyInfo> dicPropertyInfos = [];
    readonly OrderedDictionary<HaveTempPropertySystemType, Dictionary<int, PropertyInfo>> allProperty = [];
    Job? reportTimer;

    /// <summary>The bonus on relic stones that the server knows: by it, it pays those that are bought or won.</summary>
    BigNum reportedStoneBonus;

    BigNum StoneBonus => dicPropertyInfos.GetValueOrDefault((int)EnumPropertyType.RelicStoneAdd)?.Value ?? BigNum.zero;

    public override void InitData()
    {
        ResetTotals();
        HotfixCommandHandler.Instance.Asking += () =>
        {
            if (StoneBonus != reportedStoneBonus) SendPropertyToServer();
        };
        Events.On<TempPropertyNoticeData>(EventId_TempProperty, UpdateTempProperty, notice =>
        {
            LoadTempData(notice);
            Push(TempPropertyUpdateCompleted);
        });
    }

    public override void RstData()
    {
        reportTimer?.Cancel();
        // Sets that are still on their way belong to the player who has left.
        HotfixGameEntry.Event.DropQueued(EventId_TempProperty);
        allProperty.Clear();
        ResetTotals();
        reportedStoneBonus = StoneBonus;
    }

    /// <summary>Starts the periodic report to the server, which ends at log-out.</summary>
    public void InitDataProperty()
    {
        reportTimer?.Cancel();
        reportTimer = Timers.Every(Scope.Session, ReportSeconds, () => SendPropertyToServer());
    }

    /// <summary>The property's row, or null.</summary>
    public GMPropertyInfo? GetConfig(int propertyId) => HotfixGameEntry.DataTable.Find<GMPropertyInfo>(propertyId);

    /// <summary>Replaces the set of one source by a copy of the given one.</summary>
    public void LoadTempData(TempPropertyNoticeData noticeData)
    {
        var fresh = noticeData.PropertyInfos
            .ToDictionary(pair => pair.Key, pair => new PropertyInfo(pair.Value.Id, pair.Value.Value.Clone()));
        var former = allProperty.GetValueOrDefault(noticeData.Index) ?? [];
        allProperty[noticeData.Index] = fresh;

        foreach (var id in former.Keys.Union(fresh.Keys))
        {
            if (former.GetValueOrDefault(id)?.Value == fresh.GetValueOrDefault(id)?.Value) continue;

            dicPropertyInfos[id] = Total(id);
            Push(TempPropertyItemUpdate, id.ToString());
        }
        SendTempProps();
    }

    /// <summary>The total as formulas use it: a percentage as a factor (150 % is 1.5), and no higher than the property's cap.</summary>
    public BigNum GetTempPropertyValueByID(int id) => PropertyInfo.AsFactor(PropertyInfo.GetInfo(id), dicPropertyInfos[id].Value);

    /// <inheritdoc cref="GetTempPropertyValueByID(int)"/>
    public BigNum GetTempPropertyValueByID(EnumPropertyType id) => GetTempPropertyValueByID((int)id);

    /// <summary>What each source gives to one property; sources that give nothing are left out.</summary>
    public Dictionary<HaveTempPropertySystemType, List<PropertyInfo>> GetAllSystemProperty(int id) => allProperty
        .Where(source => source.Value.ContainsKey(id))
        .ToDictionary(source => source.Key, List<PropertyInfo> (source) => [source.Value[id]]);

    /// <summary>Reports the totals and the sets. A claim that the server holds against them needs a report that outlives a dead link.</summary>
    public void SendPropertyToServer(bool againSend = false)
    {
        var sources = allProperty.Select(set => new PropertyItemData { mType = set.Key, mValues = AsData(set.Value.Values) });
        var report = new SendPropertys { mPropertyData = AsData(dicPropertyInfos.Values), mPropertyItemData = [.. sources] };
        HotfixCommandHandler.Instance.AddCommand(Constant.SocketKey.Command_SendTempProperty, report, againSend);
        reportedStoneBonus = StoneBonus;

        static List<PropertyData> AsData(IEnumerable<PropertyInfo> properties) => [.. properties.Select(one => new PropertyData(one))];
    }

    /// <summary>In developer mode, hands the host the totals and the sets as texts "id|value".</summary>
    public void SendTempProps()
    {
        if (GameEntryBase.GmConfig is not { IsDebugCheat: true }) return;

        BindTempPropertyDao.PushTempPropertys(
            AsTexts(dicPropertyInfos.Values), allProperty.ToDictionary(set => (int)set.Key, set => AsTexts(set.Value.Values)));

        static List<string> AsTexts(IEnumerable<PropertyInfo> all) => [.. all.Select(one => $"{one.Id}|{one.Value.SaveString()}")];
    }

    void ResetTotals()
    {
        foreach (var row in HotfixGameEntry.DataTable.All<GMPropertyInfo>()) dicPropertyInfos[row.Id] = new(row.Id, BigNum.zero);
    }

    // Always from scratch: taking a large part out of a running total would not bring back the small ones that it had swallowed.
    PropertyInfo Total(int id)
    {
        var total = new PropertyInfo(id, BigNum.zero);
        foreach (var set in allProperty.Values)
        {
            if (set.TryGetValue(id, out var part)) _ = total + part;
        }

        return total;
    }
}
