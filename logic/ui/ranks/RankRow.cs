namespace Tavoro.Hotfix;

/// <summary>A player's row on a board: place, head and name. A tap on the head or the name opens the profile.</summary>
public abstract class RankRow<TData> : ItemRender<TData>
{
    const int NameSize = 36;
    const string NameColor = "#ffffff";

    readonly HeadInfo headInfo;
    readonly NameInfo nameInfo;
    long roleId;

    /// <summary>Binds a row; a layout that names its parts otherwise gives their paths.</summary>
    protected RankRow(Node node, string wreath = "ImgRank", string number = "TxtRank", string head = "Head", string name = "NameInfo")
        : base(node)
    {
        Place = new(node.Find<Image>(wreath), node.Find<Text>(number));
        (headInfo, nameInfo) = (new(node.Find(head)), new(node.Find(name)));
        nameInfo.Node.GetOrAdd<Button>();
        node.OnClick(name, ClickPlayer);
    }

    protected RankPlace Place { get; }

    /// <summary>Whether the row shows the player's own role.</summary>
    protected bool IsOwn => roleId == UserDao.Instance.UserData.mRoleId;

    /// <summary>Shows who holds the place: id, name, head, frame and badge.</summary>
    protected void ShowPlayer(HeroInfo player)
    {
        roleId = player.mRoleId;
        headInfo.SetData(player);
        nameInfo.SetData(player.mRoleName, NameSize, NameColor, player.mMedal, NameInfo.Sided, isLeft: true);
    }

    void ClickPlayer()
    {
        if (roleId > 0) UiManager.Instance.ShowPlayerInfoForm(roleId);
    }
}
