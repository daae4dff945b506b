namespace Tavoro;

/// <summary>The kinds of <see cref="ActivityEventArgs"/>; the game logic numbers its own differently.</summary>
public enum ActivityEventType
{
    CloseActivityForm = 0, VIPRefreshData = 1, OpenCorrespondingView = 2, SnatchTreasureFinish = 3, RefreshActivityEnter = 4,
    CloseSevenDayView = 5, ShowActivityItemView = 6, ShowActiveTaskItemView = 7, MilePostRefreshView = 8,
    StartVIPCountDownTime = 9, ChangeSevenDayStatus = 10, ChangeGiftBagButtonStatus = 11, ChangeRushRankingStatus = 12,
    ChangeFirstRearchStatus = 13,
}

/// <summary>The host's channel for activities.</summary>
public sealed class ActivityEventArgs(ActivityEventType eventType, object? userData = null)
    : HostChannelEventArgs<ActivityEventType>(eventType, userData);
