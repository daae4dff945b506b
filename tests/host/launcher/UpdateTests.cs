/*
 * Plays updates from end to end: Releases publishes signed resources on a test server, Start
 * launches a host on the same profile, and the tests read the version, the files, the dialogs and
 * the log. The package counts as version 1, so the first published release is 2. What was fetched
 * stays below Updates in the profile, which lets one test chain several starts. Start and Answer
 * return once a dialog is up or the game logic runs, so a test goes on from a settled state.
 */
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Tavoro.Server;

namespace Tavoro.Tests;

public sealed class UpdateTests : IDisposable
{
    /// <summary>
    /// Refused begins with a line break because it is appended to a failure message as a second
    /// line.
    /// </summary>
    const string Note = "notes/note.txt", Refused = "\n更新内容未通过校验";
    const string LacksNote = $"'{Note}' is lacking or damaged";
    const string ListFailure = "网络错误，获取资源列表失败", FileFailure = "网络状态不佳";

    readonly TempFolder profile = new();
    readonly LogWatch log = new();
    readonly Releases releases = new();
    HeadlessDevice device = null!;

    /// <summary>
    /// The config must lie in the profile before the first start, as it switches updates on and
    /// names the operator's key. Tests that need other settings overwrite it.
    /// </summary>
    public UpdateTests() => File.WriteAllText(profile["config.json"], releases.Settings);

    static ConfirmForm? Dialog => Stage.Root.GetInChildren<ConfirmForm>();

    static string Question => Dialog!.Node.Find<Text>("Bg/MessageText").Value;

    /// <summary>
    /// Throws where the note is in neither the release nor the package, so it suits tests that
    /// expect an installed release.
    /// </summary>
    static (int Version, string Note) Running =>
        (GameEntry.Setting.GetInt("ResourceVersion"), File.ReadAllText(ResourceFiles.PathOf(Note)));

    /// <summary>
    /// Evaluated at each use over the whole log, so it counts the fetches of all starts in a test
    /// so far.
    /// </summary>
    IEnumerable<string> Fetched => log.Lines.Where(line => line.Contains("Update resource '") && line.Contains("' success."));

    public void Dispose()
    {
        // The game must let go of its files and its connection before the server and the folders
        // go.
        Stage.Stop();
        releases.Dispose();
        profile.Dispose();
        log.Dispose();
    }

    /// <summary>
    /// Messages ending in Refused mean that something arrived but failed a check. Endless data, a
    /// missing server and a full disk have messages without it.
    /// </summary>
    [Theory]
    [InlineData("other bytes", FileFailure + Refused)]
    [InlineData("bomb", FileFailure + Refused)]
    [InlineData("endless", FileFailure)]
    [InlineData("unsigned module", FileFailure + Refused)]
    [InlineData("older list", ListFailure + Refused)]
    [InlineData("other key", ListFailure + Refused)]
    [InlineData("../escape", ListFailure + Refused)]
    [InlineData("/escape", ListFailure + Refused)]
    [InlineData("no server", "网络错误，获取更新配置失败")]
    [InlineData("no room", "更新内容无法保存\n请检查磁盘空间和访问权限")]
    public void A_bad_release_is_named_and_leaves_the_installed_one_playable(string fault, string message)
    {
        var oldest = releases.Change(Note, "oldest").Publish();
        releases.Change(Note, "installed").Publish();
        Start();
        // This third publication would be version 4. Its note has 5000 bytes, far more than the
        // 100 that the bomb case declares.
        Spoil(releases.Change(Note, new string('n', 5000)).Publish(), oldest, fault);

        Start();
        Assert.Equal(message, Question);
        // Declining the retry carries on with version 3, the last one that was installed whole.
        Answer("MultiNode/Cancel");

        Assert.Equal((3, "installed"), Running);
    }

