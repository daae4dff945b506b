using System.Text.RegularExpressions;

namespace Tavoro.Hotfix;

/// <summary>Shows a row of the help table, in a frame as high as its text. Its data is the row's id.</summary>
public sealed partial class HelpForm(Node root) : UIBaseForm
{
    /// <summary>The frame's height beyond that of the text.</summary>
    const float FrameRoom = 200;

    const float ParagraphGap = 20;

    readonly Node rtfBg = root.Find("CommonBg1/Bg"), rtfHelp = root.Find("Main/Help");
    readonly Text txtContent = root.Find<Text>("Main/Help/Text");

    /// <summary>The number at the head of a paragraph.</summary>
    [GeneratedRegex("^[一二三四五六七八九十]+、", RegexOptions.Multiline)]
    private static partial Regex Numeral { get; }

    /// <summary>Sets a help text: the number of each paragraph in gold, and room between them.</summary>
    public static void Write(Text text, string words, float gap = ParagraphGap)
    {
        text.ParagraphGap = gap;
        text.Value = Numeral.Replace(words, "$0".WrapColor("ffd24a"));
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (HotfixGameEntry.DataTable.Find<GMHelpInfo>(Link.DataOf<int>(userData)) is not { } row)
        {
            CloseQuietly();
            return;
        }

        rtfBg.SetImage("Picture", row.Picture);
        Write(txtContent, row.Desc);
        rtfHelp.LayoutNow();
        rtfBg.Height = rtfHelp.Height + FrameRoom;
    }
}
