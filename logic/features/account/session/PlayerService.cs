using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The hub of a logged-in session: it builds the stores up from a snapshot, and takes everything down again.</summary>
public sealed class PlayerService : Singleton<PlayerService>
{
    /// <summary>The reason for <see cref="OnBackToLogin"/> that opens the list of areas over the login screen.</summary>
    public const string ReloginChooseArea = nameof(ReloginChooseArea);

    /// <summary>The reason for <see cref="OnBackToLogin"/> that leads on into the game, as nobody has asked to leave it.</summary>
    public const string ReloginAfterSleep = nameof(ReloginAfterSleep);

    /// <summary>The seconds for which a closed form is kept for its next opening, during a session.</summary>
    const float FormKeepTime = 60;

    /// <summary>The seconds between two occasions on which unused memory is given back.</summary>
    const float UnloadInterval = 600;

    /// <summary>The snapshot of this session; null outside one.</summary>
    public AllData? GetAllData { get; private set; }

    public bool IsRunning => GetAllData != null;

    /// <summary>Begins a session with a complete snapshot, in place of any that is running.</summary>
    public void InitData(AllData snapshot)
    {
        RstData();
        GetAllData = snapshot;
        HandOut.Run(snapshot);
        DescribePlayerToStatistics();
        KeepClosedForms(FormKeepTime);
        GameEntry.Resource.UnloadUnusedAssetsInterval = UnloadInterval;
    }

    /// <summary>Forgets the snapshot and empties every store and the queue of pop-ups.</summary>
    public void RstData()
    {
        GetAllData = null;
        ResetDataList.Reset();
        UiManager.Instance.RstData();
    }

    /// <summary>Collects the gold on the field and sends all that is unsaved, because the link is about to be given up.</summary>
    public void SaveProgress()
    {
        if (!IsRunning || !SocketManager.Instance.IsOpen) return;

        GMNotification.PushNow(this, EventId_FieldDropGoldShow);
        UserDao.Instance.SaveProgress();
        BattleDao.Instance.SaveUnsentLevel();
        TaskEventDao.Instance.SaveProgress();
    }

    /// <summary>Reports again what may have died with a link, ahead of the claims that were kept over it.</summary>
    public void RepeatReports()
    {
        if (!IsRunning) return;

        UserDao.Instance.RepeatReports();
        TempPropertyDao.Instance.SendPropertyToServer();
        BattleDao.Instance.SaveLevel(must: true);
        TaskEventDao.Instance.SaveProgress();
        TaskEventDao.Instance.CatchUp();
    }

    /// <summary>Ends the session and opens the login form.</summary>
    /// <param name="type">
    /// Why: the empty text, <see cref="SdkChangeAccount"/>, <see cref="ReloginChooseArea"/> or <see cref="ReloginAfterSleep"/>.
    /// </param>
    public void OnBackToLogin(string type = "")
    {
        var socket = SocketManager.Instance;
        Guard.Call(SaveProgress);
        Scope.Session.End();
        BindPlayerService.BackLogin();
        GMNotification.Push(this, EventId_Home, HomeCloseGame);
        socket.ForceOffline();
        ClearScreen();

        // What is still in the queue would fill the emptied stores again, and open the home screen of a relive that ends in this step.
        HotfixGameEntry.Event.DropQueued(ServerReply.EventId);
        HotfixGameEntry.Event.DropQueued(LoginEventArgs.EventId);
        RstData();
        BattleDao.Instance.LoginOut();

        UiManager.Instance.ShowForm(UIFormId.LoginForm, type);
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.LoginOut));
        socket.Clean();
        socket.OnResetNetRequest();
        KeepClosedForms(0);
    }

    /// <summary>Whether a text holds a blocked word; with <paramref name="showTips"/> the player is told so.</summary>
    public bool CheckFilter(string text, bool showTips)
    {
        var isBlocked = WordFilter.Instance.Filter(text);
        if (isBlocked && showTips) UiManager.Instance.ShowTips("输入的内容含有敏感字!");
        return isBlocked;
    }

    static void ClearScreen()
    {
        GameEntry.UI.CloseAllLoadedUIForms();
        GameEntry.UI.CloseAllLoadingUIForms();
        GameEntry.Entity.HideAllLoadingEntities();
        GameEntry.Entity.HideAllLoadedEntities();
    }

    static void KeepClosedForms(float seconds) => GameEntry.UI.InstanceExpireTime = GameEntry.UI.InstanceAutoReleaseInterval = seconds;

    static void DescribePlayerToStatistics()
    {
        var user = UserDao.Instance.UserData;
        HotfixStatisticsManager.Instance.SetSuperProperties(new Dictionary<string, object>
        {
            ["guild_id"] = user.mGuildId,
            ["level"] = user.mRoleLevel,
            ["keynode"] = user.mKeynode,
            ["reborn"] = user.mReincarnationLevel,
            ["area"] = HotfixNetData.AreaId,
            ["rank_level"] = BattleDao.Instance.mBattleData.mMaxMapLevel,
            ["platform"] = "Desktop",
            ["package"] = HostConstant.ApplicationId,
        });
    }
}
