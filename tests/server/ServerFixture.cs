namespace Tavoro.Tests;

/// <summary>One server with the <see cref="Purse"/> feature for the tests of a class; each test brings accounts of its own.</summary>
public sealed class ServerFixture : IDisposable
{
    public ServerFixture() => Server = new(Clock, typeof(Purse));

    internal TestClock Clock { get; } = new();

    internal TestServer Server { get; }

    public void Dispose() => Server.Dispose();
}
