/*
 * Tracks outstanding loads as a set of asset paths and moves on at the first update that finds it
 * empty. Entering resets the set, subscribes to the table events and only then starts the loads.
 * Tables report back through events, atlases and forms through callbacks, and each success takes
 * its path out. A failed load leaves its path in, which is what keeps the main procedure from
 * starting.
 */
namespace Tavoro.Hotfix;

/// <summary>Loads every table, the atlases and the four main forms. After a failed load it stays here and asks for a restart.</summary>
public sealed class ProcedureHotfixPreload : ProcedureBase
{
    static readonly string[] MainForms = ["Home/MainCityForm", "Login/LoginForm", "Home/HomeForm", "Hero/HeroForm"];

    /// <summary>The asset paths that have not yet reported success.</summary>
    readonly HashSet<string> pending = [];

    bool hasFailed;

    protected override void OnEnter(IFsm fsm)
    {
        base.OnEnter(fsm);
        pending.Clear();
        hasFailed = false;
        Events.On<string>(PreloadEventType.InitDataTableEnd, asset => pending.Remove(asset));
        Events.On(PreloadEventType.InitDataTableFailure, ShowFailure);
        PreloadResources();
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds)
    {
        if (pending.Count == 0) ChangeState<ProcedureHotfixMain>(fsm);
    }

    void PreloadResources()
    {
        // Tables that are already held never enter the set, so entering again does not wait for an
        // event from them.
        foreach (var name in DataTableNameList.DataTableNames.Where(IsUnread)) LoadDataTable(name);
        foreach (var name in AtlasNameList.AtlasNames) LoadAtlas(name);
        foreach (var name in MainForms) LoadForm(name);
    }

    static bool IsUnread(string table) => HotfixGameEntry.DataTable.GetDataTable(DataTableExtension.RowClassOf(table)!) is null;

    void LoadDataTable(string name)
    {
        // This path has to equal the one that InitDataTableEnd carries, or the entry would stay in
        // the set and block the change of procedure.
        pending.Add(AssetUtility.GetDataTableAsset(name));
        HotfixGameEntry.DataTable.LoadDataTable(name);
    }

    void LoadAtlas(string name)
    {
        var asset = AssetUtility.GetAtlasAsset(name);
        // Added before the request, so that a callback that ran at once would still find the path
        // to remove.
        pending.Add(asset);
        GameEntry.Resource.LoadAsset<Atlas>(asset, _ => pending.Remove(asset), failure => Fail("atlas", name, failure));
    }

    void LoadForm(string name)
    {
        var asset = AssetUtility.GetUIFormAsset(name);
        pending.Add(asset);
        GameEntry.Resource.LoadAsset<Template>(asset, Loaded, failure => Fail("form", name, failure), Constant.AssetPriority.UIFormAsset);

        void Loaded(Template _)
        {
            pending.Remove(asset);
            Log.Info($"Load form '{name}' OK.");
        }
    }

    void Fail(string kind, string name, LoadFailure failure)
    {
        var message = $"Can not load {kind} '{name}' from '{failure.AssetName}' with error message '{failure.Message}'.";
        Log.Write(new(LogLevel.Error, message, IsDefect: true));
        ShowFailure();
    }

    /// <summary>Uses the host's dialog, once: the game's own needs the table of forms, which may be what failed.</summary>
    void ShowFailure()
    {
        if (hasFailed) return;
        hasFailed = true;
        StartFailure.Show("资源加载过程中出错，请重新启动游戏", "确定");
    }
}
