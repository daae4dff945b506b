namespace Tavoro.Hotfix;

/// <summary>The description of a chapter. A long one is cut; a tap on it shows it whole, until the next tap anywhere.</summary>
sealed class ChapterStory
{
    const int CutLength = 45;
    const float HalfTurn = 180;

    readonly Text text;
    readonly Node arrow, catcher;
    string story = "";
    bool mShowInfo;

    public ChapterStory(Node box, Node catcher)
    {
        (text, arrow, this.catcher) = (box.Find<Text>("Text_Tip"), box.Find("Text_Tip/Image_Arrow"), catcher);
        box.GetOrAdd<Button>();
        box.OnClick("", ShowInfo);
        catcher.OnClick("", HideInfo);
    }

    bool IsLong => story.Length > CutLength;

    public void Show(string description)
    {
        story = description;
        text.Value = IsLong && !mShowInfo ? $"{story[..CutLength]}..." : story;
        arrow.Active = IsLong;
        arrow.Rotation = mShowInfo ? HalfTurn : 0;
        catcher.Active = mShowInfo;
    }

    public void HideInfo()
    {
        mShowInfo = false;
        Show(story);
    }

    void ShowInfo()
    {
        mShowInfo = IsLong;
        Show(story);
    }
}
