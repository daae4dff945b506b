namespace Tavoro.Tests;

/// <summary>A clock that moves only when a test moves it. It starts at noon of a Monday in the game's zone.</summary>
sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 7, 12, 0, 0, Server.World.Zone);

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
}
