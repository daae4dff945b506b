namespace Tavoro.Hotfix;

/// <summary>How the load of a table ended.</summary>
public enum PreloadEventType
{
    /// <summary>The table is loaded; the user data is its asset path.</summary>
    InitDataTableEnd,
    InitDataTableFailure,
}

/// <summary>The channel on which the table loader reports.</summary>
public sealed class PreloadEventArgs : ChannelEventArgs<PreloadEventArgs, PreloadEventType>;
