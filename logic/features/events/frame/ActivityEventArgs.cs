namespace Tavoro.Hotfix;

/// <summary>What the activities tell each other and the home screen.</summary>
public enum ActivityEventType
{
    CloseActivityForm,
    OpenCorrespondingView,
    VIPRefreshData,
    SlotsFinish,
    SnatchTreasureFinish,

    /// <summary>An entrance may have come or gone; with its id as an int, or 0 for all.</summary>
    RefreshActivityEnter,

    /// <summary>The record of an activity was replaced; with its id.</summary>
    RefreshActivityStatus,
    CloseSevenDayView,
    ShowActivityItemView,
    ShowActiveTaskItemView,
    MilePostRefreshView,
    StartVIPCountDownTime,
    ChangeSevenDayStatus,
    ChangeGiftBagButtonStatus,
    ChangeRushRankingStatus,
    ChangeFirstRearchStatus,
    AdBoxRefreshStatus,
    ChangeViewLayer,

    /// <summary>With true the activity hub takes no taps, until it is told false.</summary>
    ShowMask,
}

/// <summary>The channel of the activities.</summary>
public sealed class ActivityEventArgs : ChannelEventArgs<ActivityEventArgs, ActivityEventType>;
