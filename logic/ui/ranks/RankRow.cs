namespace Tavoro.Hotfix;

/// <summary>A player's row on a board: place, head and name. A tap on the head or the name opens the profile.</summary>
public abstract class RankRow<TData> : ItemRender<TData>
{
    readonly PlayerLabel label;
    long roleId;

    /// <summary>Binds a row; a layout that names its parts otherwise gives their paths.</summary>
    protected RankRow(Node node, string wreath = "ImgRank", string number = "TxtRank", string head = "Head", string name = "NameInfo")
        : base(node)
    {
        Place = new(node.Find<Image>(wreath), node.Find<Text>(number));
        label = new(node, head: head, name: name);
        node.Find(name).GetOrAdd<Button>();
        node.OnClick(name, ClickPlayer);
    }

    protected RankPlace Place { get; }

    /// <summary>Shows who holds the place: id, name, head, frame and badge.</summary>
    protected void ShowPlayer(HeroInfo player)
    {
        roleId = player.mRoleId;
        label.Show(player);
    }

    void ClickPlayer()
    {
        if (roleId > 0) UiManager.Instance.ShowPlayerInfoForm(roleId);
    }
}
