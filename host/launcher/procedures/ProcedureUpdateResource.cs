/*
 * Has the shared updater check the resources and, in OnChecked, either starts the download or asks
 * first. While it runs, the updater's events feed the byte count of each resource to
 * RefreshProgress, which draws the bar. OnComplete ends the stage through PlayInstalled or hands
 * the failure to UpdateRetries. GameEntry.Updater must not be null when this procedure is entered,
 * and OnLeave takes back what OnEnter subscribed.
 */
namespace Tavoro;

/// <summary>Fetches what is lacking of the newest release, behind a bar; before a large download the player is asked.</summary>
public sealed class ProcedureUpdateResource : ProcedureBase
{
    /// <summary>
    /// 2 &lt;&lt; 20 is 2,097,152 bytes, or 2 MB as SizeText counts; a download of just this size
    /// still starts unasked.
    /// </summary>
    const long LargestUnaskedBytes = 2 << 20;
    const float Kilo = 1024;

    /// <summary>The compressed bytes that have arrived, by resource.</summary>
    readonly Dictionary<string, long> m_UpdateLengthData = [];

    IFsm owner = null!;
    UpdateRetries retries = null!;
    UpdateResourceForm? m_UpdateResourceForm;
    long m_UpdateTotalZipLength;

    static ResourceUpdater Updater => GameEntry.Updater!;

    /// <summary>
    /// Each unit starts at a power of 1024: 1023 gives "1023 Bytes", and 1536 gives 1536 / 1024 =
    /// "1.50 KB". The decimal mark follows the current culture.
    /// </summary>
    internal static string SizeText(long bytes) => bytes switch
    {
        < 1 << 10 => $"{bytes} Bytes",
        < 1 << 20 => $"{bytes / Kilo:F2} KB",
        < 1 << 30 => $"{bytes / Kilo / Kilo:F2} MB",
        _ => $"{bytes / Kilo / Kilo / Kilo:F2} GB",
    };

    protected override void OnEnter(IFsm fsm)
    {
        owner = fsm;
        retries = new(() => PlayInstalled(fsm));
        m_UpdateLengthData.Clear();
        Updater.UpdateChanged += OnChanged;
        Updater.UpdateSuccess += OnSuccess;
        Updater.UpdateFailure += OnFailure;
        Announce(UpdateResourceEventType.UpdateResource);
        Updater.CheckResources(OnChecked);
    }

    protected override void OnLeave(IFsm fsm, bool isShutdown)
    {
        m_UpdateResourceForm?.Node.Destroy();
        m_UpdateResourceForm = null;
        // The updater is shared and outlasts this stage, so without these lines a second entry
        // would have each event handled twice.
        Updater.UpdateChanged -= OnChanged;
        Updater.UpdateSuccess -= OnSuccess;
        Updater.UpdateFailure -= OnFailure;
    }

    void OnChecked(ResourceCheck check)
    {
        Log.Info($"Check resources complete, '{check.UpdateCount}' resources need to update, "
            + $"zip length is '{check.UpdateTotalZipLength}', unzip length is '{check.UpdateTotalLength}'.");
        m_UpdateTotalZipLength = check.UpdateTotalZipLength;

        if (m_UpdateTotalZipLength <= LargestUnaskedBytes) StartUpdateResources();
        else ConfirmForm.Show("检测到新版本\n请更新后进行游戏，以获得更加流畅的体验。", "更新", "退出", OnAnswer);
    }

    void OnAnswer(bool agrees)
    {
        if (agrees)
        {
            StartUpdateResources();
            return;
        }

        ProcedureCheckVersion.Watch(ProcedureCheckVersion.WatchState.Declined);
        Stage.Device.Quit();
    }

    // Also with nothing to fetch: a start that was cut off behind its last file has still to commit.
    void StartUpdateResources()
    {
        if (m_UpdateTotalZipLength > 0)
        {
            // A retry comes through here again and keeps the panel that is already up.
            m_UpdateResourceForm ??= UpdateResourceForm.Show();
            RefreshProgress();
        }
        Log.Debug("StartUpdateResources");
        Updater.UpdateResources(groupName: null, OnComplete);
    }

    void OnComplete(UpdateFault? fault)
    {
        Log.Debug("Complet");
        if (fault is null)
        {
            Log.Info("Update other resources complete with no errors.");
            PlayInstalled(owner);
            return;
        }

        Log.Error("Update other resources complete with errors.");
        // The first three failures are tried again at once; the fourth brings the dialog, whose
        // text depends on the obstacle, and the count starts anew.
        retries.AfterFailure("网络状态不佳", StartUpdateResources, fault.Obstacle);
    }

    void OnChanged(ResourceUpdate update) => Count(update, update.CurrentLength);

    void OnSuccess(ResourceUpdate update)
    {
        Log.Info($"Update resource '{update.Name}' success.");
        Count(update, update.File.ZipLength);
    }

    void OnFailure(ResourceUpdate update)
    {
        // The bytes of a failed try no longer count, so the bar goes back. Only the last try is
        // logged as an error and tracked.
        Count(update, 0);
        Log.Write(new(update.IsLastTry ? LogLevel.Error : LogLevel.Info, update.FailureText));
        if (!update.IsLastTry) return;

        var properties = new Dictionary<string, object>
        {
            ["hotwatch_res_fail"] = ProcedureCheckVersion.mCurResVersion,
            ["error"] = update.Fault!.Message,
            ["res_name"] = update.Name,
        };
        StatisticsManager.Instance.OnThinkingDataTrack("hotwatch_res_fail", properties, toSelf: true);
    }

    void Count(ResourceUpdate update, long length)
    {
        // Replaces the count for this name instead of adding to it: reports of 100 and then 250
        // bytes make 250, not 350.
        m_UpdateLengthData[update.Name] = length;
        RefreshProgress();
    }

    void RefreshProgress()
    {
        var (current, total) = (m_UpdateLengthData.Values.Sum(), m_UpdateTotalZipLength);
        // The cast makes this a float division: 524,288 of 2,097,152 bytes gives 0.25, and the
        // text starts with "512.00 KB/2.00 MB, 25%".
        var progress = (float)current / total;
        var description = $"{SizeText(current)}/{SizeText(total)}, {progress:0%}, {SizeText(Updater.CurrentSpeed)}/s";
        m_UpdateResourceForm?.SetProgress(progress, description);
    }
}
