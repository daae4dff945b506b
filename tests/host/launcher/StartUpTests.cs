/*
 * Runs the launch on a headless device in a fresh profile, from GameHost.Start to the running game
 * logic or to the dialog that reports a failure. The device has to exist before the host, and
 * stored settings or a config.json must be in place before Start reads them. Time passes through
 * device.Wait and device.Step, so a test decides how far the launch gets. Options names a loopback
 * address on which no server is started here; tests that need one replace it.
 */
using System.Security.Cryptography;

namespace Tavoro.Tests;

public sealed class StartUpTests : IDisposable
{
    readonly TempFolder profile = new();
    readonly LogWatch log = new();
    readonly HeadlessDevice device;

    /// <summary>
    /// An initialiser can't read another instance field, so the device, which needs the profile's
    /// path, is made here.
    /// </summary>
    public StartUpTests() => device = new HeadlessDevice(profile.Path);

    HostOptions Options => new(profile.Path, "http://127.0.0.1:1/");

    /// <summary>
    /// Looked up anew at each use, and fails if no loading form is on the stage. Dialog gives null
    /// instead, as its absence is something the tests ask about.
    /// </summary>
    static Node LoadingScreen => Stage.Root.GetInChildren<LoadingForm>()!.Node;

    static ConfirmForm? Dialog => Stage.Root.GetInChildren<ConfirmForm>();

    public void Dispose()
    {
        device.Dispose();
        profile.Dispose();
        log.Dispose();
    }

    [Fact]
    public void A_first_start_stores_its_defaults_and_hands_over_within_a_fifth_of_a_second()
    {
        using var host = GameHost.Start(Options);

        device.Wait(0.2);

        Assert.True(GameEntry.ScriptHost.IsRunning);
        // No state machine of the launch may be left once the game logic has taken over.
        Assert.Equal(0, GameEntry.Fsm.Count);
        Assert.Equal(1001, GameEntry.DataNode.GetData<int>("InternalGameType"));
        // A second Preferences reads the file again, so the values are proved to be on the disk
        // and not merely in memory.
        var saved = new SettingComponent(new Preferences(Path.Combine(profile.Path, "preferences.json")));
        Assert.Equal((21, 0.7f), (saved.GetInt("CodeVersion"), saved.GetFloat("Setting.MusicVolume")));
    }

    /// <summary>
    /// A number is accepted as well as a name: 8 means ChineseSimplified and stays stored as 8. An
    /// unsupported French is overwritten with English, while the wrongly cased korean leads to
    /// English but stays as it was.
    /// </summary>
    [Theory]
    [InlineData("Korean", "Korean", "Korean")]
    [InlineData("8", "8", "ChineseSimplified")]
    [InlineData("French", "English", "English")]
    [InlineData("korean", "korean", "English")]
    public void The_launch_applies_the_stored_settings(string language, string storedAfterwards, string logged)
    {
        Stage.Preferences["Setting.Language"] = language;
        Stage.Preferences["Setting.SoundMuted"] = "1";

        using var host = GameHost.Start(Options);

        Assert.Equal(storedAfterwards, Stage.Preferences["Setting.Language"]);
        Assert.Contains($"Init language settings complete, current language is '{logged}'.", log.Lines);
        Assert.Equal(Language.English, GameEntry.Localization.Language);
        // Just the one group was muted above, so Music shows that the setting doesn't spill over.
        Assert.Equal((true, false), (Sound.Group("Sound").Muted, Sound.Group("Music").Muted));
    }

    [Theory]
    [InlineData(".otf", "缺少字体文件")]
    [InlineData(".dll.bytes", "缺少游戏模块")]
    public void A_start_without_a_needed_file_says_so_and_its_button_quits(string ending, string reason)
    {
        // A null asset stands for a file that isn't there.
        using var host = GameHost.Start(Replacing((ending, null)));

        ExpectFailure(reason, logged: ending);
    }

