/*
 * Checks how SaveLog, carried by a node, turns log lines into files. It holds lines back until
 * _sum of them are gathered, and destroying the node writes the rest. Written joins the files in
 * name order and is empty while there is no folder. Each test has its own folder, log watch and
 * device.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class SaveLogTests : IDisposable
{
    readonly TempFolder folder = new();
    readonly LogWatch log = new();
    readonly HeadlessDevice device;

    public SaveLogTests() => device = new(folder.Path);

    string Written =>
        Directory.Exists(folder["Log"]) ? string.Concat(Directory.GetFiles(folder["Log"]).Order().Select(File.ReadAllText)) : "";

    public void Dispose()
    {
        // The device goes first, then the folder, and the log watch last, even if a step throws.
        using (log)
        using (folder) device.Dispose();
    }

    // Each line brings its call stack, which may name earlier tests: the words looked for can stand in no method's name.
    [Fact]
    public void Lines_are_written_masked_by_the_batch_and_the_rest_at_the_end()
    {
        // "Log begin." counts as the first line, the error as the second, and the unwanted warning
        // not at all, so third-line fills the batch of 3.
        var node = Carry(new() { Folder = folder["Log"], _sum = 3, _Warning = false });
        Log.Warning("not-wanted");
        Log.Error("""{"mSid":"top-secret"}""");
        Assert.Equal("", Written);

        Log.Info("third-line");
        Log.Info("fourth-line");
        Assert.Matches("""(?s)^Log >> .* \n Log begin\. \n .*Error >> .*"mSid":"\*\*\*".*third-line""", Written);
        Assert.DoesNotMatch("not-wanted|top-secret|fourth-line", Written);

        node.Destroy();
        Assert.Contains("fourth-line", Written);
    }

    [Fact]
    public void No_line_of_any_thread_is_lost_or_doubled()
    {
        // With "Log begin." there are 201 lines, or 28 batches of 7 and 5 over, which only Destroy
        // can bring out.
        var node = Carry(new() { Folder = folder["Log"], _sum = 7 });

        Parallel.For(0, 200, line => Log.Info($"line-{line}"));
        node.Destroy();

        var lines = Written.Split(' ').Where(word => word.StartsWith("line-")).Select(word => int.Parse(word[5..]));
        Assert.Equal(Enumerable.Range(0, 200), lines.Order());
    }

    [Fact]
    public void A_write_that_fails_logs_nothing()
    {
        // A file of that name makes each write fail, and a batch of 1 tries at every line.
        File.WriteAllText(folder["Log"], "a file where the folder should be");

        Carry(new() { Folder = folder["Log"], _sum = 1 }).Destroy();

        Assert.Equal(["Log begin.", "Quit"], log.Lines);
    }

    static Node Carry(SaveLog capture)
    {
        var node = new Node("Capture", Stage.Root);
        node.Add(capture);
        return node;
    }
}