    [Fact]
    public void A_release_for_another_program_is_passed_over_with_one_sentence_and_the_installed_one_plays()
    {
        releases.Change(Note, "installed").Publish();
        Start();
        // Announced again with a proper signature, so the foreign program is the one thing wrong
        // with it.
        var foreign = releases.Change(Note, "foreign").Publish() with { BuiltAgainst = "another program" };
        new Publisher(releases.Folder, releases.Key).Announce(foreign);

        Start();
        Assert.Contains("不适用于当前的游戏程序", Question);
        Answer("SingleNode/Confirm");
        // The second start runs through without a dialog although the log notes the release again:
        // the player is told once, the log each time.
        Start();

        Assert.Equal((true, 2, "installed"), (GameEntry.ScriptHost.IsRunning, Running.Version, Running.Note));
        Assert.Equal(2, log.Lines.Count(line => line.Contains("Release 3 is passed over")));
    }

    [Theory]
    [InlineData("module")]
    [InlineData("table")]
    [InlineData("form")]
    [InlineData("way to the form")]
    public void A_release_that_fails_before_the_login_screen_stands_gives_way_to_the_package_until_there_is_a_newer_one(string broken)
    {
        var buildId = typeof(Hotfix.HotfixGameEntry).Module.ModuleVersionId.ToByteArray();
        // Patch exchanges runs of equal length, hence names such as HotfixGameExit_, which has 15
        // letters like HotfixGameEntry. The new build ID keeps the module from being taken for the
        // one already loaded.
        var release = broken switch
        {
            "module" => releases.Patch(GameModule.Asset, (buildId, new byte[16]), ([.. "HotfixGameEntry"u8], [.. "HotfixGameExit_"u8])),
            "table" => releases.Change(AssetUtility.GetDataTableAsset("UIFormInfo"), "no table"),
            "way to the form" => releases.Patch(AssetUtility.GetDataTableAsset("UIFormInfo"), ([.. "Login/LoginForm"u8], [.. "Login/LoginGone"u8])),
            _ => releases.Patch("layouts/Login/LoginForm.layout", ([.. "BtnStart"u8], [.. "BtnBegin"u8])),
        };
        release.Publish();
        Start();
        // Not each of these faults shows at once, so 31 seconds pass before the dialog asking for
        // a restart is expected.
        device.Wait(31);
        Assert.EndsWith("请重新启动游戏", Question);
        Assert.NotEmpty(log.TakeDefects());

        Start();
        device.Wait(2);
        Assert.True(GameEntry.UI.HasUIForm(AssetUtility.GetUIFormAsset("Login/LoginForm")));
        // The release is still on the server, yet the package runs, because the failure has been
        // remembered.
        Assert.Equal(1, GameEntry.Setting.GetInt("ResourceVersion"));

        // The changed folder still holds the broken file, so the list is announced again without
        // files. What counts is the higher number 3, which has to be tried in spite of the earlier
        // failure.
        new Publisher(releases.Folder, releases.Key).Announce(releases.Publish() with { Files = [] });
        Start();
        Assert.Equal(3, GameEntry.Setting.GetInt("ResourceVersion"));
    }

    [Fact]
    public void A_release_under_which_the_program_ends_hard_before_the_login_screen_gives_way_to_the_package_and_is_tried_once_more()
    {
        const string Mark = "Updates/local.failed";
        releases.Change(Note, "new").Publish();
        Start();
        Assert.Equal((2, "new"), Running);
        // The login screen doesn't stand yet, so the mark still lies there, just as a hard end
        // would leave it.
        var leftByKill = File.ReadAllText(profile[Mark]);

        // Whoever closes the window at once has nothing against the release, and the login screen clears it.
        Start();
        Assert.Equal((2, "new"), Running);
        // Two seconds bring up the login screen, which removes the mark.
        device.Wait(2);
        Assert.False(File.Exists(profile[Mark]));

        File.WriteAllText(profile[Mark], leftByKill);
        // After a kill the package runs, then the release gets its second chance, and when that is
        // killed too the package stays.
        Assert.Equal([1, 2, 1, 1], Enumerable.Range(0, 4).Select(_ => VersionOfStartThatIsKilled()));

        int VersionOfStartThatIsKilled()
        {
            Start();
            // An orderly stop may change the mark, so it is read before and written back after,
            // which leaves the disk as a kill would.
            var left = File.ReadAllText(profile[Mark]);
            Stage.Stop();
            File.WriteAllText(profile[Mark], left);
            return GameEntry.Setting.GetInt("ResourceVersion");
        }
    }

