namespace Tavoro;

/// <summary>
/// For how many seconds after its opening a form swallows taps. They were meant for what lay there before: whoever plays here taps
/// five times a second.
/// </summary>
public static class TapGuard
{
    /// <summary>For what is tapped on and on, like a fight.</summary>
    public const float None = 0;

    /// <inheritdoc cref="Input.DoubleClickSeconds"/>
    public const float Usual = Input.DoubleClickSeconds;

    /// <summary>For what nobody has asked for: it must first be seen.</summary>
    public const float Unasked = 1;
}
