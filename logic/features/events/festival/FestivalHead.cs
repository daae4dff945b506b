namespace Tavoro.Hotfix;

/// <summary>The head of a festival's page, on a GalaHead: name, rules, and the pictures of the festival that is running.</summary>
/// <param name="plate">The node that holds the name and the time.</param>
public sealed class FestivalHead(Node page, string plate = "Image_TitleNameBg")
{
    /// <summary>The words around the time that is left.</summary>
    public const string EndFrame = "活动结束倒计时：<color=#00FF00>{0}</color>";

    const string Root = "ContentNode/TitleNode", Atlas = "Activity_Festival/Festival_";

    readonly Node mImage_TitleBg = page.Find($"{Root}/Image_TitleBg");
    readonly Node mImage_TitleTip = page.Find($"{Root}/Image_TitleTipBg/Image_TitleTip");
    readonly Node mImage_TitleName = page.Find($"{Root}/{plate}/Image_TitleName");

    /// <summary>The text of the count-down, which is the page's to write.</summary>
    public Text Timer { get; } = page.Find<Text>($"{Root}/{plate}/Text_Timer");

    /// <summary>Gives a row the ground of a festival; without one it keeps its own.</summary>
    public static void DressRow(Node row, int festivalType)
    {
        if (festivalType > 0) row.SetImage("Bg", $"{Atlas}duihuanItemBg{festivalType}");
    }

    /// <param name="art">The word by which the page's pictures are named.</param>
    /// <param name="festivalType">0 while it is not known.</param>
    public void Show(int activityId, string art, int festivalType)
    {
        var row = ActivityDao.Instance.GetActivityData(activityId);
        mImage_TitleName.SetText("Text", row?.Name ?? "");
        mImage_TitleTip.SetText("Text", row?.Context ?? "");
        if (festivalType <= 0) return;

        UIUtils.ReplaceImageInAtlas(mImage_TitleBg, $"{Atlas}{art}Bg{festivalType}");
        UIUtils.ReplaceImageInAtlas(mImage_TitleTip, $"{Atlas}{art}Tip{festivalType}");
        UIUtils.ReplaceImageInAtlas(mImage_TitleName, $"{Atlas}TitleName{festivalType}");
    }
}
