/*
 * Checks, over HTTP and in the data files, how the server verifies devices, keeps their secrets,
 * logs what clients report and guards its save. Most tests share the fixture's server, so one that
 * stops it starts it again before it asserts, while those that flood or damage a server make their
 * own. LogWatch is new for each test and collects the lines that the assertions look up.
 */
using System.Net;
using System.Text;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class AccountTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    readonly LogWatch log = new();
    readonly TestServer server = fixture.Server;

    public void Dispose() => log.Dispose();

    [Fact]
    public async Task Only_a_device_that_has_shown_the_first_token_logs_in()
    {
        using var owner = new ProtocolClient(server.Address);
        // The stranger has the owner's login id and differs in its token, so its refusals do not
        // come from an unknown id.
        using var stranger = new ProtocolClient(server.Address, owner.LoginId) { Token = "another" };
        var login = new { mLoginId = owner.LoginId };

        Assert.Equal(ErrorCode.NotVerified, (await owner.Post(Constant.NetKey.Login, login)).Error);
        Assert.Equal(0, (await owner.Verify()).Error);
        Assert.Equal(ErrorCode.NotVerified, (await stranger.Verify()).Error);
        Assert.Equal(ErrorCode.NotVerified, (await stranger.Post(Constant.NetKey.Login, login)).Error);

        // The login after a restart shows that the verified token was saved. The user still counts
        // as new, although logins were refused before.
        server.Restart();
        var data = (await owner.Post(Constant.NetKey.Login, login)).Read<LoginData>();
        Assert.Equal((EnumRoleStatus.Normal, true, 1), (data.mStatus, data.mNewUser, data.AreaID));
        Assert.Equal(["初曦", "提灯", "逐日", "长歌"], data.mAreaList.Select(area => area.mName));
    }

    [Fact]
    public async Task No_secret_is_stored_in_the_clear()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        server.Stop();
        // Latin-1 turns each byte into one character, so binary files can be searched as text
        // without loss.
        var stored = string.Concat(Directory.GetFiles(server.DataFolder).Select(file => File.ReadAllText(file, Encoding.Latin1)));
        // The restart comes before the assertions, so that a failure does not leave the other
        // tests with a stopped server.
        server.Restart();

        // Finding the login id proves that the search reaches the stored account; without it, the
        // absence of the secrets would prove nothing.
        Assert.Contains(client.LoginId, stored);
        Assert.All([client.Token, client.DeviceId, client.SocketUrl.Split('=')[1]], secret => Assert.DoesNotContain(secret, stored));
    }

    [Fact]
    public async Task Notices_and_the_error_log_need_no_login()
    {
        using var client = new ProtocolClient(server.Address);

        var notices = (await client.Post(Constant.NetKey.NoticeData)).Read<GameNoticeData>();
        await client.Post("errorLog", new { mCode = 50401, mMessage = "离线奖励金币为0\nServer: forged" });

        Assert.Equal("赶路须知", notices.mNoticeItemDatas[0].mTitle);
        // The line break in the message is followed by an indent, so the forged text does not
        // start a line as the server's own entries do.
        Assert.Contains("Server: a client reports: 50401 离线奖励金币为0\n    Server: forged", log.Lines);
        Assert.Equal(0, (await client.Post(Constant.NetKey.StatisticsStartGame)).Error);
    }

    [Fact]
    public async Task Reports_and_unknown_commands_of_clients_cannot_fill_the_log()
    {
        // The 100 posts go to a server of their own, so that they do not use up what the shared
        // one would still log.
        using var busy = new TestServer();
        using var client = new ProtocolClient(busy.Address);

        for (var post = 0; post < 50; post++)
        {
            await client.Post("errorLog", new { mCode = post });
            await client.Post($"unheardOf{post}");
        }

        // A minute may end among them.
        Assert.InRange(log.Lines.Count(line => line.Contains("a client reports") || line.Contains("unheardOf")), 1, 40);
        log.ExpectDefect("unheardOf");
    }

    [Theory]
    [InlineData("libTavoroZip", "requestMsg%3dAAAA", HttpStatusCode.BadRequest)]
    [InlineData("libTavoroZip", "", HttpStatusCode.BadRequest)]
    [InlineData("libTavoroError", "%", HttpStatusCode.BadRequest)]
    [InlineData("libTavoroError", "Ym9vbQ%3d%3d", HttpStatusCode.OK)]
    public async Task A_post_is_a_command_or_a_crash_report_or_refused(string encoding, string body, HttpStatusCode expected)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var content = new StringContent(body) { Headers = { { "lib-encoding", encoding } } };

        using var response = await http.PostAsync($"{server.Address}log/errorLog.action", content, TestContext.Current.CancellationToken);

        Assert.Equal(expected, response.StatusCode);
        // The comparison works both ways: the accepted report must be in the log, and a refused
        // post must not have put it there.
        Assert.Equal(expected == HttpStatusCode.OK, log.Lines.Contains("Server: a client reports: boom"));
    }

    [Fact]
    public void A_second_server_cannot_use_the_same_data()
    {
        var failure = Assert.Throws<SaveException>(() => GameServer.Start(new ServerOptions(server.DataFolder)));

        Assert.Equal((SaveFault.InUse, Path.Combine(server.DataFolder, "game.db")), (failure.Fault, failure.Path));
    }

    [Fact]
    public void A_file_that_is_damaged_behind_its_head_is_named_and_not_served()
    {
        const int PageSize = 4096;
        using var damaged = new TestServer();
        damaged.Stop();
        var file = Path.Combine(damaged.DataFolder, "game.db");
        var bytes = File.ReadAllBytes(file);
        // The first page stays whole, so the file still begins as it should, and the damage shows
        // only to a check that reads further.
        bytes.AsSpan(PageSize).Fill(0xFF);
        File.WriteAllBytes(file, bytes);

        Assert.Contains(file, Assert.Throws<SaveException>(damaged.Restart).Message);
    }
}
