/*
 * Shows one application and hands its answers to FriendDao, with mStatus alone deciding whether
 * the two buttons or the result text is visible.
 */
namespace Tavoro.Hotfix;

/// <summary>An application, with its two answers or the one that was given.</summary>
sealed class FriendApplyItem : FriendRow<ApplyData>
{
    public FriendApplyItem(Node node) : base(node)
    {
        OnClick("Enter", Friends.ReqAgreeFriend);
        OnClick("Cancel", Friends.ReqRefuseFriend);
    }

    protected override void UpdateButton()
    {
        var isOpen = Data.mStatus == EnumFriendApplyStatus.Default;
        Node.SetActive("Enter", isOpen);
        Node.SetActive("Cancel", isOpen);
        Node.SetActive("Tips", !isOpen);
        var isAccepted = Data.mStatus == EnumFriendApplyStatus.Enter;
        // For an open application this writes the refused text too, but Tips is hidden then.
        Node.SetText("Tips/Text", isAccepted ? "<color=#448847>已接受</color>" : "<color=#d4765e>已拒绝</color>");
    }
}
