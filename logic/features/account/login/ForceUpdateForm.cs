/*
 * Shows the update notes and the download link that the latest login brought. Without a link the
 * download button stays hidden; the quit button appears only QuitDelay seconds after opening.
 */
namespace Tavoro.Hotfix;

/// <summary>Stops an outdated package: it says what is new, and leads only to the download page or out of the program.</summary>
public sealed class ForceUpdateForm(Node node) : UIBaseForm
{
    const int LineLength = 20;
    const string Continuation = "\n       ";
    const float QuitDelay = 3;

    readonly Node buttons = node.Find("Content/Main/DefaultButton");
    readonly Text notes = node.Find<Text>("Content/Main/Content/Scroll View/Viewport/Content/Text");

    static LoginData? Account => LoginDao.Instance.LoginData;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        buttons.OnClick("Enter", () => WebPage.Open(Account?.mHttps));
        buttons.OnClick("Cancel", Stage.Device.Quit);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        notes.Value = Arrange(Account?.mContents ?? []);
        buttons.SetActive("Enter", !string.IsNullOrEmpty(Account?.mHttps));
        buttons.SetActive("Cancel", false);
        Timers.After(Scope, QuitDelay, () => buttons.SetActive("Cancel", true));
    }

    /// <summary>
    /// Cuts each note into pieces of LineLength characters and indents all but the first: 45
    /// characters become rows of 20, 20 and 5. An empty note still gives a blank row.
    /// </summary>
    static string Arrange(IEnumerable<string> lines) =>
        string.Concat(lines.Select(line => string.Join(Continuation, line.Chunk(LineLength).Select(piece => new string(piece))) + '\n'));
}