    [Fact]
    public void Each_server_has_its_own_release_and_one_without_any_gets_the_package()
    {
        // The same key for both, so the address is the one thing that tells the two servers apart.
        using var other = new Releases { Key = releases.Key };
        releases.Change(Note, "here").Publish();

        Assert.Equal((2, "here"), On(releases));
        Assert.Equal((1, null), On(other));
        other.Change(Note, "there").Publish();
        Assert.Equal((2, "there"), On(other));
        // Going back finds the first server's release again: both are version 2, so the number
        // alone can't decide what is installed.
        Assert.Equal((2, "here"), On(releases));

        (int, string?) On(Releases operatorOf)
        {
            var server = $$"""{ "Server": "{{operatorOf.Server.Address}}",""";
            // The settings hold a single opening brace, so replacing it puts the server in front
            // of the other entries.
            File.WriteAllText(profile["config.json"], operatorOf.Settings.Replace("{", server));
            Start(operatorOf.Server);
            var note = ResourceFiles.PathOf(Note);
            return (GameEntry.Setting.GetInt("ResourceVersion"), File.Exists(note) ? File.ReadAllText(note) : null);
        }
    }

    [Fact]
    public void A_version_file_that_makes_no_sense_counts_as_no_release_and_is_logged_once()
    {
        releases.Change(Note, "new").Publish();
        // Spoiled after publishing, so a release exists but the file that announces it can't be
        // parsed.
        File.WriteAllText(releases.Folder.VersionFile, "<html>");

        Start();
        Start();

        Assert.Equal((true, 1), (GameEntry.ScriptHost.IsRunning, GameEntry.Setting.GetInt("ResourceVersion")));
        Assert.Single(log.Lines, line => line.Contains("version.json can not be read"));
        // The operator is stopped by the same file that a player's start passes over, instead of
        // counting the versions afresh.
        Assert.Throws<InvalidDataException>(releases.Publish);
    }

    [Fact]
    public void A_start_that_is_cut_off_commits_nothing_and_the_next_one_fetches_only_the_rest()
    {
        // The same bytes as in the package, so this file is listed in the release but need not be
        // fetched.
        var packaged = File.ReadAllBytes(ResourceFiles.PathOf(Motion.FileName));
        var release = releases.Change(Note, "new").Change("late.txt", "late").Change(Motion.FileName, packaged).Publish();
        var late = releases.StoredPathOf(release, "late.txt");
        // With this file out of reach the start fetches the note and then fails, which stands for
        // a broken connection.
        File.Move(late, $"{late}.away");
        Start();
        Assert.Equal(["Update resource 'notes/note.txt' success."], Fetched);
        // The list is what makes a release count as installed, so it may not be written before the
        // last file is there.
        Assert.False(File.Exists(profile["Updates/local.list"]));
        // A leftover of a broken download, which the next successful start has to clear away.
        File.WriteAllText(profile["Updates/files/half.dat.part"], "half");

        File.Move($"{late}.away", late);
        Start();
        Start();

        Assert.Equal((2, "new"), Running);
        // Skips the note from the first start. The last start fetched nothing more.
        Assert.Equal(["Update resource 'late.txt' success."], Fetched.Skip(1));
        // The note and late.txt. The half file is gone, and the packaged one was not copied.
        Assert.Equal(2, Directory.GetFiles(profile["Updates/files"]).Length);
    }

