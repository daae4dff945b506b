/*
 * Feeds compressed socket frames to SocketManager and checks who hears of them. Receive wraps a
 * command and its data as the server would, hands over the frame and runs one update, after which
 * a ServerReply has been heard and a tip perhaps shown. Error codes in the data also lead to tips,
 * to a forced login and to an error report. The staged logic is made before the constructor
 * subscribes to its events.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class IncomingFrameTests : IDisposable
{
    readonly StagedLogic staged = new();
    readonly Subscriptions events = new();
    readonly List<ServerReply> heard = [];
    readonly List<string> tips = [];

    public IncomingFrameTests()
    {
        events.On<ServerReply>(ServerReply.EventId, heard.Add);
        UiManager.Instance.TipShown += tips.Add;
    }

    public void Dispose() => staged.Dispose();

    [Fact]
    public void A_chat_line_that_quotes_the_keys_of_a_frame_arrives_whole()
    {
        // The chat text quotes keys of the envelope with escaped quotes. Cutting the frame up by
        // searching for those keys would tear the line apart.
        const string Data = """{"mContent":"\"mTimestamp\":\"1\",\"mData\":responseMsg"}""";

        Receive("50502", Data);

        Assert.Equal([new("50502", Data)], heard);
    }

    /// <summary>
    /// A code may be a number or a numeric string, and data that is no object counts as code 0.
    /// Zero and negative codes give no tip, an unknown positive one gets a general text with its
    /// number, and command 10000 stays silent even for code 2.
    /// </summary>
    [Theory]
    [InlineData("10503", """{"mError":0}""", 0, null)]
    [InlineData("10503", """{"mError":2}""", 2, "钻石不够了，先歇歇手。")]
    [InlineData("10503", """{"mError":"77"}""", 77, "未知错误码-77")]
    [InlineData("10503", """{"mError":-1}""", -1, null)]
    [InlineData("10503", "[1]", 0, null)]
    [InlineData("10000", """{"mError":2}""", 2, null)]
    public void Every_frame_is_delivered_with_its_code_and_a_positive_one_shows_its_tip(string command, string data, int error, string? tip)
    {
        Receive(command, data);

        Assert.Equal([new(command, data, error)], heard);
        // SingleOrDefault gives null when no tip came and throws on more than one, so a doubled
        // tip fails too.
        Assert.Equal(tip, tips.SingleOrDefault());
    }

    [Fact]
    public void A_developer_sees_the_cause_in_place_of_the_tip()
    {
        // With this switch on, code 2 shows its cause and not the friendlier text for players.
        GameEntry.GmConfig.IsDebugCheat = true;

        Receive("10503", """{"mError":2}""");

        Assert.Equal(["钻石不足"], tips);
    }

    [Fact]
    public void A_forbidden_login_sends_the_player_back_once_for_each_session()
    {
        var (relogins, reports) = (0, 0);
        events.On(LoginEventType.ReLogin, () => relogins++);
        HotfixCommandHandler.Instance.Added += request => reports += request.Command == "errorLog" ? 1 : 0;

        // Checking the code without tips still refuses it, but sends no errorLog.
        Assert.False(ErrorCodeDao.Instance.CheckCode(10, showTips: false));
        Assert.Equal(0, reports);
        Receive("10503", """{"mError":10}""");
        Receive("10504", """{"mError":10}""");
        Assert.Equal((1, 1), (relogins, reports));

        // Logging out ends the session, so the next forbidden reply may ask for a login and report
        // again. Before that, the second frame with code 10 added nothing to either count.
        GMNotification.FireNow(this, LoginEventArgs.Create(LoginEventType.LoginOut));
        Receive("10503", """{"mError":10}""");
        Assert.Equal((2, 2), (relogins, reports));
    }

    [Fact]
    public void Garbage_and_whatever_comes_after_a_forced_offline_reach_nobody()
    {
        // The last message unpacks and parses but has no mData. None of these gets an update here;
        // the one in Receive below would bring out anything they had left waiting.
        foreach (var message in (string[])["not base64", "AAAA", Tavoro.StringUtils.CompressString("""{"responseMsg":{"mCommand":"1"}}""")])
            SocketManager.Instance.OnMessageReceived(message);
        SocketManager.Instance.ForceOffline();
        Receive("10503", "{}");

        Assert.Empty(heard);
    }

    void Receive(string command, string data)
    {
        // Three braces open and close an inserted value. Of the five after data, the last two are
        // plain text and close the two objects.
        var frame = $$$"""{"responseMsg":{"mCommand":"{{{command}}}","mData":{{{data}}}}}""";
        SocketManager.Instance.OnMessageReceived(Tavoro.StringUtils.CompressString(frame));
        staged.Logic.Update();
    }
}