    [Theory]
    [InlineData(false, "游戏模块未通过校验", "no valid signature")]
    [InlineData(true, "游戏模块启动失败", "no class 'Tavoro.Hotfix.HotfixGameEntry'")]
    public void A_strange_module_is_tried_only_when_its_signer_is_in_the_settings(bool trusted, string reason, string logged)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        // The test framework's own assembly is a valid module without the entry class. With an
        // unknown signer it fails at the signature; with a known one it gets past that and fails
        // at the class.
        var stranger = File.ReadAllBytes(typeof(FactAttribute).Assembly.Location);
        var signature = key.SignData(stranger, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);
        var publicKey = trusted ? Convert.ToBase64String(key.ExportSubjectPublicKeyInfo()) : "";
        File.WriteAllText(Path.Combine(profile.Path, "config.json"), $$"""{ "ModulePublicKey": "{{publicKey}}" }""");

        using var host = GameHost.Start(Replacing((".dll.bytes", stranger), (".dll.sig.bytes", signature)));

        ExpectFailure(reason, logged);
    }

    [Fact]
    public void Without_a_network_the_dialog_returns_until_there_is_one_and_then_the_start_goes_on()
    {
        var online = false;
        // The lambda reads the variable at each call, so setting online later changes the answer
        // for the running host.
        using var host = GameHost.Start(Options with { ServerAddress = "http://game.invalid/", IsNetworkAvailable = () => online });
        device.Wait(1);

        // Still offline, so the tap closes the dialog and the next attempt brings it back with the
        // same words.
        device.Tap(Dialog!.Node.Find("Bg/SingleNode/Confirm"));
        Assert.Equal("联网失败，请检查网络连接", Dialog!.Node.Find<Text>("Bg/MessageText").Value);
        online = true;
        device.Tap(Dialog.Node.Find("Bg/SingleNode/Confirm"));
        device.Wait(0.2);

        Assert.Null(Dialog);
        Assert.True(GameEntry.ScriptHost.IsRunning);
    }

    [Fact]
    public void A_return_from_the_background_reaches_the_game_logic_only_once_it_runs()
    {
        using var host = GameHost.Start(Options);
        // This first return falls into the launch. One event is expected at the end, so it must
        // not be saved up and delivered later.
        LeaveAndReturn();
        device.Wait(0.2);
        var heard = new List<string?>();
        Hotfix.GMNotification.AddNotification(99998, (_, e) => heard.Add(((Hotfix.GMEventArgs)e).EventType));

        LeaveAndReturn();
        // The event is queued and not handed over inside SetPaused; the steps that follow deliver
        // it.
        Assert.Empty(heard);
        device.Step(2);

        Assert.Equal(["SocketReConnect"], heard);
    }

    [Fact]
    public void The_loading_bar_creeps_until_the_game_logic_is_ready_and_the_screen_follows_the_login()
    {
        // Never online, so that nothing but this test speaks to the screen.
        using var host = GameHost.Start(Options with { ServerAddress = "http://game.invalid/", IsNetworkAvailable = () => false });
        var bar = LoadingScreen.Find<Image>("LoadResourceNode/ImageBg/Image");

        Tell(UpdateResourceEventType.LoadResource, seconds: 1);
        Assert.Equal(0.5f, bar.Fill, 0.02f);
        device.Wait(10);
        // After eleven seconds the bar still stops at 0.9, since the last tenth is kept for the
        // game logic being ready.
        Assert.Equal(0.9f, bar.Fill, 0.01f);

        Tell(UpdateResourceEventType.ShowVideo, seconds: 0.2);
        // For the video the bar and the loading text go, but the screen itself stays until
        // CloseForm.
        Assert.Equal((true, false, false), (LoadingScreen.Active, bar.Node.ActiveInTree, LoadingScreen.Find("LoadingNode/Text").Active));

        Tell(UpdateResourceEventType.CloseForm, seconds: 0.1, userData: false);
        Assert.False(LoadingScreen.Active);
        // Going back to the login brings the same screen up again, one step later.
        BindPlayerService.BackLogin();
        device.Step();
        Assert.True(LoadingScreen.Active);
    }

    [Fact]
    public void The_progress_of_a_download_lies_over_the_loading_screen()
    {
        using var host = GameHost.Start(Options);
        var form = UpdateResourceForm.Show();

        form.SetProgress(0.25f, "1 MB/4 MB");

        var (bar, text) = (form.Node.Find<Image>("ImgBg/Fill"), form.Node.Find<Text>("ImgBg/Text"));
        Assert.Equal((0.25f, "1 MB/4 MB", true), (bar.Fill, text.Value, bar.IsLive && text.IsLive));
        // The higher order draws the download over the loading screen, which stays open beneath
        // it.
        Assert.True(form.Node.EffectiveOrder > LoadingScreen.EffectiveOrder);
    }

    [Fact]
    public void The_local_error_file_takes_every_error_without_its_secrets()
    {
        using var host = GameHost.Start(Options);
        LogService.Instance.SetLogOptions(logEnable: true, editorCreate: false, localLog: true);
        LogService.Instance.StartTrace();

        // Message and stack are the same both times. The local file must still take both, unlike
        // the server, which gets one report for each call stack.
        for (var i = 0; i < 2; i++) LogService.Instance.Log("""{"mSid":"secret"}""", "the same stack");
        // Ends the host before the file is read; the using then disposes it a second time, which
        // has to be harmless.
        host.Dispose();

        Assert.Equal(Enumerable.Repeat("""{"mSid":"***"}""", 2), File.ReadAllLines(Assert.Single(Directory.GetFiles(profile["OutLog"]))));
    }

    [Fact]
    public void An_error_of_the_game_logic_reaches_the_server_once_for_each_call_stack()
    {
        using var server = new TestServer();
        using var host = GameHost.Start(Options with { ServerAddress = server.Address });
        device.Wait(0.2);

        // Four failures but two reports: the repeated AddNotification shares its call stack, and
        // the last call goes straight to the host's event component, past the game logic.
        for (var i = 0; i < 2; i++) Guard.Call(() => Hotfix.GMNotification.AddNotification(1, null!));
        Guard.Call(() => Hotfix.GMNotification.RemoveNotification(1, null!));
        Guard.Call(() => GameEntry.Event.Subscribe(1, null!));
        device.Step();

        Assert.Equal(2, log.Lines.Count(line => line.Contains("a client reports") && line.Contains("Event handler is invalid.")));
        log.ExpectDefect("Event handler is invalid.");
    }

    static void LeaveAndReturn()
    {
        Stage.SetPaused(true);
        Stage.SetPaused(false);
    }

    /// <summary>
    /// Serves the packaged assets except those whose path ends as given. Without a match
    /// FirstOrDefault yields a tuple of nulls, so a non-null ending marks a match. That keeps a
    /// replacement of null, a missing file, apart from no replacement at all.
    /// </summary>
    HostOptions Replacing(params (string Ending, byte[]? Asset)[] replacements) => Options with
    {
        OpenAsset = path => replacements.FirstOrDefault(one => path.EndsWith(one.Ending, StringComparison.Ordinal)) is (not null, var asset)
            ? asset
            : PackagedAssets.Open(path),
    };

    /// <summary>
    /// Expects a launch that stopped: no game logic, no bar or loading text, and a dialog that
    /// begins with the reason and whose button quits. The log must name the cause too.
    /// </summary>
    void ExpectFailure(string reason, string logged)
    {
        device.Wait(1);
        Assert.False(GameEntry.ScriptHost.IsRunning);
        Assert.False(LoadingScreen.Find("LoadResourceNode").Active || LoadingScreen.Find("LoadingNode/Text").Active);
        Assert.StartsWith(reason, Dialog!.Node.Find<Text>("Bg/MessageText").Value);
        device.Tap(Dialog.Node.Find("Bg/SingleNode/Confirm"));
        Assert.True(device.HasQuit);
        log.ExpectDefect(logged);
    }

    /// <summary>
    /// Fires a stage of the launch at the loading screen and lets time pass, as the screen answers
    /// in later steps.
    /// </summary>
    void Tell(UpdateResourceEventType stage, double seconds, object? userData = null)
    {
        GameEntry.Event.Fire(this, UpdateResourceEventArgs.Create(stage, userData));
        device.Wait(seconds);
    }
}
