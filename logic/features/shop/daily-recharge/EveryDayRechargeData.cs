namespace Tavoro.Hotfix;

/// <summary>The tiers of the daily recharge, each a task with one event, and the end of their period in milliseconds.</summary>
public sealed record EveryDayRechargeData(long mFinishTime, List<ItemTaskEventInfo> mEveryDayRechargeItemList);

/// <summary>The answer to the claim of a tier: 1 for success, and the tier as it stands now, which may be missing.</summary>
public sealed record EveryDayRechargeGetData(int mValue, int mId, ItemTaskEventInfo? mTaskData);