    [Theory]
    [InlineData("changed byte", LacksNote)]
    [InlineData("cut file", LacksNote)]
    [InlineData("no file", LacksNote)]
    [InlineData("changed list", "local.list is set aside")]
    [InlineData("no list", "")]
    public void Damage_to_what_was_fetched_is_mended_by_the_next_start_and_without_a_server_the_package_runs(string damage, string logged)
    {
        var release = releases.Change(Note, "new").Publish();
        var (note, list) = (FetchedPathOf(release, Note), profile["Updates/local.list"]);
        Start();
        Damage();

        Start();
        Assert.Equal((2, "new"), Running);

        // Damaged anew, because the start before has mended it. Without the server that can't
        // happen again, so the package must step in.
        Damage();
        releases.Server.Stop();
        Start();
        Answer("MultiNode/Cancel");
        Assert.Equal((1, true), (GameEntry.Setting.GetInt("ResourceVersion"), ResourceFiles.Current == ResourceFiles.Packaged));
        Assert.Contains(log.Lines, line => line.Contains(logged));

        void Damage()
        {
            Action harm = damage switch
            {
                "changed byte" => () => ChangeUnnoticed(note),
                "cut file" => () => File.WriteAllText(note, "ne"),
                "no file" => () => File.Delete(note),
                "changed list" => () => ChangeUnnoticed(list),
                _ => () => File.Delete(list),
            };
            harm();
        }

        // Keeps length and date, so a check of those two alone would pass and the content itself
        // has to be looked at.
        static void ChangeUnnoticed(string path)
        {
            var (bytes, date) = (File.ReadAllBytes(path), File.GetLastWriteTimeUtc(path));
            bytes[^1]++;
            File.WriteAllBytes(path, bytes);
            File.SetLastWriteTimeUtc(path, date);
        }
    }

    [Fact]
    public void A_release_is_installed_also_where_its_hashes_cant_be_remembered()
    {
        // A folder in the place of the file makes writing the hashes fail.
        Directory.CreateDirectory(profile["Updates/hashes.json"]);
        releases.Change(Note, "new").Publish();

        Start();

        Assert.Equal((2, "new"), Running);
    }

    [Fact]
    public void A_large_update_asks_first_and_a_picture_of_the_old_index_keeps_its_old_pixels()
    {
        const string Sky = "Scene/login-sky";
        var before = Sprites.Find(Sky)!.Page;
        // Read before the release exists, to compare with what the same page object gives after
        // the index has changed.
        var pixels = PixelsOf(before);
        releases.Paint(Sky).AddLargeFile().Publish();

        Start();
        Assert.StartsWith("检测到新版本", Question);
        device.Tap(Dialog!.Node.Find("Bg/MultiNode/Cancel"));
        // Declining a large update quits the game, whereas declining after a failed update plays
        // on.
        Assert.True(device.HasQuit);
        Start();
        Answer("MultiNode/Confirm");

        Assert.Equal(pixels, PixelsOf(before));
        // One pixel as red, green, blue and alpha: Paint sets the bytes at odd places to 255,
        // which is opaque green.
        Assert.Equal([0, 255, 0, 255], PixelsOf(Sprites.Find(Sky)!.Page)[..4]);
    }

