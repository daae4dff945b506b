namespace Tavoro.Hotfix;

/// <summary>A player's head and name, side by side in a row or on a plate: the children "Head" and "NameInfo" of a node.</summary>
public sealed class PlayerLabel(Node node, int alignment = NameInfo.Sided)
{
    const int NameSize = 36;
    const string NameColor = "#ffffff";

    readonly HeadInfo headInfo = new(node.Find("Head"));
    readonly NameInfo nameInfo = new(node.Find("NameInfo"));

    public void Show(HeroInfo player)
    {
        headInfo.SetData(player);
        nameInfo.SetData(player.mRoleName, NameSize, NameColor, player.mMedal, alignment, isLeft: true);
    }
}
