using System.Text;

namespace Tavoro;

/// <summary>Loads tables in their text form, for a game module that wants them handed over instead of loading them itself.</summary>
public sealed class DataTableManager : ServiceInstance<DataTableManager>
{
    const string Receiver = $"{GameModule.Name}.HotfixDataTableManager", ReceivingMethod = "ReceiveData";

    readonly Dictionary<string, string> m_DataTables = [];
    readonly HashSet<string> awaited = [];

    /// <summary>Gets all tables loaded so far, by name, once the last one asked for has come.</summary>
    public Action<Dictionary<string, string>> HandOver { get; set; } = HandToModule;

    /// <summary>Loads the tables "A|B|C". One that fails is reported, and then none is handed over.</summary>
    public void InitDataTable(string allName)
    {
        awaited.Clear();
        awaited.UnionWith(allName.Split('|'));
        foreach (var name in awaited) GetDataTableData(name);
    }

    /// <summary>Loads one table's text.</summary>
    public void GetDataTableData(string name) =>
        GameEntryBase.Resource.LoadAsset<byte[]>(AssetUtility.GetDataTableAsset(name, AssetLoadType.Text), bytes =>
        {
            m_DataTables[name] = Encoding.UTF8.GetString(bytes);
            if (!awaited.Remove(name) || awaited.Count > 0) return;

            Log.Info("配置表资源加载完成");
            HandOver(m_DataTables);
        });

    static void HandToModule(Dictionary<string, string> tables)
    {
        var receiver = GameEntry.ScriptHost.GetHotfixType(Receiver);
        var method = receiver.GetMethod(ReceivingMethod)
            ?? throw new FrameworkException($"'{Receiver}' has no method '{ReceivingMethod}'.");
        method.Invoke(Activator.CreateInstance(receiver), [tables]);
    }
}