    // The table leads to a new layout, whose renamed button only the new module can find.
    [Fact]
    [Trait("kind", "slow")]
    public async Task The_real_program_asks_shows_its_bar_and_runs_on_a_new_table_picture_and_module()
    {
        var buildId = typeof(Hotfix.HotfixGameEntry).Module.ModuleVersionId.ToByteArray();
        // Latin-1 maps each byte to one character and back, so a file that isn't pure text
        // survives the replacement.
        var layout = File.ReadAllText(ResourceFiles.PathOf("layouts/Login/LoginForm.layout"), Encoding.Latin1);
        // The large file makes the program ask first. Strings in a .NET module are stored as
        // UTF-16, hence Wide for the button's name there, while the table and the layout hold
        // single bytes.
        releases.AddLargeFile().Paint("Scene/login-foot")
            .Patch(AssetUtility.GetDataTableAsset("UIFormInfo"), ([.. "Login/LoginForm"u8], [.. "Login/LoginAnew"u8]))
            .Change("layouts/Login/LoginAnew.layout", Encoding.Latin1.GetBytes(layout.Replace("BtnStart", "BtnBegin")))
            .Patch(GameModule.Asset, (buildId, Guid.NewGuid().ToByteArray()), (Wide("BtnStart"), Wide("BtnBegin")))
            .Publish();
        var script = $"""
            until ConfirmForm
            shot {profile["dialog.png"]}
            tap MultiNode/Confirm
            until UpdateResourceForm
            shot {profile["bar.png"]}
            until LoginAnew
            until BtnBegin
            wait 1
            shot {profile["login.png"]}
            tap BtnBegin
            until HomeForm
            """;

        var (exitCode, errors) = await DriverProcess.Play(script, releases.Server.Address, Signatures.PublicKeyOf(releases.Key));

        Assert.True(exitCode == 0, errors);
        // The bar still appears over the old picture; the new one may show first at the login.
        Assert.Equal((false, true), (IsPainted("bar.png"), IsPainted("login.png")));

        static byte[] Wide(string text) => Encoding.Unicode.GetBytes(text);

        // Counts plain green pixels of any alpha. The threshold keeps a few such pixels in the
        // ordinary art from counting as painted.
        bool IsPainted(string shot) => PixelsOf(ImageFile.Decode(shot, File.ReadAllBytes(profile[shot]))!.Page)
            .Chunk(4).Count(pixel => pixel is [0, 255, 0, _]) > 10_000;
    }

    [Theory]
    [InlineData(true, "Check version")]
    [InlineData(false, "Updates stay off")]
    public void Without_a_release_or_without_a_key_the_package_runs(bool hasKey, string logged)
    {
        if (!hasKey) File.WriteAllText(profile["config.json"], """{ "Updates": true }""");
        // A release is published just where the key is lacking, to show that it is left alone.
        // With a key there is none to find.
        if (!hasKey) releases.Change(Note, "new").Publish();

        Start();

        Assert.True(GameEntry.ScriptHost.IsRunning);
        // The second value serves both rows: without a key the notice must be logged, with a key
        // but no release the version check must not be.
        Assert.Equal((1, !hasKey), (GameEntry.Setting.GetInt("ResourceVersion"), log.Lines.Any(line => line.Contains(logged))));
    }

    [Fact]
    public void Groups_are_fetched_one_after_another_and_all_who_ask_hear_of_them()
    {
        var release = releases.Change("a/Font.dat", "font").Change("b/Gone.dat", "gone").Publish();
        var font = releases.StoredPathOf(release, "a/Font.dat");
        // Away during the start, so the font is still to be fetched when the groups are asked for.
        // The other file is gone for good.
        File.Move(font, $"{font}.away");
        File.Delete(releases.StoredPathOf(release, "b/Gone.dat"));
        Start();
        File.Move($"{font}.away", font);
        List<string> heard = [];

        UpdateResourceService.Instance.UpdateResources(["Gone", "Font"], Hear);
        // Asks for the font while the first request is pending; both callers must hear of it,
        // hence two successes.
        UpdateResourceService.Instance.UpdateResources(["Font"], Hear);
        device.Wait(1);

        // News of single files carry a path with a slash, so the filter leaves those of whole
        // groups. The failed group doesn't hold up the next one.
        Assert.Equal(["CALL_FALIED Gone", "CALL_SUCCESS Font", "CALL_SUCCESS Font"], heard.Where(news => !news.Contains('/')));
        Assert.Contains("CALL_START a/Font.dat", heard);

        void Hear(CallBackStatus status, long current, long total, string name) => heard.Add($"{status} {name}");
    }

