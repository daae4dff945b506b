/*
 * Offers the application while mStatus is Default and shows the tip once it is Enter; FriendRow
 * calls UpdateButton again after a click.
 */
namespace Tavoro.Hotfix;

/// <summary>A recommended player.</summary>
sealed class FriendRecommendItem : FriendRow<RecommendData>
{
    public FriendRecommendItem(Node node) : base(node) => OnClick("Enter", Friends.ReqAddFriend);

    protected override void UpdateButton()
    {
        Node.SetActive("Enter", Data.mStatus == EnumFriendRecommendStatus.Default);
        Node.SetActive("Tips", Data.mStatus == EnumFriendRecommendStatus.Enter);
    }
}
