namespace Tavoro;

/// <summary>Two conveniences for code that controls forms.</summary>
public static class ControlUtils
{
    /// <summary>The non-empty pieces of a comma-separated text.</summary>
    public static List<string> GetStrList(string data) => [.. data.Split(',', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>Calls the callback that the flag chooses.</summary>
    public static void BoolCallback(bool flag, Action trueCallback, Action falseCallback) => (flag ? trueCallback : falseCallback)();
}
