using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The game's announcements: the list with its read marks, and the marquees that wait. The list outlives a log-out.</summary>
public sealed class NoticeDao : BaseDao<NoticeDao>
{
    /// <summary>What the player is told in place of an empty list.</summary>
    public const string NoNoticeTip = "暂无公告";

    readonly DayMark notShown = new("NoticeNotShowTime");
    readonly Queue<GameNoticeItemData> mCacheTVData = [];
    GameNoticeData? mNoticeData;

    /// <summary>Whether the player has chosen not to be shown the notices again today.</summary>
    public bool NotShow => notShown.IsToday;

    public IReadOnlyList<GameNoticeItemData> Notices => mNoticeData?.mNoticeItemDatas ?? [];

    public int NoticeCount => Notices.Count;

    public bool HasNotice => NoticeCount > 0;

    public override void InitData()
    {
        On<NetArray<GameNoticeItemData>>(Command_NoticeData, RecNotices);
        On<NetStringValue>(Command_NoticeRead, id => RecRead(id.Value));
    }

    /// <summary>Takes the section of a new snapshot.</summary>
    public void InitData(GameNoticeData? noticeData)
    {
        mNoticeData = noticeData is { mNoticeItemDatas: not null } ? noticeData : new();
        mCacheTVData.Clear();
        foreach (var notice in Notices.Where(notice => notice.mIsShow)) ReqNoticeRead(notice.mId);
    }

    public GameNoticeItemData? GetNoticeByIndex(int index) => Notices.ElementAtOrDefault(index);

    /// <summary>Takes the next marquee out of the queue; null when none waits.</summary>
    public GameNoticeItemData? GetNoticeTvData() => mCacheTVData.TryDequeue(out var notice) ? notice : null;

    /// <summary>Opens the notices at the player's wish, and says whether it did.</summary>
    public bool OpenNotice()
    {
        if (!HasNotice) UiManager.Instance.ShowTips(NoNoticeTip);
        return HasNotice && !GuideHooks.Instance.Guiding && ShowForm();
    }

    /// <summary>Opens the notices when their turn among the pop-ups has come, but not for a newcomer, and says whether it did.</summary>
    public bool AutoOpenNotice() => HasNotice && !NotShow && UserDao.Instance.UserData.mLastOfflineTime > 0 && ShowForm();

    /// <summary>Opens the notices over the login screen, where they may have to be fetched first.</summary>
    public void LoadingOpenNotice()
    {
        if (mNoticeData != null)
        {
            OpenNotice();
            return;
        }

        UiManager.Instance.ShowLoadingOpenForm(UIFormId.NoticeForm);
        HotfixCommandHandler.Instance.AddCommand_Http_A(new(Constant.NetKey.NoticeData, null, RecLoginNotices));
    }

    /// <summary>With true the notices don't pop up again today.</summary>
    public void SetShow(bool set) => notShown.Set(set);

    /// <summary>Asks the server to mark a notice as read. On the login screen there is no role to mark it for.</summary>
    public void ReqNoticeRead(string id)
    {
        if (Find(id) is { mIsRead: false } && PlayerService.Instance.IsRunning) Send(Command_NoticeRead, new NetStringValue(id));
    }

    static bool ShowForm()
    {
        UiManager.Instance.ShowForm(UIFormId.NoticeForm);
        return true;
    }

    GameNoticeItemData? Find(string? id) => Notices.FirstOrDefault(notice => notice.mId == id);

    void RecLoginNotices(CallBackStatus status, string? json)
    {
        if (status != CallBackStatus.CALL_SUCCESS || !ErrorCodeDao.Instance.CheckCode(json!, showTips: false)) return;

        mNoticeData ??= Tool.DeSerialize<GameNoticeData>(json);
        Push(EventId_LoadingOpenForm, userData: (int)UIFormId.NoticeForm);
    }

    void RecRead(string? id)
    {
        if (Find(id) is not { mIsRead: false } notice) return;

        notice.mIsRead = true;
        Push(EventId_Notice, NoticeRead, id);
    }

    void RecNotices(NetArray<GameNoticeItemData> pushed)
    {
        var byType = pushed.Items.ToLookup(notice => notice.mType);
        foreach (var notice in byType[EnumNoticeType.Default])
        {
            if (Find(notice.mId) is { } held)
            {
                held.mTitle = notice.mTitle;
                held.mContent = notice.mContent;
            }
            else (mNoticeData ??= new()).mNoticeItemDatas.Add(notice);
        }

        foreach (var marquee in byType[EnumNoticeType.TV]) mCacheTVData.Enqueue(marquee);
        if (byType.Contains(EnumNoticeType.TV)) UiManager.Instance.ShowForm(UIFormId.NoticeTVForm);
        else UiManager.Instance.AddAutoForm(UIFormId.NoticeForm, isWait: true, isShow: true);
    }
}