    /// <summary>
    /// The last row hides its slashes as %2F, to climb out of the releases folder after the path
    /// has been matched.
    /// </summary>
    [Theory]
    [InlineData("releases/version.json", HttpStatusCode.OK)]
    [InlineData("orders.json", HttpStatusCode.NotFound)]
    [InlineData("releases/a/..%2F..%2Forders.json", HttpStatusCode.NotFound)]
    public async Task The_server_serves_its_releases_and_nothing_else(string path, HttpStatusCode status)
    {
        releases.Change(Note, "new").Publish();
        releases.Server.Order("{}");
        // Without a proxy the request goes straight to the test server, whatever the machine has
        // set up.
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });

        using var answer = await http.GetAsync(releases.Server.Address + path, TestContext.Current.CancellationToken);

        Assert.Equal(status, answer.StatusCode);
    }

    [Fact]
    public void The_report_of_a_crash_reaches_the_server_at_the_next_start_once()
    {
        Start();
        CrashReporter.Keep(new InvalidOperationException("""broken {"mSid":"secret"}"""));

        // A report that can't be read doesn't keep the game from starting.
        using (new FileStream(profile["Logs/crash.txt"], FileMode.Open, FileAccess.Read, FileShare.None)) Start();
        log.ExpectDefect("crash.txt");

        Start();
        // The start before sent the report; this one must find nothing left to send.
        Start();

        Assert.Single(log.Lines, line => line.Contains("a client reports") && line.Contains("""broken {"mSid":"***"}"""));
    }

    static byte[] PixelsOf(TexturePage page)
    {
        var pixels = new byte[page.ByteCount];
        page.Read(pixels);
        return pixels;
    }

    /// <summary>
    /// The result is a sound archive with the wrong content, so unpacking succeeds and the check of
    /// the content has to notice.
    /// </summary>
    static void WriteZipped(string path, byte[] bytes)
    {
        using var zip = new GZipStream(File.Create(path), CompressionLevel.SmallestSize);
        zip.Write(bytes);
    }

    /// <summary>
    /// Fetched files are named after their hash, so the path follows from the release list and
    /// differs for each content.
    /// </summary>
    string FetchedPathOf(ReleaseList list, string name) => profile[$"Updates/files/{list.Files.Single(file => file.Name == name).Hash}"];

    /// <summary>
    /// Makes the newest release bad in one way. Announce signs the altered list again, so apart
    /// from the strange key the signature holds and the fault itself must be found. A folder where
    /// the fetched note belongs stands for a full disk, and a fault without a case of its own is
    /// used as the file's name.
    /// </summary>
    void Spoil(ReleaseList newest, ReleaseList oldest, string fault)
    {
        var (stored, publisher) = (releases.StoredPathOf(newest, Note), new Publisher(releases.Folder, releases.Key));
        using var stranger = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        Action spoil = fault switch
        {
            "other bytes" => () => WriteZipped(stored, [1, 2, 3]),
            "bomb" => () => publisher.Announce(newest with { Files = [newest.Files[0] with { Length = 100 }] }),
            "endless" => () => File.AppendAllText(stored, "and more"),
            "unsigned module" => () => publisher.Announce(newest with { Files = [publisher.Add(GameModule.Asset, [1, 2, 3])] }),
            "older list" => () => publisher.Announce(oldest),
            "other key" => () => new Publisher(releases.Folder, stranger).Announce(newest),
            "no server" => releases.Server.Stop,
            "no room" => () => Directory.CreateDirectory(FetchedPathOf(newest, Note)),
            _ => () => publisher.Announce(newest with { Files = [newest.Files[0] with { Name = fault }] }),
        };
        spoil();
    }

    /// <summary>
    /// Begins a new run on the same profile, so what earlier runs stored is found again. The device
    /// comes first, as the host runs on it.
    /// </summary>
    void Start(TestServer? server = null)
    {
        device = new(profile.Path);
        GameHost.Start(new(profile.Path, (server ?? releases.Server).Address));
        RunToDialogOrGame();
    }

    /// <summary>
    /// For answers after which the game must run; a tap that should quit goes to the device
    /// directly.
    /// </summary>
    void Answer(string button)
    {
        device.Tap(Dialog!.Node.Find($"Bg/{button}"));
        RunToDialogOrGame();
        Assert.True(GameEntry.ScriptHost.IsRunning);
    }

    void RunToDialogOrGame()
    {
        // The limit of 400 steps ends a launch that hangs. It then returns with neither dialog nor
        // game, and the caller's assertions fail.
        for (var step = 0; step < 400 && Dialog is null && !GameEntry.ScriptHost.IsRunning; step++) device.Step();
    }
}
