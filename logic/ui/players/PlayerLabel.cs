namespace Tavoro.Hotfix;

/// <summary>A player's head and name, side by side in a row or on a plate.</summary>
/// <param name="head">The path of the head, as <paramref name="name"/> is that of the name.</param>
public sealed class PlayerLabel(Node node, int alignment = NameInfo.Sided, string head = "Head", string name = "NameInfo")
{
    const int NameSize = 36;
    const string NameColor = "#ffffff";

    readonly HeadInfo headInfo = new(node.Find(head));
    readonly NameInfo nameInfo = new(node.Find(name));

    public void Show(HeroInfo player)
    {
        headInfo.SetData(player);
        nameInfo.SetData(player.mRoleName, NameSize, NameColor, player.mMedal, alignment, isLeft: true);
    }
}
