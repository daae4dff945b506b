namespace Tavoro.Hotfix;

/// <summary>The chat strip of the home screen, which has no lines to show yet.</summary>
sealed class ChatForm(Node node) : HomeDisplay
{
    public override void OnOpen(Subscriptions events)
    {
        ChatDao.Instance.PullAllData();
        node.Active = SystemDao.Instance.SystemIsShow(EnumSystemId.Chat) && !Tool.IsReviewAreaId;
    }
}
