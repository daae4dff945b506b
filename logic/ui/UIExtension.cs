namespace Tavoro.Hotfix;

/// <summary>Reaches forms by their row of the form table.</summary>
public static class UIExtension
{
    /// <summary>Opens a form and gives its serial id; null for an unknown id, and for a single form that is open or loading already.</summary>
    public static int? OpenUIForm(this UIComponent ui, UIFormId uiFormId, object? userData = null)
    {
        if (HotfixGameEntry.DataTable.Find<GMUIFormInfo>((int)uiFormId) is not { } row)
        {
            Log.Warning($"Can not load UI form '{(int)uiFormId}' from data table.");
            return null;
        }

        var asset = AssetUtility.GetUIFormAsset(row.AssetName);
        if (!row.AllowMultiInstance && (ui.IsLoadingUIForm(asset) || ui.HasUIForm(asset))) return null;
        return ui.OpenUIForm(asset, row.UIGroupName, row.PauseCoveredUIForm, userData);
    }
}
