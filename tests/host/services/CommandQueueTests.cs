/*
 * Runs one command from CommandHandler to its callback against a CannedServer, and checks the
 * callback's outcome and the number of requests sent.
 */
namespace Tavoro.Tests;

public sealed class CommandQueueTests
{
    [Theory]
    [InlineData("hotterVersions", """{"mInternalGameVersion":7}""", "CALL_SUCCESS 7")]
    [InlineData("hotterVersions", """{"mError":5}""", "CALL_FALIED 5")]
    [InlineData("hotterVersions", """["no build"]""", "CALL_FALIED -404")]
    [InlineData("anotherCommand", "{}", "CALL_FALIED -404")]
    public void A_command_ends_in_one_callback_whatever_the_answer_and_also_in_a_paused_game(string answered, string data, string expected)
    {
        using var services = new BareServices();
        List<string> heard = [];
        // A reply that is no BuildInfo is read as a NetData, and its error code is noted instead.
        var request = new NetData("hotterVersions", null, (status, reply) =>
            heard.Add($"{status} {(reply as BuildInfo)?.InternalGameVersion ?? ((NetData)reply!).ErrorCode}"));
        // The reply echoes request.Index, so the server can only be built after the request.
        using var server = new CannedServer(StringUtils.CompressString(new ReplyFrame(answered, $"{request.Index}", data).ToString()));
        request.UrlStr = server.Address;
        Time.Speed = 0;

        CommandHandler.Instance.AddCommand(request);
        // The same request queued twice must still give one callback and one request on the wire.
        CommandHandler.Instance.AddCommand(request);
        services.Device.Wait(30);

        Assert.Equal([expected], heard);
        Assert.Single(server.Requests);
    }
}
