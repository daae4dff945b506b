using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// Shows the adverts of every feature. <see cref="PlayAd"/> is for places that the server counts and rewards; with
/// <see cref="ShowAd(int, Action)"/> the caller sends a claim of its own. Whoever holds the advert card sees none.
/// </summary>
public sealed class AdDao : BaseDao<AdDao>
{
    /// <summary>The answer to a start that lets the advert play; any other is the place's count of views.</summary>
    public const int Granted = 0;

    /// <summary>After a video has begun, no other begins for so long.</summary>
    const float BusySeconds = 3;

    const string BusyTip = "广告加载中";

    readonly Dictionary<int, AdData> dicAd = [];
    readonly List<RewardData> rewards = [];
    Job? showingTimer;

    /// <summary>The places.</summary>
    public IReadOnlyList<GMAdInfo> Configs => HotfixGameEntry.DataTable.All<GMAdInfo>();

    /// <summary>Whether an advert is playing or about to: its place keeps the data of one.</summary>
    bool isShowing => showingTimer is { IsRunning: true } || IsUnanswered(Command_AdStart);

    public override void InitData()
    {
        foreach (var row in Configs) dicAd[row.Id] = new(row);
        On<GMAdData>(Command_AdInfo, RecInfo);
        On<IntKeyIntValue>(Command_AdStart, RecStart);
        On<IntKeyIntValue>(Command_AdEnd, RecEnd);
    }

    public override void RstData()
    {
        foreach (var place in dicAd.Values) place.useCount = 0;
        rewards.Clear();
    }

    /// <summary>Asks for today's views of each place.</summary>
    public void ReqInfo() => Query(Command_AdInfo);

    /// <summary>The views that a place has left today; always 1 for a place without a limit.</summary>
    public int GetLeftCount(int placeId)
    {
        if (!dicAd.TryGetValue(placeId, out var place)) return 0;
        if (place.Config.Count < 1) return 1;

        var left = place.Config.Count - place.useCount;
        if (left < 0) GMDebug.Error($"AdDao.GetLeftCount.leftCount is less than zero, placeId：{placeId}, useCount：{place.useCount}");
        return Math.Max(0, left);
    }

    /// <summary>What a view of a place pays, for display. The list is refilled by the next call.</summary>
    public List<RewardData> GetAdReward(int placeId)
    {
        rewards.Clear();
        var rows = HotfixGameEntry.DataTable.All<GMAdRewardInfo>().Where(row => row.AdInfoId == placeId);
        rewards.AddRange(rows.SelectMany(row => Tool.GetRewards(row.Prizes)));
        return rewards;
    }

    /// <summary>Plays a counted advert, and says whether the server was asked. <see cref="AdEnd"/> follows once it has paid.</summary>
    /// <param name="data">What the server is told with the end of the advert, such as the mine to speed up.</param>
    public bool PlayAd(int id, int data = 0, bool isShowTips = true)
    {
        var skips = VIPCardDao.Instance.HaveAdCard();
        var obstacle = GetLeftCount(id) == 0 ? "广告看完了，下次吧~" : isShowing && !skips ? BusyTip : null;
        if (obstacle != null)
        {
            if (isShowTips) UiManager.Instance.ShowTips(obstacle);
            return false;
        }

        dicAd[id].data = data;
        if (skips) ReqEnd(dicAd[id]);
        else if (!IsUnanswered(Command_AdStart)) Send(Command_AdStart, new NetIntValue(id));
        return true;
    }

    /// <summary>Does what would waste an advert on its way, like taking what that will double, only while there is none.</summary>
    public void UnlessPlaying(Action deed)
    {
        if (isShowing || Unanswered<IntKeyIntValue>(Command_AdEnd).Any()) UiManager.Instance.ShowTips(BusyTip);
        else deed();
    }

    /// <summary>Shows an advert that the server does not count, and reports how it ended. Nothing, while another plays.</summary>
    public void ShowAd(int id, Action<CallBackStatus> callback)
    {
        var clicked = Input.Clicked;
        if (VIPCardDao.Instance.HaveAdCard()) callback(CallBackStatus.CALL_SUCCESS);
        else if (isShowing) UiManager.Instance.ShowTips(BusyTip);
        else if (dicAd.TryGetValue(id, out var place))
            HandToPlatform(place.Config, status => Input.AsClickOn(clicked, () => callback(status)));
    }

    /// <summary>Shows an advert that the server does not count, and calls back only if it was watched.</summary>
    public void ShowAd(int id, Action callback) => ShowAd(id, status => IfWatched(status, callback));

    static void IfWatched(CallBackStatus status, Action reward)
    {
        if (status == CallBackStatus.CALL_SUCCESS) reward();
        else UiManager.Instance.ShowTips(BusyTip);
    }

    void ReqEnd(AdData place) => Send(Command_AdEnd, new IntKeyIntValue(place.Config.Id, place.data));

    void RecInfo(GMAdData reply)
    {
        foreach (var entry in (reply.mAdDatas ?? []).DistinctBy(entry => entry.mPlaceId))
            dicAd.GetValueOrDefault(entry.mPlaceId)?.useCount = entry.mUseCount;
        Push(EventId_Ad, AdInfo);
    }

    void RecStart(IntKeyIntValue reply)
    {
        if (reply.Value != Granted)
        {
            TakeCount(reply);
            UiManager.Instance.ShowTips("广告播放失败");
        }
        else if (dicAd.TryGetValue(reply.Key, out var place))
        {
            HandToPlatform(place.Config, status =>
            {
                CancelShowTimer();
                IfWatched(status, () => ReqEnd(place));
            });
        }
    }

    void RecEnd(IntKeyIntValue reply)
    {
        if (TakeCount(reply)) Push(EventId_Ad, AdEnd, reply.Key);
    }

    bool TakeCount(IntKeyIntValue reply)
    {
        if (!dicAd.TryGetValue(reply.Key, out var place)) return false;

        place.useCount = reply.Value;
        Push(EventId_Ad, AdUpdateCount, reply.Key);
        return true;
    }

    void HandToPlatform(GMAdInfo config, Action<CallBackStatus> ended)
    {
        var type = (AdsType)config.Type;
        if (type == AdsType.AT_RewardVideo) showingTimer = Timers.After(Scope.Application, BusySeconds, null, realTime: true);

        var record = new Dictionary<string, object> { ["ad_id"] = config.Id, ["ad_source"] = config.Desc };
        Push(EventId_StatisticsTrack, StatisticsAdStart, record);
        var start = GMTimeUtils.CurrentTimeMillis();
        GameEntry.Platform.ShowAd(type, $"{config.Id}", "", (_, status) =>
        {
            ended(status);
            Push(EventId_StatisticsTrack, StatisticsAdEnd, new Dictionary<string, object>(record)
            {
                ["ad_duration"] = (GMTimeUtils.CurrentTimeMillis() - start) / TimeSpan.MillisecondsPerSecond,
                ["view_complete"] = status == CallBackStatus.CALL_SUCCESS,
            });
        });
    }

    void CancelShowTimer() => showingTimer?.Cancel();

    sealed class AdData(GMAdInfo config)
    {
        /// <summary>Today's views, as the server last said.</summary>
        public int useCount;

        /// <summary>What goes with the place's next end message.</summary>
        public int data;

        public GMAdInfo Config => config;
    }
}
