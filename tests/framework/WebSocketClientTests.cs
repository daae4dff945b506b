/*
 * Checks WebSocketClient against local servers by the events it raises. Watched writes opened,
 * failed and closed into one list, and the events of a link are expected by the device step that
 * follows the calls on it.
 */
namespace Tavoro.Tests;

public sealed class WebSocketClientTests : IDisposable
{
    readonly TempFolder profile = new();
    readonly HeadlessDevice device;
    readonly List<string> events = [];

    public WebSocketClientTests() => device = new(profile.Path);

    public void Dispose()
    {
        // The device is disposed inside the using, so the folder goes after it, even if that
        // throws.
        using (profile) device.Dispose();
    }

    [Fact]
    public void A_refused_handshake_reports_its_status_and_a_bad_address_fails_the_same_way()
    {
        using var server = new CannedServer("", status: 503);

        foreach (var address in (string[])[server.Address.Replace("http", "ws"), "no address"])
        {
            using var client = Watched(address);
            client.Open();
            device.Step();
        }

        // The malformed address has no status code, so its text ends after the blank; both ways
        // end in 1006.
        Assert.Equal(["failed 503", "closed 1006", "failed ", "closed 1006"], events);
    }

    [Fact]
    public void One_client_opens_again_and_again_and_a_replaced_link_is_not_heard()
    {
        using var server = new TestServer();
        using var client = Watched($"{server.Address.Replace("http", "ws")}game");

        Do(client.Open, client.Open);
        Do(client.Close);
        Do(client.Open);
        // Close and Open run with no step between them, so the old link is replaced before its end
        // is reported: one more opened and no closed 1000. Dispose adds no event either.
        Do(client.Close, client.Open);
        Assert.True(client.IsOpen);
        Do(client.Dispose);

        Assert.Equal(["opened", "closed 1000", "opened", "opened"], events);
    }

    void Do(params Action[] actions)
    {
        foreach (var action in actions) action();
        device.Step();
    }

    WebSocketClient Watched(string address)
    {
        var client = new WebSocketClient(address);
        client.Opened += () => events.Add("opened");
        client.Failed += failure => events.Add($"failed {failure.StatusCode}");
        client.Closed += (code, _) => events.Add($"closed {code}");
        return client;
    }
}
