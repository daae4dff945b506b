/*
 * Tests the script driver. The slow tests play scripts in a process of their own through
 * DriverProcess and judge the exit code and the error text. The last test builds a small tree of
 * nodes on a headless device and asks NodeSearch where a tap on a path would land.
 */
using Tavoro.Driver;

namespace Tavoro.Tests;

public sealed class DriveTests
{
    static readonly string scriptFolder = Path.GetFullPath("../../tests/drive", ResourceFiles.Root);

    /// <summary>
    /// Each file in the folder becomes a test case, so a new script needs no change here.
    /// </summary>
    public static TheoryData<string> Scripts => [.. Directory.GetFiles(scriptFolder).Select(file => Path.GetFileName(file))];

    [Theory]
    [Trait("kind", "slow")]
    [MemberData(nameof(Scripts))]
    public async Task A_script_plays_to_its_end(string file)
    {
        var (exitCode, errors) = await DriverProcess.Play(File.ReadAllText(Path.Combine(scriptFolder, file)));

        Assert.True(exitCode == 0, errors);
    }

    [Theory]
    [Trait("kind", "slow")]
    [InlineData("# a remark\n\nsize 400 400\ndance", "line 4: dance: no such command")]
    [InlineData("layout Common/Nowhere\nwait 1", "line 1: layout Common/Nowhere: Missing layout")]
    [InlineData("player year", "there is no player 'year'")]
    [InlineData("tap Nowhere/Button", "line 1: tap Nowhere/Button: there is no node")]
    [InlineData("layout Common/Gallery\ntype 无人听", "line 2: type 无人听: no field has the focus")]
    [InlineData("layout\nrepeat 2 tap 2000 10", "line 2: repeat 2 tap 2000 10: 2000 10 lies outside")]
    public async Task A_failing_script_names_its_line(string script, string complaint)
    {
        var (exitCode, errors) = await DriverProcess.Play(script);

        Assert.Equal(1, exitCode);
        Assert.Contains(complaint, errors);
    }

    [Theory]
    [InlineData("Mail/List/1/Claim", null)]
    [InlineData("Close", null)]
    [InlineData("Claim", "may mean 2 nodes")]
    [InlineData("Home/Close", "covered")]
    [InlineData("Template/Claim", "hidden")]
    [InlineData("Mail/Claim", "no node")]
    public void A_tap_goes_only_to_one_node_that_it_can_reach(string path, string? complaint)
    {
        using var profile = new TempFolder();
        using var device = new HeadlessDevice(profile.Path);
        Button("Close", new("Home", Stage.Root), y: 300);
        // Mail fills the canvas, takes the pointer and is made after Home, so it covers Home's
        // button. That leaves one Close within reach, and the bare name is enough for it.
        var mail = new Node("Mail", Stage.Root) { Size = Canvas.Size, TakesPointer = true };
        // The nameless node between Mail and List does not appear in the path Mail/List/1/Claim.
        var list = new Node("List", new Node("", mail));
        Button("Claim", new("Template", list) { Active = false }, y: 0);
        Button("Claim", new("Row", list), y: 100);
        // The index 1 means this second row: counting starts at 0 and passes over the inactive
        // Template. A bare "Claim" fits both rows and is refused.
        var (claim, close) = (Button("Claim", new("Row", list), y: 200), Button("Close", mail, y: 400));

        if (complaint != null) Assert.Contains(complaint, Assert.Throws<ScriptException>(() => NodeSearch.TapPoint(path)).Message);
        else Assert.Equal((path == "Close" ? close : claim).ScreenRect.Center, NodeSearch.TapPoint(path));
    }

    static Node Button(string name, Node parent, float y) =>
        new(name, parent) { Size = new(80), AnchoredPosition = new(0, y), TakesPointer = true };
}
