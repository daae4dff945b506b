namespace Tavoro.Hotfix;

/// <summary>The operator's notices.</summary>
public sealed class NoticeDao : SectionDao<NoticeDao, GameNoticeData>
{
    /// <summary>Opens the notices at the player's wish, and says whether it did; none are held yet.</summary>
    public bool OpenNotice()
    {
        UiManager.Instance.ShowTips("暂无公告");
        return false;
    }

    /// <summary>Opens the notices when their turn among the pop-ups has come, and says whether it did; none are held yet.</summary>
    public bool AutoOpenNotice() => false;
}
