using System.Text.RegularExpressions;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.TaskEvent;

/// <summary>A task whose event nobody reports can never be done, and holds up all that come after it.</summary>
public sealed partial class TaskEventSourceTests
{
    /// <summary>The first event of a run that is reported by a skill's place, with the length of that run.</summary>
    static readonly Dictionary<int, int> Runs = new() { [Skill1Used] = 6, [SuperSkill1Used] = 4 };

    [GeneratedRegex(@"\bReport\([^;]*?\bTaskEvent\.(\w+)(?:[^;]*?\bTaskEvent\.(\w+))*")]
    static partial Regex Report { get; }

    [Fact]
    public void Every_event_that_a_row_waits_for_is_reported()
    {
        var tables = TableSet.Shared;
        int[] awaited =
        [
            .. tables.All<GMBattleTaskInfo>().Select(row => row.EventId).Where(id => id != 0),
            .. tables.All<GMAchievementInfo>().Select(row => row.EventId),
            .. tables.All<GMGuideQuestInfo>().Select(row => row.Event),
            .. tables.All<GMActivityWelfareRebateInfo>().Select(row => row.EventId),
        ];

        var lacking = awaited.Except([.. TaskEventDao.mEventArr, .. ReportedByServer()]);

        Assert.Empty(lacking.Select(id => $"no TaskEvents.Report for {id} {tables.Row<GMEventInfo>(id).EventName}").ToList());
    }

    static IEnumerable<int> ReportedByServer() =>
        from file in Directory.GetFiles(Path.GetFullPath("../../server", ResourceFiles.Root), "*.cs", SearchOption.AllDirectories)
        from call in Report.Matches(File.ReadAllText(file))
        from name in call.Groups[1].Captures.Concat(call.Groups[2].Captures)
        let first = (int)typeof(TaskEvent).GetField(name.Value)!.GetRawConstantValue()!
        from id in Enumerable.Range(first, Runs.GetValueOrDefault(first, 1))
        select id;
}
