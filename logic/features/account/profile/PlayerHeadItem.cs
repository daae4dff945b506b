/*
 * Draws a head and marks it if the form's mCurHeadId matches, so a changed choice needs a refresh.
 */
namespace Tavoro.Hotfix;

/// <summary>One head to choose.</summary>
sealed class PlayerHeadItem(Node node, PlayerHeadForm form) : ItemRender<GMPlayerHeadInfo>(node)
{
    public override void Update()
    {
        Node.SetImage("ImgIcon", Data.Icon);
        Node.SetActive("ImgIcon/ImgSelect", Data.Id == form.mCurHeadId);
    }
}
