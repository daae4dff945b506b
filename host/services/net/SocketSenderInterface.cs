namespace Tavoro;

/// <summary>Sends the host's requests of the kind <see cref="ERequestConnectType.RCT_WSocket"/>.</summary>
public abstract class SocketSenderInterface
{
    /// <summary>The installed sender; without one such requests go nowhere.</summary>
    public static SocketSenderInterface? Delegate { get; set; }

    public abstract void SendMsg(NetData netData);
}
