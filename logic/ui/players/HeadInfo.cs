namespace Tavoro.Hotfix;

/// <summary>A player's head in its frame. A tap opens the profile, if the data names a role.</summary>
public sealed class HeadInfo(Node node) : ItemRender<HeroInfo>(node)
{
    readonly Image HeadImg = node.Find<Image>("Head");

    /// <summary>Shows the frame, not the badge.</summary>
    readonly Image MedalImg = node.Find<Image>("MedalImg");

    public override void Update()
    {
        ShowOrHide(HeadImg, ParamDao.Instance.GetRoleHead(Data.mIconID));
        ShowOrHide(MedalImg, HotfixGameEntry.DataTable.Find<GMFrameInfo>(Data.mFrame)?.Resource);
    }

    protected override void OnClickButton()
    {
        if (Data is { mRoleId: > 0 }) UiManager.Instance.ShowPlayerInfoForm(Data.mRoleId);
    }

    // Cells are reused, and a missing picture must not leave that of the player before.
    static void ShowOrHide(Image image, string? sprite)
    {
        image.Node.Active = !string.IsNullOrEmpty(sprite);
        if (image.Node.Active) image.Load(sprite);
    }
}
