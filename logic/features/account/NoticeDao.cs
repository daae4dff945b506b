namespace Tavoro.Hotfix;

/// <summary>The operator's notices.</summary>
public sealed class NoticeDao : SectionDao<NoticeDao, GameNoticeData>
{
    /// <summary>Opens the notices when their turn among the pop-ups has come, and says whether it did; none are held yet.</summary>
    public bool AutoOpenNotice() => false;
}
