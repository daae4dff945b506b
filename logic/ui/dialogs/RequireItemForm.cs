namespace Tavoro.Hotfix;

/// <summary>Says that an article is lacking and where it is got. Its data is the article's id or <see cref="ArticleType"/>.</summary>
public sealed class RequireItemForm(Node root) : UIBaseForm
{
    readonly Text Title = root.Find<Text>("Contain/Banner/Title"), Hint = root.Find<Text>("Contain/Hint");
    readonly Image ItemImage = root.Find<Image>("Contain/ItemImage");

    GMRequireItemInfo? info;

    /// <summary>Goes to the form where the article of a row is got, or says why not.</summary>
    public static void GoToSource(GMRequireItemInfo row)
    {
        if (UnbuiltFeatures.Contains(row.FormId)) UiManager.Instance.ShowTips("敬请期待");
        else UiManager.Instance.OnGotoForm((UIFormId)row.FormId, (EnumSystemId)row.SystemId, row.Data);
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Contain/EnterButton", OnClickEnter);
        Node.Find<Button>("Contain/ExitButton").Clicked += OnClickExit;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        info = Link.DataOf<object>(userData) switch
        {
            int id => RowOf(id),
            ArticleType type => RowOf((int)type),
            _ => null,
        };
        if (info is null)
        {
            OnClickExit();
            return;
        }

        (Title.Value, Hint.Value) = ($"{info.Name}不足", info.Hint);
        UIUtils.ReplaceImageInAtlas(ItemImage, info.Icon);
    }

    static GMRequireItemInfo? RowOf(int id)
    {
        var row = HotfixGameEntry.DataTable.Find<GMRequireItemInfo>(id);
        if (row is null) GMDebug.LogError($"RequireItemInfo 表中找不到Id:{id}");
        return row;
    }

    void OnClickEnter()
    {
        GoToSource(info!);
        Close();
    }

    void OnClickExit() => UiManager.Instance.CloseFormBySerialId(UIForm.SerialId);
}
