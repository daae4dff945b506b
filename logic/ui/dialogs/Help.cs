namespace Tavoro.Hotfix;

/// <summary>Makes a button open a row of the help table; with an id below 1 it does nothing.</summary>
public sealed class Help : ItemRender
{
    readonly int helpId;

    public Help(Node button, int helpId) : base(button)
    {
        this.helpId = helpId;
        if (helpId > 0) button.OnClick("", OnClick);
    }

    void OnClick() => UiManager.Instance.ShowForm(UIFormId.Help, helpId);
}
