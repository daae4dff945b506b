/*
 * Checks how ResourceComponent queues loads and reports failures, against a source that answers by
 * path. LoadAsset only queues a request; its callbacks run from Update, so a test queues first,
 * updates and then compares the answers.
 */
namespace Tavoro.Tests;

public sealed class ResourceTests
{
    readonly List<string> answers = [];
    readonly ResourceComponent resources = new(path => path switch
    {
        "absent" => null,
        "number" => 1,
        "broken" => throw new IOException("bad sector"),
        _ => path,
    });

    [Fact]
    public void Loads_answer_in_a_later_update_by_priority_then_in_order()
    {
        // This callback asks for another asset during the update. That request waits for the next
        // update, so nested is missing from the first three answers.
        resources.LoadAsset<string>("first", _ => resources.LoadAsset<string>("nested", answers.Add));
        resources.LoadAsset<string>("second", answers.Add);
        resources.LoadAsset<string>("third", answers.Add);
        resources.LoadAsset<string>("urgent", answers.Add, priority: 50);
        Assert.Empty(answers);

        resources.Update();
        Assert.Equal(["urgent", "second", "third"], answers);
        resources.Update();
        Assert.Equal("nested", answers[^1]);
    }

    [Theory]
    [InlineData("absent", LoadResourceStatus.NotExist)]
    [InlineData("number", LoadResourceStatus.TypeError)]
    [InlineData("broken", LoadResourceStatus.AssetError)]
    public void A_failure_names_its_asset_and_reaches_the_caller_or_else_the_log(string path, LoadResourceStatus status)
    {
        using var log = new LogWatch();
        LoadFailure? failure = null;
        resources.LoadAsset<string>(path, answers.Add, reported => failure = reported);
        // The same load without a failure callback: its report has to end up in the log, which
        // ExpectDefect checks for the path.
        resources.LoadAsset<string>(path, answers.Add);

        resources.Update();

        Assert.Empty(answers);
        Assert.Equal(status, failure?.Status);
        Assert.Contains(path, failure?.Message);
        log.ExpectDefect(path);
    }
}
