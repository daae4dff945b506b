/*
 * Starts the host on a headless device and tests the traffic that NetService carries and the
 * events that GMNotification hands out. The constructor creates the device first and then starts
 * the host on the same profile folder. Network tests go through Send, which points the service at
 * a CannedServer, steps the device once and returns the one ReplyFrame that arrived.
 */
namespace Tavoro.Tests;

public sealed class HostCommandTests : IDisposable
{
    readonly TempFolder profile = new();
    readonly LogWatch log = new();
    readonly HeadlessDevice device;

    public HostCommandTests()
    {
        device = new HeadlessDevice(profile.Path);
        // With a server elsewhere and no network, the start-up stops short of the game logic.
        GameHost.Start(new HostOptions(profile.Path, "http://192.0.2.1/") { IsNetworkAvailable = () => false });
    }

    public void Dispose()
    {
        device.Dispose();
        profile.Dispose();
        log.Dispose();
    }

    [Fact]
    public void A_command_travels_in_its_envelope_and_its_secrets_stay_out_of_the_log()
    {
        using var server = new CannedServer(
            StringUtils.CompressString("""{"mCommand":"time","mTimestamp":"1","mData":{"mSid":"secret"}}"""));
        GameEntry.GmConfig.ShowNetDataLog = true;
        // The quotes in this id would end the string and add a second mCommand if it were pasted
        // in raw; the envelope below must hold them escaped.
        NetData.PlayerId = "7\",\"mCommand\":\"other";
        NetData.AreaId = 3;
        var request = new NetData("time", """{"mSid":"secret"}""", null, sel: true);

        var reply = Send(request, server);

        var (head, body) = Assert.Single(server.Requests);
        Assert.Equal("POST /http/time.action HTTP/1.1", head[0]);
        Assert.StartsWith("requestMsg%3d", body);
        // The second and third pieces begin with a quote, so a space keeps it apart from the raw
        // string's delimiter, and Trim takes that space away again.
        Assert.Equal(
            $$"""{"mCommand":"time","mTimestamp":"{{request.Index}}","mChannelId":"default","mData":{"mSid":"secret"},"""
            + $$""" "mDeviceId":"{{GameEntry.Platform.GetDeviceId()}}","mPlayerId":"7\",\"mCommand\":\"other",""".Trim()
            + """ "mAreaId":"3","mVersion":"1.1.1","mGameType":1001}""".Trim(),
            StringUtils.DecompressString(Uri.UnescapeDataString(body)["requestMsg=".Length..]));
        Assert.Equal(new ReplyFrame("time", "1", """{"mSid":"secret"}"""), reply);
        // The secret is in both the request's data and the reply's, hence two masked lines.
        Assert.Equal(2, log.Lines.Count(line => line.Contains("\"mSid\":\"***\"")));
        Assert.DoesNotContain(log.Lines, line => line.Contains("secret"));
    }

    /// <summary>
    /// An error status, an empty body, markup, Base64 that holds no gzip member, and a sound
    /// message whose JSON has neither command nor data.
    /// </summary>
    public static TheoryData<int, string> Failures => new()
    {
        { 500, "" }, { 200, "" }, { 200, "<html>" }, { 200, "AAAA" }, { 200, StringUtils.CompressString("{}") },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public void Whatever_is_no_reply_ends_in_the_failure_reply(int status, string body)
    {
        using var server = new CannedServer(body, status);
        var request = new NetData("time", null, null);

        var reply = Send(request, server);

        // The failure reply repeats the request's command and index, so it can be matched to its
        // request.
        Assert.Equal(
            $$"""{"responseMsg":{"mCommand":"time","mTimestamp":"{{request.Index}}","mData":{"mError":-404} } }""", reply.ToString());
    }

    [Fact]
    public void The_bus_calls_a_handler_once_and_lets_an_immediate_event_pass_a_queued_one()
    {
        List<string?> heard = [];
        void Hear(object? sender, GameEventArgs e) => heard.Add(((GMEventArgs)e).EventType);
        GMNotification.AddNotification(34001, Hear);
        GMNotification.AddNotification(34001, Hear);

        // Push leaves the event waiting for the next Step, while PushNow calls the handler at
        // once, so the later call is heard first.
        GMNotification.Push(null, 34001, "queued");
        GMNotification.PushNow(null, 34001, "now");
        device.Step();
        GMNotification.RemoveNotification(34001, Hear);
        GMNotification.RemoveNotification(34001, Hear);
        GMNotification.PushNow(null, 34001, "unheard");

        Assert.Equal(["now", "queued"], heard);
    }

    ReplyFrame Send(NetData request, CannedServer server)
    {
        List<ReplyFrame> replies = [];
        NetService.Instance.Replied += replies.Add;
        NetService.Instance.SetServerUrl(server.Address + "http/");
        NetService.Instance.HttpUrl(request);
        device.Step();
        return Assert.Single(replies);
    }
}
