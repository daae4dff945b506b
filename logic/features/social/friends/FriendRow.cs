namespace Tavoro.Hotfix;

/// <summary>What the rows of the three pages share: head, name and highest stage. The head opens the profile.</summary>
abstract class FriendRow<TData>(Node node) : ItemRender<TData>(node) where TData : FriendBasisData
{
    readonly PlayerLabel player = new(node);

    protected static FriendDao Friends => FriendDao.Instance;

    public sealed override void Update()
    {
        player.Show(Data.ToHeroInfo());
        Node.SetText("Level", $"最大层数 {Data.mMaxLevel}");
        UpdateButton();
    }

    /// <summary>Draws what the player can do with this row.</summary>
    protected abstract void UpdateButton();

    /// <summary>Lets a button act on the row's role, and shows what that has changed.</summary>
    protected void OnClick(string path, Action<long> act) => Node.OnClick(path, () =>
    {
        act(Data.mRoleId);
        UpdateButton();
    });
}
