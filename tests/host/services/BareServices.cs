namespace Tavoro.Tests;

/// <summary>The host's services on a headless stage with a profile of their own, without launcher and game logic.</summary>
sealed class BareServices : IDisposable
{
    readonly string server;

    public BareServices(string server = "http://127.0.0.1:1/")
    {
        this.server = server;
        Device = Start();
    }

    public TempFolder Profile { get; } = new();

    public LogWatch Log { get; } = new();

    public HeadlessDevice Device { get; private set; }

    public void Restart() => Device = Start();

    public void Dispose()
    {
        Device.Dispose();
        GameEntryBase.GmConfig = null!;
        Profile.Dispose();
        Log.Dispose();
    }

    HeadlessDevice Start()
    {
        var device = new HeadlessDevice(Profile.Path);
        GameEntry.StartServices(GMConfigComponent.Load(Profile.Path, server, new ConfigOverrides(Profile.Path, _ => null)));
        return device;
    }
}
