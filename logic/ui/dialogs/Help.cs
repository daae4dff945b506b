namespace Tavoro.Hotfix;

/// <summary>Makes a button open a row of the help table; with an id below 1 it does nothing.</summary>
public sealed class Help : ItemRender
{
    readonly int helpId;

    public Help(Node button, int helpId) : base(button)
    {
        this.helpId = helpId;
        if (helpId < 1) return;

        button.OnClick("", OnClick);
        if (HotfixGameEntry.DataTable.Find<GMHelpInfo>(helpId) is null) Log.Missing("row of HelpInfo", $"{helpId}", button.Path);
    }

    void OnClick() => UiManager.Instance.ShowForm(UIFormId.Help, helpId);
}
