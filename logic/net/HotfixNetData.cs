namespace Tavoro.Hotfix;

/// <summary>One request to the game server.</summary>
public sealed class HotfixNetData(string command, object? data)
{
    static int _currentIndex = 1;

    /// <summary>Selects the current keys of the records over their legacy twins.</summary>
    public static bool IsNewCommand { get; set; } = true;

    public string Command { get; } = command;

    public object? RequestData { get; } = data;

    /// <summary>The number of this request in the process; its answer carries it back.</summary>
    public int Index { get; } = _currentIndex++;

    /// <summary>Whether the request is kept, and sent again after every reconnect, until it is answered.</summary>
    public bool AgainSend { get; set; }
}
