/*
 * Checks the switches that the server pushes and the effect of the debug switch on logging. A push
 * changes only the switches it names, while InitData with a snapshot replaces them all.
 * SetDebugLog sends the debug switch through the same reply path, and the log settings and the
 * captured file are then inspected.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class SwitchTests : IDisposable
{
    const string Push = Constant.SocketKey.Command_SwitchData;

    readonly StagedLogic game = new();
    readonly GMConfigComponent config = GameEntry.GmConfig;
    readonly SwitchDao switches = SwitchDao.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Pushes_change_the_switches_they_name_and_a_snapshot_replaces_all()
    {
        // The same id appears twice, and the later value, -1, wins.
        game.Logic.Reply(Push, """{"mSwitchItemData":[{"mId":7,"mValue":1},{"mId":7,"mValue":-1}]}""");
        game.Logic.Reply(Push, """{"mSwitchItemData":[{"mId":8,"mValue":2}]}""");
        // An empty text, an object without items and a null snapshot must each leave the switches
        // alone.
        game.Logic.Reply(Push, "");
        game.Logic.Reply(Push, "{}");
        switches.InitData(null);
        Assert.Equal((-1, true), (switches.GetIntSwitch((SwitchType)7), switches.GetBoolSwitch((SwitchType)8)));

        switches.InitData(new SwitchData());
        Assert.False(switches.GetBoolSwitch((SwitchType)7));
    }

    [Fact]
    public void The_debug_switch_captures_the_log_once_and_only_while_it_is_on()
    {
        SetDebugLog(1);
        // Switching on again must not open a second capture: one file is expected, with the error
        // in it once.
        SetDebugLog(1);
        Assert.True(config.ShowAllLog && config.ShowNetDataLog);
        Log.Error("while on");
        SetDebugLog(0);
        Log.Error("while off");

        Assert.False(config.ShowAllLog || config.ShowNetDataLog);
        var captured = File.ReadLines(Assert.Single(Directory.GetFiles(game.Profile["Logs"])));
        // The filter matches both "while on" and "while off", so a line written after switching
        // off would be seen.
        Assert.Equal(["Error:while on"], captured.Where(line => line.Contains("while o")));
    }

    [Fact]
    public void A_developers_build_keeps_its_own_log_settings()
    {
        // With this flag set, switching the log off from the server leaves the local setting
        // untouched.
        config.IsDebugCheat = true;
        config.ShowAllLog = true;

        SetDebugLog(0);

        Assert.True(config.ShowAllLog);
    }

    void SetDebugLog(int value) => game.Logic.Reply(Push, $$"""{"mSwitchItemData":[{"mId":100001,"mValue":{{value}}}]}""");
}
