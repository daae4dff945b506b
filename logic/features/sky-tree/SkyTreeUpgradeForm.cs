/*
 * Shows the name and pictures of one sky-tree node with a celebration effect, looking the row up
 * anew at each opening by the id in the user data.
 */
namespace Tavoro.Hotfix;

/// <summary>Celebrates a node that has been unlocked. Its user data is the node's id.</summary>
public sealed class SkyTreeUpgradeForm(Node root) : UIBaseForm
{
    const int UnlockEffect = 251;

    readonly Node content = root.Find("ContentNode/Content");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var row = SkyTreeDao.Instance.GetSkyTreeInfo(Link.DataOf<int>(userData));
        // An id without a row hides the content and ends here, so texts and pictures of an earlier
        // node cannot show.
        content.Active = row != null;
        if (row is null) return;

        content.SetText("Text_ContentName", row.Name);
        content.SetImage("Image_GoodsBg", row.BgIcon);
        content.SetImage("Image_GoodsBg/Image_GoodsIcon", row.Icon);
        FxDao.Instance.Celebrate(content.Find("Image_GoodsBg"), UnlockEffect);
    }
}
