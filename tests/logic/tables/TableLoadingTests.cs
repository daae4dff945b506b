namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class TableLoadingTests : IDisposable
{
    static readonly string Asset = AssetUtility.GetDataTableAsset("ParamInfo");

    readonly BareLogic logic = new(new DataTableComponent());
    readonly List<(PreloadEventType, object?)> outcomes = [];
    readonly List<string> logged = [];

    public TableLoadingTests()
    {
        // Log.Written is static, so Dispose has to take this handler off again, or it would go on
        // recording during later tests.
        Log.Written += Record;
        GMNotification.SubscribeNotification(PreloadEventArgs.EventId, (_, e) =>
        {
            var outcome = (PreloadEventArgs)e;
            outcomes.Add((outcome.EventType, outcome.UserData));
        });
    }

    /// <summary>
    /// An empty file is a valid table without rows and still reports its end.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("03010141" + "03020142", 2)]
    public void A_loaded_table_reports_its_end(string file, int rows)
    {
        Load("ParamInfo", Convert.FromHexString(file));

        Assert.Equal([(PreloadEventType.InitDataTableEnd, Asset)], outcomes);
        Assert.Equal(rows, HotfixGameEntry.DataTable.Table<GMParamInfo>().Count);
    }

    /// <summary>
    /// A file that ends early leaves no row behind, not even the whole one at its start. A bad cell
    /// or a repeated id is met only while rows are added, so the row before it stays.
    /// </summary>
    [Theory]
    [InlineData(null, 0, "Data asset 'ParamInfo' is 'NotExist'.")]
    [InlineData("03010141" + "030201", 0, "The data ends early.")]
    [InlineData("03010141" + "03020542", 1, "row 2, column Value")]
    [InlineData("03010141" + "03010142", 1, "Already exist '1' in data table 'Tavoro.Hotfix.GMParamInfo'.")]
    public void A_missing_short_or_broken_file_reports_one_failure_and_no_end(string? file, int rows, string error)
    {
        Load("ParamInfo", file is null ? null : Convert.FromHexString(file));

        // Exactly one failure, without user data, and no end after it.
        Assert.Equal([(PreloadEventType.InitDataTableFailure, null)], outcomes);
        Assert.Contains(error, Assert.Single(logged));
        // The error was provoked, so the logic's log is told to expect it.
        logic.Log.ExpectDefect(error);
        Assert.Equal(rows, HotfixGameEntry.DataTable.Table<GMParamInfo>().Count);
    }

    /// <summary>
    /// GMNotification exists as a class but is no table row, so its name is refused just like that
    /// of a class that doesn't exist.
    /// </summary>
    [Theory]
    [InlineData("", "Data table name is invalid.")]
    [InlineData("ParamInfo_A_B", "Data table name is invalid.")]
    [InlineData("Nothing_A", "Can not get data row type with class name 'Tavoro.Hotfix.GMNothing'.")]
    [InlineData("Notification", "Can not get data row type with class name 'Tavoro.Hotfix.GMNotification'.")]
    public void A_name_that_leads_to_no_table_is_only_warned_about(string name, string warning)
    {
        Load(name, []);

        Assert.Equal([warning], logged);
        // These names fail before any file is asked for, so whoever waits for an end or a failure
        // hears neither.
        Assert.Empty(outcomes);
    }

    public void Dispose()
    {
        Log.Written -= Record;
        logic.Dispose();
    }

    void Load(string name, byte[]? file)
    {
        // Only the path of ParamInfo yields the given bytes; null stands for a file that doesn't
        // exist.
        var resources = new ResourceComponent(asset => asset == Asset ? file : null);
        HotfixGameEntry.DataTable.LoadDataTable(name, resources);
        // The order matters: the resources bring the file, and only then has the logic an event to
        // deliver.
        resources.Update();
        logic.Update();
    }

    void Record(LogEntry entry) => logged.Add(entry.Message);
}
