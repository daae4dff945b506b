namespace Tavoro.Hotfix;

/// <summary>Says that an article is lacking and where it is got. Its data is the article's id or <see cref="ArticleType"/>.</summary>
public sealed class RequireItemForm(Node root) : UIBaseForm
{
    readonly Text Title = root.Find<Text>("Contain/Banner/Title"), Hint = root.Find<Text>("Contain/Hint");
    readonly Image ItemImage = root.Find<Image>("Contain/ItemImage");

    GMRequireItemInfo? info;

    /// <summary>Goes to the form where the article of a row is got, or tells the player why not; says whether it went.</summary>
    /// <param name="insteadOf">A dialog that closes once that form has taken its place.</param>
    public static bool GoToSource(GMRequireItemInfo row, UIFormId? insteadOf = null) =>
        UiManager.Instance.OnGotoForm((UIFormId)row.FormId, (EnumSystemId)row.SystemId, row.Data, insteadOf: insteadOf);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Contain/EnterButton", OnClickEnter);
        Node.Find<Button>("Contain/ExitButton").Clicked += CloseQuietly;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var id = Link.DataOf<int>(userData);
        info = HotfixGameEntry.DataTable.Find<GMRequireItemInfo>(id);
        if (info is null)
        {
            GMDebug.LogError($"RequireItemInfo 表中找不到Id:{id}");
            CloseQuietly();
            return;
        }

        Title.Value = $"{info.Name}不足";
        Hint.Value = info.Hint;
        UIUtils.ReplaceImageInAtlas(ItemImage, info.Icon);
    }

    void OnClickEnter()
    {
        if (!GoToSource(info!, insteadOf: UIFormId.RequireItemForm)) Close();
    }
}
