using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The profiles and statistics of other players, and the upload that lets them see the player's own.
public sealed partial class SocialDao
{
    const float FirstUploadSeconds = 5, UploadSeconds = 300;

    /// <summary>The statistics as they were last uploaded.</summary>
    List<(int Id, string Value)> uploaded = [];

    Job? mSendPlayerInfoTimer;

    /// <summary>Whether a profile was last asked for during a fight.</summary>
    bool wasRoundRunning;

    /// <summary>The form in which that was done by a tap.</summary>
    UIForm? askedIn;

    /// <summary>Asks for the profile of a role, which then opens.</summary>
    public void PullPlayerInfo(long roleId)
    {
        wasRoundRunning = Foreground.IsRoundRunning;
        askedIn = Input.Clicked?.GetInParents<UGuiForm>()?.UIForm;
        Query(Command_PullPlayerInfo, new SocialRoleData(roleId));
    }

    /// <summary>Asks for the statistics that the server holds of a role.</summary>
    public void PullPlayerDetailsInfo(long roleId) => Query(Command_PullPlayerDetailsInfo, new NetLongValue(roleId));

    /// <inheritdoc cref="OwnStatistics.Of"/>
    public string GetSelfValue(int infoId) => OwnStatistics.Of(infoId);

    /// <summary>Uploads all statistics if any has changed.</summary>
    public void SendPlayerInfo()
    {
        var rows = HotfixGameEntry.DataTable.All<GMPlayerStatisticsInfo>();
        var present = rows.Select(row => (row.Id, Value: GetSelfValue(row.Id))).Where(entry => entry.Value != "").ToList();
        if (present.SequenceEqual(uploaded)) return;

        uploaded = present;
        Send(Command_SendPlayerDetailsInfo, data: new PlayerDetailsInfo
        {
            mRoleId = UserDao.Instance.UserData.mRoleId,
            mInfos = present.ConvertAll(entry => new NetKeyValue<int, string>(entry.Id, entry.Value)),
        });
    }

    /// <summary>Ends the regular uploads until the next login.</summary>
    public void StopSendPlayerInfo() => mSendPlayerInfoTimer?.Cancel();

    void StartUploads()
    {
        StopSendPlayerInfo();
        uploaded = [];
        mSendPlayerInfoTimer = Timers.After(loginScope, FirstUploadSeconds, () =>
        {
            mSendPlayerInfoTimer = Timers.Every(loginScope, UploadSeconds, SendPlayerInfo);
            SendPlayerInfo();
        });
    }

    void ListenForProfiles()
    {
        On<RspHeroData>(Command_PullPlayerInfo, RecProfile);
        On<PlayerDetailsInfo>(Command_PullPlayerDetailsInfo, details =>
        {
            if (details.mRoleId != 0) Push(EventId_PlayerDetail, RefreshPlayerDetail, details);
        });
    }

    void RecProfile(RspHeroData reply)
    {
        if (reply.HeroInfo is not { mRoleId: not 0 } profile) return;

        // Whoever has left the form or begun a fight since then is no longer waiting for it.
        if (askedIn is { IsOpen: false } || (Foreground.IsRoundRunning && !wasRoundRunning)) return;

        profile.mIsSelf = profile.mRoleId == UserDao.Instance.UserData.mRoleId;
        UiManager.Instance.ShowForm(UIFormId.PlayerInfoForm, profile);
        Push(EventId_PlayerDetail, RefreshPlayerInfo, reply);
    }
}
