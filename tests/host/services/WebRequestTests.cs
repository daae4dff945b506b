/*
 * Runs the HTTP, download and picture services against small servers on this machine. CannedServer
 * gives a fixed reply and records what it was asked, and one Step of the device is enough to
 * finish the open requests and deliver their results. The checks on results therefore follow a
 * Step, except where a picture must come from the disk at once.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tavoro.Tests;

public class WebRequestTests
{
    const string HalfRedPixel = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR4nGP4z8DQAAAEgQGALFXOsAAAAABJRU5ErkJggg==";

    [Fact]
    public void A_form_is_encoded_whole_and_answered_on_the_main_thread_while_the_clock_stands_still()
    {
        using var server = new CannedServer("pong");
        using var host = new BareServices();
        List<(CallBackStatus, string, bool)> answers = [];

        // The text holds characters with a meaning of their own in a form. The body must show the
        // blank as %20 and not as +, and é as its two UTF-8 bytes, c3 and a9.
        HttpManager.Instance.HttpUrl(server.Address, Encoding.UTF8.GetBytes("a=b c+/(é)"), HttpForm.UserData("ping", 1),
            (status, reply) => answers.Add((status, Encoding.UTF8.GetString(reply.Bytes), Stage.IsMainThread)));
        host.Device.Step();

        Assert.Equal([(CallBackStatus.CALL_SUCCESS, "pong", true)], answers);
        var (head, body) = Assert.Single(server.Requests);
        Assert.Equal("a%3db%20c%2b%2f(%c3%a9)", body);
        Assert.Contains("lib-encoding: libTavoroZip", head);
        Assert.Contains("Content-Type: application/x-www-form-urlencoded", head);
    }

    [Fact]
    public void Every_way_to_fail_ends_its_own_task()
    {
        using var refusing = new CannedServer("", status: 503);
        using var mute = new TcpListener(IPAddress.Loopback, 0);
        using var host = new BareServices();
        // The listener takes connections but never replies, so only the timeout set below can end
        // that request.
        mute.Start();
        GameEntryBase.WebRequest.Timeout = 0.1f;

        // In order: an error status, a server that stays silent, a port where no server is
        // expected, a scheme other than HTTP, and a text that is no address.
        string[] addresses = [refusing.Address, $"http://{mute.LocalEndpoint}/", "http://127.0.0.1:1/", "file:///etc/passwd", "nowhere"];
        var requests = addresses.Select(address => GameEntryBase.WebRequest.AwaitAddWebRequest(address)).ToList();
        host.Device.Step();

        Assert.All(requests, request => Assert.IsType<FrameworkException>(request.Exception?.InnerException));
    }

    /// <summary>
    /// The server sends five bytes in both cases. Claiming nine makes the reply end four short, so
    /// the download fails after its update step, and the folder must then be empty, without a
    /// partial file.
    /// </summary>
    [Theory]
    [InlineData(5, CallBackStatus.CALL_SUCCESS, new[] { "x.bin" })]
    [InlineData(9, CallBackStatus.CALL_FALIED, new string[0])]
    public void A_download_knows_its_total_and_leaves_a_file_only_when_whole(int length, CallBackStatus outcome, string[] files)
    {
        using var server = new CannedServer("12345", claimedLength: length);
        using var host = new BareServices();
        List<(CallBackStatus, long, long)> steps = [];

        DownloadService.Instance.AddDownload("Game", "x.bin", server.Address, null,
            (status, data) => steps.Add((status, data.CurrentLength, data.TotalLength)));
        host.Device.Step();

        Assert.Equal([(CallBackStatus.CALL_START, 0, length), (CallBackStatus.CALL_UPDATE, 5, length), (outcome, 5, length)], steps);
        Assert.Equal(files, Directory.GetFiles(host.Profile["Files/Game"]).Select(Path.GetFileName));
    }

    [Fact]
    public void A_picture_is_fetched_once_for_good_and_a_broken_one_is_neither_shown_nor_kept()
    {
        // Latin1 turns each byte into one character and back, so the picture can travel as a
        // string, and the cut [..44] below keeps exactly its first 44 bytes.
        var png = Encoding.Latin1.GetString(Convert.FromBase64String(HalfRedPixel));
        using var good = new CannedServer(png);
        using var broken = new CannedServer(png[..44]);
        using var host = new BareServices();
        var image = new Node("Head", Stage.Root).Add<Image>();

        AsyncImageDownload.Instance.SetAsyncImage(good.Address, image);
        AsyncImageDownload.Instance.SetAsyncImage(broken.Address, image);
        host.Device.Step();
        // The broken picture was asked for last, so the image ends on the placeholder and not on
        // the good picture.
        Assert.Equal("Piece/cell_empty", image.Sprite?.Name);
        Assert.Single(Directory.GetFiles(host.Profile["ImageCache"]));

        host.Restart();
        image = new Node("Head", Stage.Root).Add<Image>();
        // No Step follows, so the picture must be read from the cache within this call; the
        // server's single request confirms it.
        AsyncImageDownload.Instance.SetAsyncImage(good.Address, image);
        var pixel = new byte[4];
        image.Sprite!.Page.Read(pixel);
        // Full red at half opacity reads 128 in red as well as in alpha, because the page holds
        // colours multiplied by their alpha.
        Assert.Equal([128, 0, 0, 128], pixel);
        Assert.Single(good.Requests);
    }
}
