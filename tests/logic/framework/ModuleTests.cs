/*
 * Runs the whole hotfix module on a simulated device and follows its procedures from entry through
 * preload to main. Some tests replace OpenAsset to withhold or supply an asset, then advance game
 * time and look at the current procedure, the open forms and the log. ProcedureLines shortens the
 * log to the procedure changes, so their order can be compared.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class ModuleTests
{
    [Fact]
    public void The_module_starts_ticks_and_stops()
    {
        using var game = Game.Started();
        Assert.Equal(["Enter Entry", "Leave Entry", "Enter Preload", "Leave Preload", "Enter Main"], ProcedureLines(game));
        Assert.Equal(TableSet.Shared.Count, HotfixGameEntry.DataTable.Count);

        var heard = 0;
        new Subscriptions().On(1, () => heard++);
        GMNotification.Push(this, 1);
        game.Step();
        Assert.Equal(1, heard);

        // Queued but never delivered: quitting comes before the next step, so heard stays at 1,
        // and the state machines and handlers are gone.
        GMNotification.Push(this, 1);
        game.Quit();
        game.Step();
        Assert.Equal((1, 0, 0), (heard, HotfixGameEntry.Fsm.Count, HotfixGameEntry.Event.Count(1)));
        Assert.Equal("Leave Main", ProcedureLines(game).Last());
    }

    [Fact]
    public void The_entry_waits_for_half_a_second_of_game_time()
    {
        using var game = Game.Launched();
        // At speed 0 the two seconds must not count; afterwards 0.45 s is still too short, and 0.1
        // s more passes the half second.
        Time.Speed = 0;
        game.Wait(2);
        Time.Speed = 1;

        game.Wait(0.45);
        Assert.IsType<ProcedureHotfixEntry>(game.Procedure);
        game.Until(() => game.Procedure is ProcedureHotfixPreload, seconds: 0.1);
    }

    [Theory]
    [InlineData("UIFormInfo.bytes")]
    [InlineData(".spriteatlas")]
    [InlineData("Hero/HeroForm")]
    public void A_failed_preload_asks_once_for_a_restart(string withheld)
    {
        using var game = Game.Launched(new() { OpenAsset = path => path.Contains(withheld) ? null : PackagedAssets.Open(path) });

        game.Wait(2);

        Assert.IsType<ProcedureHotfixPreload>(game.Procedure);
        // Single also proves that the failure opened just one dialog, even after two seconds.
        var dialog = new View(game, Stage.Root.GetAllInChildren<ConfirmForm>().Single().Node);
        Assert.Equal(("错误", "资源加载过程中出错，请重新启动游戏"), (dialog.Text("Bg/Title/Text"), dialog.Text("Bg/MessageText")));
        Assert.False(GameEntry.LoadingScreen.Node.Find("LoadResourceNode").Active);
        dialog.Tap("Bg/SingleNode/Confirm");
        Assert.True(game.Device.HasQuit);
        // The log is expected to name the withheld asset, without the table's file extension.
        game.Log.ExpectDefect(withheld.Replace(".bytes", ""));
    }

    [Theory]
    [InlineData(LoginEventType.LoginIn)]
    [InlineData(LoginEventType.ShowHome)]
    public void A_login_and_a_relive_lead_to_the_home_screen(LoginEventType happened)
    {
        using var game = Game.Started();

        GMNotification.FireNow(this, LoginEventArgs.Create(happened));

        Assert.True(GameEntry.UI.IsLoadingUIForm(UIFormId.HomeForm));
    }

    [Fact]
    public void The_scene_change_loads_its_scene_and_goes_on_to_the_main_procedure()
    {
        var scene = new Template(() => new Node("Scene"));
        using var game = Game.Started(new() { OpenAsset = path => path.Contains("Main.scene") ? scene : PackagedAssets.Open(path) });
        // A separate machine with only two states, so the change of scene is tested apart from the
        // game's own procedures.
        var machine = HotfixGameEntry.Fsm.CreateFsm("scenes", this, [new ProcedureChangeScene(), new ProcedureHotfixMain()]);
        // Must be set before Start, because the procedure reads the scene id from the machine's
        // data.
        machine.SetData(ProcedureChangeScene.NextSceneId, (int)HotfixSceneId.TestScene);

        machine.Start<ProcedureChangeScene>();

        game.Until(() => machine.CurrentState is ProcedureHotfixMain);
        Assert.True(game.Screen.Shows("Scene"));
    }

    /// <summary>
    /// Turns "Enter 'Tavoro.Hotfix.ProcedureHotfixEntry' procedure." into "Enter Entry".
    /// </summary>
    static IEnumerable<string> ProcedureLines(Game game) => game.Log.Lines
        .Where(line => line.EndsWith("' procedure.", StringComparison.Ordinal))
        .Select(line => line.Replace("'Tavoro.Hotfix.ProcedureHotfix", "").Replace("' procedure.", ""));
}
