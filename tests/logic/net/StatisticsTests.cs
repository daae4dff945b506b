/*
 * Checks that the statistics manager writes events to the local log and sends nothing to the
 * server, except for the start report of an old package. Events are pushed as notifications and
 * handled in the next update, so the log is read only after it. Every command added to the handler
 * is recorded, which makes an unwanted sending visible.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;

public sealed class StatisticsTests : IDisposable
{
    readonly StagedLogic staged = new();
    readonly List<string> sent = [];

    public StatisticsTests() => HotfixCommandHandler.Instance.Added += request => sent.Add(request.Command);

    public void Dispose() => staged.Dispose();

    [Fact]
    public void Events_reach_the_local_log_without_the_account_id_and_nothing_is_sent()
    {
        // The version must be set before Init, which reads it: 20 sends nothing, whereas 19
        // reports startGame.
        GameEntry.Setting.SetInt("CodeVersion", 20);
        var hub = HotfixStatisticsManager.Instance;
        var login = new Dictionary<string, object> { ["userId"] = "u1", ["serverId"] = 12 };
        hub.Init();
        hub.OnLogin(7);
        hub.SetSuperProperties(new Dictionary<string, object> { ["level"] = 3, ["area"] = 1 });

        // The event's own level 4 wins over the common level 3, and area is filled in from the
        // common properties.
        GMNotification.Push(this, EventId_StatisticsTrack, "sign", new Dictionary<string, object> { ["level"] = 4 });
        // A payload that is no map is left out, and the common properties are logged alone.
        GMNotification.Push(this, EventId_StatisticsTrack, "odd", "no map");
        // An event without a name leaves no line. One would stand between the second and third
        // expected lines and break the comparison.
        GMNotification.Push(this, EventId_StatisticsTrack, "");
        GMNotification.Push(this, EventId_PlumetaEvent, "RoleLoginEnd", login);
        staged.Logic.Update();

        string[] expected =
        [
            """Track sign of role 7 {"level":4,"area":1}""",
            """Track odd of role 7 {"level":3,"area":1}""",
            "[Tavoro] PlumetaEvent RoleLoginEnd",
            """[Tavoro] {"userId":"***","serverId":12}""",
        ];
        // Only the last lines are compared, so what the setup logged before them doesn't matter.
        Assert.Equal(expected, staged.Logic.Log.Lines.TakeLast(expected.Length));
        Assert.Empty(sent);
    }

    [Fact]
    public void An_old_package_reports_its_start()
    {
        GameEntry.Setting.SetInt("CodeVersion", 19);

        HotfixStatisticsManager.Instance.Init();

        Assert.Equal(["startGame"], sent);
    }
}
