using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>One head to choose.</summary>
sealed class PlayerHeadItem(Node node, PlayerHeadForm form) : ItemRender<GMPlayerHeadInfo>(node)
{
    public override void Update()
    {
        Node.Find<Image>("ImgIcon").Load(Data.Icon);
        Node.SetActive("ImgIcon/ImgSelect", Data.Id == form.mCurHeadId);
    }
}
