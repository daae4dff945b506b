namespace Tavoro.Hotfix;

/// <summary>Reaches forms by their row of the form table.</summary>
public static class UIExtension
{
    extension(UIComponent ui)
    {
        /// <summary>
        /// Opens a form and gives its serial id; null for an unknown id, and for a single form that is open or loading already.
        /// </summary>
        public int? OpenUIForm(UIFormId uiFormId, object? userData = null)
        {
            if (RowOf(uiFormId) is not { } row)
            {
                Log.Warning($"Can not load UI form '{(int)uiFormId}' from data table.");
                return null;
            }

            var asset = AssetUtility.GetUIFormAsset(row.AssetName);
            if (!row.AllowMultiInstance && (ui.IsLoadingUIForm(asset) || ui.HasUIForm(asset))) return null;
            return ui.OpenUIForm(asset, row.UIGroupName, row.PauseCoveredUIForm, userData);
        }

        /// <summary>Whether the form is open, in any group or in the named one.</summary>
        public bool HasUIForm(UIFormId uiFormId, string? uiGroupName = null) => ui.GetUIForm(uiFormId, uiGroupName) != null;

        public bool IsLoadingUIForm(UIFormId uiFormId) => AssetOf(uiFormId) is { } asset && ui.IsLoadingUIForm(asset);

        /// <summary>The host's side of the open form, in any group or in the named one.</summary>
        public UGuiForm? GetUIForm(UIFormId uiFormId, string? uiGroupName = null)
        {
            if (AssetOf(uiFormId) is not { } asset) return null;
            var form = string.IsNullOrEmpty(uiGroupName) ? ui.GetUIForm(asset) : ui.GetUIGroup(uiGroupName)?.GetUIForm(asset);
            return form?.Logic as UGuiForm;
        }

        /// <summary>Every opening of the form; null for an unknown id.</summary>
        public UIForm[]? GetUIForms(UIFormId uiFormId)
        {
            if (AssetOf(uiFormId) is { } asset) return ui.GetUIForms(asset);
            Log.Warning($"Can not load UI form '{uiFormId}' from data table.");
            return null;
        }

        /// <summary>Closes the form, or calls it off while it is still loading.</summary>
        public void CloseUIForm(UIFormId uiFormId)
        {
            var form = AssetOf(uiFormId) is { } asset ? ui.GetUIForm(asset) ?? ui.GetLoadingUIForm(asset) : null;
            if (form != null) ui.CloseUIForm(form.SerialId);
            else Log.Warning($"Can not close UI form '{uiFormId}'");
        }
    }

    /// <summary>The asset path of a form; null for an unknown id.</summary>
    public static string? AssetOf(UIFormId uiFormId) => RowOf(uiFormId) is { } row ? AssetUtility.GetUIFormAsset(row.AssetName) : null;

    static GMUIFormInfo? RowOf(UIFormId uiFormId) => HotfixGameEntry.DataTable.Find<GMUIFormInfo>((int)uiFormId);
}
