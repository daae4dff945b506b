namespace Tavoro.Hotfix;

/// <summary>The row of a frame or a badge, with its buttons to wear and to lock it.</summary>
sealed class AvatarInfoItem : ItemRender<OwnedAvatar>
{
    public AvatarInfoItem(Node node, Action<int> wear, Action<int> toggleLock) : base(node)
    {
        node.OnClick("Wear", () => wear(Data.Id));
        node.OnClick("Lock", () => toggleLock(Data.Id));
    }

    public override void Update()
    {
        Node.SetText("Info/Name", Data.Name);
        Node.SetText("Info/Time", Data.TimeLeft(GMTimeUtils.CurrentTimeMillis()));
        Node.SetText("Wear/Text", Data.IsWorn ? "已佩戴" : "未佩戴");
        Node.SetActive("Wear/Mark", Data.IsWorn);
        Node.SetImage("IconImg", Data.Picture);
        Node.SetImage("Lock/Image", Data.IsLocked ? "Common_Other/common_icon_lock1" : "Common_Other/common_icon_lock2");
    }
}
