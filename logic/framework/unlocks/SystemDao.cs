using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// Says whether a feature is open for the player and why not, and announces each feature that opens with the event
/// <see cref="SystemOpen"/>, whose user data is the feature's id as an int. A feature without a row is open.
/// </summary>
public sealed class SystemDao : BaseDao<SystemDao>
{
    const int OpensAtLevel = 1;
    const int NotOfferedYet = 2;
    const float RecheckSeconds = 1;

    readonly HashSet<int> announced = [];
    readonly HashSet<int> locks = [];
    Job? delayTimer;
    bool needUpdate;

    /// <summary>The developer's switch that opens every feature; log-out keeps it.</summary>
    public bool isOpenAllSystem { get; set; }

    static IDataTable<GMSystemInfo> Systems => HotfixGameEntry.DataTable.Table<GMSystemInfo>();

    public override void InitData()
    {
        Events.On(EventId_BattleMaxLevelUpdate, RequestRecheck);
        announced.UnionWith(Systems.Select(row => row.Id).Where(id => SystemIsOpen(id)));
    }

    public override void RstData()
    {
        announced.Clear();
        locks.Clear();
        delayTimer?.Cancel();
    }

    /// <summary>Whether the feature is open; with <paramref name="showTips"/> one that its row keeps closed says why.</summary>
    public bool SystemIsOpen(int systemId, bool showTips = false)
    {
        if (isOpenAllSystem) return true;
        if (systemId == 0)
        {
            GMDebug.Error("SystemDao.SystemIsOpen.systemId is zero");
            return false;
        }

        if (locks.Contains(systemId)) return false;
        if (Systems[systemId] is not { } row || IsReached(row)) return true;

        if (showTips) UiManager.Instance.ShowTips(UnlockStr(systemId));
        return false;
    }

    /// <inheritdoc cref="SystemIsOpen(int, bool)"/>
    public bool SystemIsOpen(EnumSystemId systemId, bool showTips = false) => SystemIsOpen((int)systemId, showTips);

    /// <inheritdoc cref="SystemIsOpen(int, bool)"/>
    public bool SystemIsOpen(UIFormId systemId, bool showTips = false) => SystemIsOpen((int)systemId, showTips);

    /// <summary>Whether the feature may show a red dot.</summary>
    public bool SystemIsShowRed(int systemId) => SystemIsOpen(systemId);

    /// <summary>Whether the feature's entry is visible, open or with a lock.</summary>
    public bool SystemIsShow(int systemId) => SystemIsOpen(systemId) || Systems[systemId] is { IsShow: true };

    /// <inheritdoc cref="SystemIsShow(int)"/>
    public bool SystemIsShow(EnumSystemId systemId) => SystemIsShow((int)systemId);

    /// <summary>The text that tells how the feature opens.</summary>
    public string UnlockStr(int systemId) => Systems[systemId] switch
    {
        { UnlockType: OpensAtLevel } row => $"{row.UnlockVal}层开启",
        { UnlockType: NotOfferedYet } => "敬请期待",
        _ => "未知",
    };

    /// <inheritdoc cref="UnlockStr(int)"/>
    public string UnlockStr(EnumSystemId systemId) => UnlockStr((int)systemId);

    /// <summary>Closes a feature for a while, or ends that and announces the feature if it is open then.</summary>
    public void SetLock(int systemId, bool set)
    {
        if (set) locks.Add(systemId);
        else if (locks.Remove(systemId) && SystemIsOpen(systemId)) Push(EventId_System, SystemOpen, systemId);
    }

    /// <inheritdoc cref="SetLock(int, bool)"/>
    public void SetLock(EnumSystemId systemId, bool set) => SetLock((int)systemId, set);

    static bool IsReached(GMSystemInfo row) => row.UnlockType switch
    {
        OpensAtLevel => (BattleProgress.Instance.Source?.MaxMapLevel ?? 0) >= row.UnlockVal,
        NotOfferedYet => false,
        _ => true,
    };

    // However fast the levels fall: one check at once, and at most one more when the second is over.
    void RequestRecheck()
    {
        needUpdate = delayTimer is { IsRunning: true };
        if (needUpdate) return;

        delayTimer = Timers.After(Scope.Session, RecheckSeconds, () =>
        {
            if (needUpdate) RequestRecheck();
        });
        AnnounceNewlyOpen();
    }

    void AnnounceNewlyOpen()
    {
        foreach (var row in Systems.Rows)
        {
            var waitsForTutorial = GuideHooks.Instance.Guiding && !row.GuideUnlock;
            if (!waitsForTutorial && SystemIsOpen(row.Id) && announced.Add(row.Id)) Push(EventId_System, SystemOpen, row.Id);
        }
    }
}
