/*
 * Previews a relive and passes the same figures on to HeroReliveReadyForm. OnOpen settles the
 * preview, shows it through ReliveValues and disables the button while the hero's level is too
 * low.
 */
namespace Tavoro.Hotfix;

/// <summary>Shows what a relive would bring, and leads on to the last question. Its data is the <see cref="HeroReliveData"/>.</summary>
public sealed class HeroReliveForm : UIBaseForm
{
    const int HelpId = 13;

    readonly ReliveValues values;
    readonly Button reliveButton;
    HeroReliveData? preview;

    public HeroReliveForm(Node node)
    {
        values = new(node.Find("Content/BgImage2"));
        reliveButton = node.Find<Button>("Content/Button");
        _ = new Help(node.Find("Content/BtnHelp"), HelpId);
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        // The lambda reads the field at the tap, so it passes the preview of the latest opening
        // although it is bound before OnOpen has set one.
        Node.OnClick("Content/Button", () => UiManager.Instance.ShowForm(UIFormId.HeroReliveReadyForm, preview));
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        preview = Link.DataOf<HeroReliveData>(userData) ?? BattleDao.Instance.GetHeroReliveData();
        values.Show(preview);
        reliveButton.SetDisable(!HeroReliveItem.CanRelive);
    }
}
