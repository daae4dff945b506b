namespace Tavoro.Hotfix;

/// <summary>What every row of a member shows: head, name, position, contribution and absence. Its data is the member's index.</summary>
abstract class MemberRow(Node node) : ItemRender<int>(node)
{
    static readonly UnionPosition[] Badges = [UnionPosition.President, UnionPosition.VicePresident, UnionPosition.Member];

    readonly PlayerLabel label = new(node.Find("Bg"));

    protected static UnionDao Store => UnionDao.Instance;

    /// <summary>The member as it was drawn; the store's list may be a newer one.</summary>
    protected UnionMembersData Member { get; private set; } = new();

    /// <summary>The indexes of all members.</summary>
    public static IEnumerable<int> All => Enumerable.Range(0, Store.MembersDataList.Count);

    public override void Update()
    {
        if (Data >= Store.MembersDataList.Count) return;

        Member = Store.MembersDataList[Data];
        label.Show(HeroInfo.Of(roleId: 0, Store.GetUnionMemberName(Data), Member.mMemberIconId, Member.mFrame, Member.mMedal));
        Node.SetText("Bg/MemberOnlineTime/Text", Store.GetUnionMemberOnlineTime(Data));
        Node.SetText("Bg/MemberContribution/Text", $"{Store.GetMemberContribution(Data)}");
        ShowPosition(Member.mMemberPos);
    }

    /// <summary>Shows the badge of a position, and what the player may do to its holder.</summary>
    protected virtual void ShowPosition(UnionPosition position)
    {
        foreach (var badge in Badges) Node.SetActive($"Bg/MemberPos/{badge}", badge == position);
    }
}
