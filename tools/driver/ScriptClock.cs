namespace Tavoro.Driver;

/// <summary>The wall clock of a script's client and server: it follows the steps, at any speed and through every sleep.</summary>
sealed class ScriptClock(DateTimeOffset start) : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => start.ToUniversalTime().AddSeconds(Time.Real);
}
