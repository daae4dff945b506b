using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>When the client tells the server that it holds the snapshot.</summary>
public enum SnapshotReceipt { Entered = 1, Reconnected = 2 }

public sealed partial class LoginDao
{
    const int SnapshotReportCode = 10000;

    /// <summary>The row of the error table for a snapshot that cannot be used, where the server has given no code.</summary>
    const int RoleUnreadable = 10001;

    Action<int>? onSnapshotRefused;

    bool HasRoleInArea => Area is { mRoleName.Length: > 0 };

    /// <summary>Asks for the snapshot. A good one ends in <see cref="LoginEventType.LoginSuc"/>.</summary>
    /// <param name="refused">Gets the error code of any other answer.</param>
    public void GetPlayerData(Action<int> refused)
    {
        onSnapshotRefused = refused;
        Push(EventId_PlumetaEvent, HasRoleInArea ? Plumeta_RoleLoginStart : Plumeta_CreateRoleStart);
        HotfixCommandHandler.Instance.AddCommand(Command_AllData);
    }

    /// <summary>Acknowledges the snapshot. The server never answers this.</summary>
    public void PullDataSuc(SnapshotReceipt value) =>
        HotfixCommandHandler.Instance.AddCommand(Command_AllData, new NetIntValue((int)value));

    void ListenForSnapshots()
    {
        On(Command_AllData, OnSnapshot);
        OnError(Command_AllData, reply => RefuseSnapshot(reply.Error));
    }

    // Checked before anything is reset: a bad frame must leave a running session as it is.
    void OnSnapshot(ServerReply reply)
    {
        if (TryRead<AllData>(reply.Data) is not { IsComplete: true } snapshot)
        {
            RefuseSnapshot(RoleUnreadable);
            return;
        }

        onSnapshotRefused = null;
        PlayerService.Instance.InitData(snapshot);
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.LoginSuc));
        HotfixStatisticsManager.Instance.OnLogin(UserDao.Instance.UserData.mRoleId);
        TrackArrival();
    }

    void RefuseSnapshot(int code)
    {
        SelfStatistics.SendErrorToServer(SnapshotReportCode, "10000协议返回错误码，禁止玩家登录");
        Interlocked.Exchange(ref onSnapshotRefused, null)?.Invoke(code > 0 ? code : RoleUnreadable);
    }

    void TrackArrival()
    {
        var properties = new Dictionary<string, object>
        {
            ["userId"] = Setting.GetString(LoginIdSetting),
            ["serverId"] = HotfixNetData.AreaId,
        };
        if (HasRoleInArea) properties["type"] = 1;
        else
        {
            properties["roleId"] = HotfixNetData.PlayerId;
            properties["occupation"] = "";
        }

        Push(EventId_PlumetaEvent, HasRoleInArea ? Plumeta_RoleLoginEnd : Plumeta_CreateRoleEnd, properties);
    }
}
