using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// Once the battle has become fast, its task events are summed up and told in batches.
public sealed partial class AchievementDao
{
    const int FirstThrottledLevel = 100;
    const float mSendInterval = 2;

    readonly OrderedDictionary<int, EventPushData> mCacheEvent = [];
    double mSendTime;

    /// <summary>The way in for task events that come many times a second. It keeps <paramref name="data"/>, and may add to it.</summary>
    public void CachePushEvent(int eventId, EventPushData data)
    {
        if (BattleDao.Instance.mBattleData.mMaxMapLevel < FirstThrottledLevel)
        {
            TaskNotification.Push(this, eventId, data);
            return;
        }

        if (!mCacheEvent.TryGetValue(eventId, out var sum)) mCacheEvent[eventId] = data;
        else if (data.DataType == EventPushData.CountType) sum.Num += data.Num;
        else sum.NumBigNum += data.NumBigNum;
        if (mSendTime >= Time.Now) return;

        foreach (var (id, amount) in mCacheEvent) TaskNotification.Push(this, id, amount);
        mCacheEvent.Clear();
        mSendTime = Time.Now + mSendInterval;
    }

    /// <summary>Tells the task lists at once of all that is held back.</summary>
    public void DeliverCachedEvents()
    {
        var held = mCacheEvent.ToArray();
        mCacheEvent.Clear();
        foreach (var (id, amount) in held) PushNow(EventId_TaskEvent, $"{id}", amount);
    }

    void DropCachedEvents()
    {
        mCacheEvent.Clear();
        mSendTime = 0;
    }
}
