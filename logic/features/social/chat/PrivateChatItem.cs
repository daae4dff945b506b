/*
 * Draws one message, choosing its side by comparing the sender's id with the player's own. The
 * constructor reads the head's offset once, and Update derives both sides from it.
 */
namespace Tavoro.Hotfix;

/// <summary>The bubble of a private message: the friend's on the left, the player's own on the right.</summary>
sealed class PrivateChatItem : ItemRender<PrivateChatItemData>
{
    const int NameSize = 30;
    const string NameColor = "#5E6669";

    readonly HeadInfo headInfo;
    readonly NameInfo nameInfo;
    readonly Image bubble;
    readonly Text txtContent;
    readonly float fHeadPosx;

    public PrivateChatItem(Node node) : base(node)
    {
        (headInfo, nameInfo) = (new(node.Find("Head")), new(node.Find("NameInfo")));
        (bubble, txtContent) = (node.Find<Image>("Bg"), node.Find<Text>("Content"));
        // Kept without its sign so that Update can mirror it: an offset of 60 stays 60 for a
        // friend and becomes -60 for the player.
        fHeadPosx = Math.Abs(headInfo.Node.AnchoredPosition.X);
        // Tags typed into a message then show as plain text.
        txtContent.IsRich = false;
    }

    public override void Update()
    {
        var isOwn = Data.mRoleId == UserDao.Instance.UserData.mRoleId;
        // A sender who is not in the friend list gets an empty HeroInfo, so the bubble still
        // draws.
        var sender = isOwn
            ? HeroInfo.Of(UserDao.Instance.UserData)
            : FriendDao.Instance.GetFriendByRoleId(Data.mRoleId)?.ToHeroInfo() ?? new();
        headInfo.SetData(sender);
        nameInfo.SetData(sender.mRoleName, NameSize, NameColor, sender.mMedal, NameInfo.Sided, isLeft: !isOwn);
        bubble.Load(isOwn ? "Piece/chat_own" : "Piece/chat_other");
        txtContent.Value = Data.mContent;

        var head = headInfo.Node;
        // Both anchors share one point, x 1 being the right edge and 0 the left, so the offset
        // below counts from that edge.
        head.AnchorMin = head.AnchorMax = new(isOwn ? 1 : 0, 1);
        head.AnchoredPosition = head.AnchoredPosition with { X = isOwn ? -fHeadPosx : fHeadPosx };
    }
}
