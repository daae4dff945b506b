namespace Tavoro;

/// <summary>Hears how a group's update goes: the bytes of one file with its name, then the outcome with the group's.</summary>
public delegate void GroupUpdateCallback(CallBackStatus status, long current, long total, string name);

/// <summary>Fetches named groups of resources on demand, one group at a time. In package mode every group is complete.</summary>
public sealed class UpdateResourceService : ServiceInstance<UpdateResourceService>
{
    /// <summary>The groups still to update with those who asked for them; the first is under way.</summary>
    readonly OrderedDictionary<string, GroupUpdateCallback?> mUpdateGroupData = [];

    long mCurLength, mTotalLength;

    public override void InitData()
    {
        if (GameEntry.Updater is not { } updater) return;

        updater.UpdateStart += OnUpdateStart;
        updater.UpdateChanged += update => Report(update, CallBackStatus.CALL_UPDATE);
        updater.UpdateSuccess += update => GMDebug.Log($"Success={update.Name}={update.File.ZipLength}");
        updater.UpdateFailure += update => Log.Write(new(update.IsLastTry ? LogLevel.Error : LogLevel.Info, update.FailureText));
    }

    /// <summary>Queues the groups; whoever asks for one that is queued already hears of it too.</summary>
    public void UpdateResources(string[] resourceGroupName, GroupUpdateCallback? callback)
    {
        var queued = mUpdateGroupData.Count;
        foreach (var name in resourceGroupName) mUpdateGroupData[name] = mUpdateGroupData.GetValueOrDefault(name) + callback;

        if (mUpdateGroupData.Count == queued) Log.Error("no res ！");
        else if (queued == 0) StartNext();
    }

    void StartNext()
    {
        var group = mUpdateGroupData.GetAt(0).Key;
        mCurLength = 0;
        mTotalLength = 0;
        if (GameEntry.Updater is { } updater) updater.UpdateResources(group, fault => OnUpdateResourcesComplete(group, fault is null));
        else Stage.Post(() => OnUpdateResourcesComplete(group, result: true));
    }

    void OnUpdateStart(ResourceUpdate update)
    {
        GMDebug.Log($"Update resource '{update.Name}' start.");
        GMDebug.Log($"groupName={update.File.GroupName}");
        Report(update, CallBackStatus.CALL_START);
    }

    void Report(ResourceUpdate update, CallBackStatus status)
    {
        mCurLength = update.CurrentLength;
        mTotalLength = update.File.ZipLength;
        mUpdateGroupData.GetValueOrDefault(update.File.GroupName)?.Invoke(status, mCurLength, mTotalLength, update.Name);
    }

    void OnUpdateResourcesComplete(string group, bool result)
    {
        GMDebug.Log($"Update resources {group} complete.");
        if (result) Log.Info("Update other resources complete with no errors.");
        else Log.Error("Update other resources complete with errors.");

        var (current, total) = (mCurLength, mTotalLength);
        mUpdateGroupData.Remove(group, out var callback);
        if (mUpdateGroupData.Count > 0) StartNext();
        callback?.Invoke(result ? CallBackStatus.CALL_SUCCESS : CallBackStatus.CALL_FALIED, current, total, group);
    }
}
