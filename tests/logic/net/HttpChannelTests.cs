/*
 * Drives HTTP requests through HotfixCommandHandler against a local server and checks both what is
 * posted and what the callback gets. CannedServer gives a fixed body and status and keeps the
 * requests, while TestServer answers as the game's server does. A request is queued first and
 * carried out by a step of the staged device, so assertions come only after that step. Callbacks
 * gather in one list, which also shows that each came exactly once.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class HttpChannelTests : IDisposable
{
    /// <summary>
    /// The data itself contains the word responseMsg, so a reader that finds the wrapper by
    /// searching the text would be misled by the bare frame.
    /// </summary>
    const string Data = """{"mText":"responseMsg"}""";
    const string Bare = $$"""{"mCommand":"noticeData","mTimestamp":"1","mData":{{Data}}}""";

    readonly StagedLogic staged = new();
    readonly List<(CallBackStatus Status, string? Text)> answers = [];

    public void Dispose() => staged.Dispose();

    [Theory]
    [InlineData(Bare, Data)]
    [InlineData($$"""{"responseMsg":{{Bare}}}""", Data)]
    [InlineData("", "")]
    public void The_callback_gets_the_data_of_a_wrapped_a_bare_or_an_empty_reply(string frame, string data)
    {
        // An empty frame goes out as an empty body and isn't compressed. With status 200 that is a
        // success with empty data.
        using var server = new CannedServer(frame == "" ? "" : Tavoro.StringUtils.CompressString(frame));

        Post(server);

        Assert.Equal([(CallBackStatus.CALL_SUCCESS, data)], answers);
        var (head, body) = Assert.Single(server.Requests);
        Assert.StartsWith("POST /noticeData.action ", head[0]);
        Assert.Contains("lib-encoding: libTavoroZip", head);
        // The equals sign after requestMsg is itself percent-encoded, so the body isn't an
        // ordinary form field.
        Assert.StartsWith("requestMsg%3d", body);
    }

    /// <summary>
    /// The same empty body that succeeds with status 200 fails with 500, so the status decides
    /// first. The other two bodies arrive with 200 but can't be unpacked.
    /// </summary>
    [Theory]
    [InlineData("", 500)]
    [InlineData("<html>", 200)]
    [InlineData("AAAA", 200)]
    public void A_refused_or_unreadable_reply_ends_in_the_made_up_failure(string body, int status)
    {
        using var server = new CannedServer(body, status);

        var index = Post(server);

        // The failure is compared as text, so the blanks between the closing braces count. Its
        // timestamp is the index of the request that failed.
        var failure = $$$"""{"responseMsg":{"mCommand":"noticeData","mTimestamp":"{{{index}}}","mData":{"mError":-404} } }""";
        Assert.Equal([(CallBackStatus.CALL_FALIED, failure)], answers);
    }

    [Fact]
    public void A_refusal_of_the_real_server_shows_its_tip_and_still_reaches_the_callback()
    {
        using var server = new TestServer();
        var tips = new List<string>();
        UiManager.Instance.TipShown += tips.Add;
        // This request has no UrlStr of its own, so it goes to the manager's server address.
        HotfixHttpManager.Instance.SetServerUrl(server.Address);

        HotfixCommandHandler.Instance.AddCommand_Http_A(new(Constant.NetKey.Login, new { mLoginId = "nobody" }, Record));
        staged.Device.Step();

        // A refusal by the game still counts as a successful call: the error code travels in the
        // data, and the tip is shown besides.
        Assert.Equal([(CallBackStatus.CALL_SUCCESS, """{"mError":10005}""")], answers);
        Assert.Equal(["身份验证没有通过，请重新登录。"], tips);
    }

    /// <summary>
    /// The part before # becomes the action in the path and the part after it the body, with =
    /// encoded: time#a=1 posts a%3d1 to /time.action.
    /// </summary>
    [Fact]
    public void A_raw_text_is_posted_to_the_action_before_its_mark()
    {
        using var server = new CannedServer("");

        HotfixCommandHandler.Instance.AddCommand_Http_B($"{server.Address}time#a=1");
        staged.Device.Step();

        var (head, body) = Assert.Single(server.Requests);
        Assert.Equal(("POST /time.action HTTP/1.1", "a%3d1"), (head[0], body));
    }

    /// <summary>
    /// Returns the index because the made-up failure quotes it as its timestamp.
    /// </summary>
    int Post(CannedServer server)
    {
        var request = new HotfixNetData(Constant.NetKey.NoticeData, callBackFc: Record) { UrlStr = server.Address };
        HotfixCommandHandler.Instance.AddCommand_Http_A(request);
        staged.Device.Step();
        return request.Index;
    }

    void Record(CallBackStatus status, string? text) => answers.Add((status, text));
}
