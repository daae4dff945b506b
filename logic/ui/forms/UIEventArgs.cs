namespace Tavoro.Hotfix;

/// <summary>What has happened to a form.</summary>
public enum UIEventType { ShowFormSuccess = 1, CloseFormSuccess = 2 }

/// <summary>The channel on which forms report, at once, that they have opened or closed. The user data is the serial id.</summary>
public sealed class UIEventArgs : ChannelEventArgs<UIEventArgs, UIEventType>;
