namespace Tavoro.Hotfix;

/// <summary>The one way to send a command to the server.</summary>
public sealed class HotfixCommandHandler
{
    HotfixCommandHandler() { }

    public static HotfixCommandHandler Instance { get; } = new();

    /// <summary>Raised for every request that is handed in.</summary>
    public event Action<HotfixNetData>? Added;

    /// <summary>Sends a command over the socket. The reply reaches the stores under the same command.</summary>
    public void AddCommand(string command, object? data = null, bool againSend = false) =>
        AddCommand_A(new HotfixNetData(command, data) { AgainSend = againSend });

    /// <summary>Sends a request that the caller has built over the socket.</summary>
    public void AddCommand_A(HotfixNetData nd) => Added?.Invoke(nd);
}
