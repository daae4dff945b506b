namespace Tavoro;

/// <summary>Opens forms by their row of the host's own form table. Those of the group "Third" show one at a time.</summary>
public sealed class UIExtension : ServiceInstance<UIExtension>
{
    const string Second = "Second", Third = "Third";

    /// <summary>The forms of the third group with their data, by asset: the first is showing or loading, the others wait.</summary>
    readonly OrderedDictionary<string, (GMUIFormInfo Row, object? UserData)> FormDictionary = [];

    readonly Dictionary<int, TaskCompletionSource<UIForm>> awaited = [];

    static UIComponent UI => GameEntryBase.UI;

    public override void InitData()
    {
        // No form of the game logic lies in these two groups, so they share the layer of its dialogs.
        foreach (var name in (string[])[Second, Third]) UI.AddUIGroup(name, UI.GetUIGroup("Middle")!.Depth);
        UI.Opened += form => awaited.GetValueOrDefault(form.SerialId)?.TrySetResult(form);
        UI.OpenFailed += OnGone;
        UI.Closed += OnGone;
    }

    /// <summary>The serial id; null for an unknown id, a single form that is open already, and a form that has to wait.</summary>
    public int? OpenUIForm(int uiFormId, object? userData = null)
    {
        if (GameEntryBase.DataTable.GetDataTable<GMUIFormInfo>()?.GetDataRow(uiFormId) is not { } row)
        {
            Log.Warning($"Can not load UI form '{uiFormId}' from data table.");
            return null;
        }
        if (row.UIGroupName != Third) return Open(row, userData);

        var isNew = FormDictionary.TryAdd(AssetOf(row), (row, userData));
        if (isNew && FormDictionary.Count == 1) return ShowNextForm();

        GMDebug.Log(isNew ? "Next time display" : "当前界面已显示");
        return null;
    }

    /// <summary>Opens a form. The task ends when it shows, and fails when it is refused, has to wait or can't be loaded.</summary>
    public Task<UIForm> AwaitOpenUIForm(int uiFormId, object? userData = null)
    {
        if (OpenUIForm(uiFormId, userData) is not { } serialId)
            return Task.FromException<UIForm>(new FrameworkException($"UI form '{uiFormId}' has not been opened."));
        if (UI.GetUIForm(serialId) is { } open) return Task.FromResult(open);

        return (awaited[serialId] = new()).Task;
    }

    /// <summary>The open forms of the second and the third group together.</summary>
    public int GetIUIGroup() => GetIUICount(Second) + GetIUICount(Third);

    /// <summary>The open forms of a group; 0 when there is no such group.</summary>
    public int GetIUICount(string? groupName) => UI.GetUIGroup(groupName ?? "")?.UIFormCount ?? 0;

    static string AssetOf(GMUIFormInfo row) => AssetUtility.GetUIFormAsset(row.AssetName);

    static int? Open(GMUIFormInfo row, object? userData)
    {
        var asset = AssetOf(row);
        if (!row.AllowMultiInstance && (UI.IsLoadingUIForm(asset) || UI.HasUIForm(asset))) return null;
        return UI.OpenUIForm(asset, row.UIGroupName, row.PauseCoveredUIForm, userData);
    }

    int? ShowNextForm()
    {
        while (FormDictionary.Count > 0)
        {
            var (row, userData) = FormDictionary.GetAt(0).Value;
            if (Open(row, userData) is { } serialId) return serialId;
            FormDictionary.RemoveAt(0);
        }
        return null;
    }

    void OnGone(UIForm form)
    {
        if (form.UIGroup.Name == Third && FormDictionary.IndexOf(form.UIFormAssetName) == 0)
        {
            FormDictionary.RemoveAt(0);
            ShowNextForm();
        }
        if (awaited.Remove(form.SerialId, out var waiting))
            waiting.TrySetException(new FrameworkException($"UI form '{form.UIFormAssetName}' has not opened."));
    }
}
