namespace Tavoro;

/// <summary>The stages of the start-up and of the way back to the login, as the loading screen follows them.</summary>
public enum UpdateResourceEventType
{
    UpdateBuildInfo,
    UpdateResourceFile,
    CheckResourceFile,
    UpdateResource,
    LoadResource,

    /// <summary>The login form has closed; the user data says whether the loading screen is to be seen.</summary>
    CloseForm,

    /// <summary>The game logic has loaded everything.</summary>
    ShowVideo,
    BackLogin,
}

/// <summary>Tells the loading screen, on the host's bus, how far the start-up is.</summary>
public sealed class UpdateResourceEventArgs() : HostChannelEventArgs<UpdateResourceEventType>(default, null)
{
    /// <summary>Takes an event from the pool.</summary>
    public static UpdateResourceEventArgs Create(UpdateResourceEventType eventType, object? userData = null)
    {
        var args = ReferencePool.Acquire<UpdateResourceEventArgs>();
        args.EventType = eventType;
        args.UserData = userData;
        return args;
    }
}
