/*
 * Tests what the game keeps on disk: settings, the GMDictionaryData store, Data classes, arrays,
 * files and the log. Each test case has its own BareServices and profile folder, since xUnit
 * creates the class anew for every case. Restart replays a start of the game on the same folder,
 * and a second Preferences on the same file shows what has really reached the disk.
 */
namespace Tavoro.Tests;

public sealed class LocalStorageTests : IDisposable
{
    readonly BareServices host = new();

    static SettingComponent Setting => GameEntryBase.Setting;

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_dictionary_keeps_first_defaults_and_has_one_stored_form()
    {
        // Asking for a missing key stores the default given, here "0" for false, so the opposite
        // default after the restart changes nothing. Count is added to nothing and later to the
        // stored 2, which gives 4.
        GMDictionaryData.Instance.GetBool("PlayAnim", false);
        GMDictionaryData.Instance.SetValue("Count", 2, isAdd: true);
        host.Restart();
        GMDictionaryData.Instance.SetValue("Count", 2, isAdd: true);

        Assert.False(GMDictionaryData.Instance.GetBool("PlayAnim", true));
        Assert.Equal(
            """{"mList":[{"mKey":"PlayAnim","mValue":"0"},{"mKey":"Count","mValue":"4"}]}""", Setting.GetString("GMDictionaryData"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"mList\":[{")]
    [InlineData("{\"mList\":7}")]
    public void A_spoilt_dictionary_starts_afresh(string stored)
    {
        Setting.SetString("GMDictionaryData", stored);

        Assert.Equal(1, GMDictionaryData.Instance.GetInt("MusicSwitch", 1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Changes_reach_the_disk_in_the_background_or_after_a_while_without_a_clean_end(bool minimised)
    {
        Setting.SetFloat("Volume", 0.7f);
        Trophies.Instance.Count = 3;
        // Neither branch saves by hand: pausing must write at once, and otherwise a wait of
        // SaveInterval must be enough.
        if (minimised) Stage.SetPaused(true);
        else host.Device.Wait(GamePlayerData.SaveInterval);

        var afterKill = new SettingComponent(new Preferences(host.Profile["preferences.json"]));
        Assert.Equal((0.7f, """{"Count":3}"""), (afterKill.GetFloat("Volume"), afterKill.GetString("Trophies")));
        host.Restart();
        Assert.Equal(3, Trophies.Instance.Count);
    }

    [Fact]
    public async Task The_settings_file_is_whole_at_every_moment_of_a_save()
    {
        var file = host.Profile["preferences.json"];
        Setting.SetInt("Round", 0);
        // This save puts a file with the key in place before the reader below starts.
        Setting.Save();

        // Count tallies the saves that returned true, with texts growing from 10,000 to 200,000
        // characters.
        var saving = Task.Run(() => Enumerable.Range(1, 20).Count(round =>
        {
            Setting.SetString("Round", new string('x', round * 10_000));
            return Setting.Save();
        }));
        // What a reader finds is what a kill at that moment would leave.
        while (!saving.IsCompleted) Assert.Contains("Round", new Preferences(file).Keys);

        Assert.Equal(20, await saving);
    }

    [Fact]
    public void Array_defaults_apply_only_to_keys_never_written()
    {
        PlayerPrefsExtension.SetIntArray("Empty", []);
        PlayerPrefsExtension.SetStringArray("Names", ["a", "b"]);
        // An empty string array leaves the names already stored, whereas the empty int array above
        // counts as written.
        PlayerPrefsExtension.SetStringArray("Names", []);

        Assert.Empty(PlayerPrefsExtension.GetIntArray("Empty", 5, 3));
        Assert.Equal([5, 5, 5], PlayerPrefsExtension.GetIntArray("Absent", 5, 3));
        Assert.Equal(["a", "b"], PlayerPrefsExtension.GetStringArray("Names"));
    }

    [Theory]
    [InlineData("../escape")]
    [InlineData("inner/../../escape")]
    [InlineData("..")]
    public void No_name_leads_out_of_its_folder(string name)
    {
        Assert.Throws<ArgumentException>(() => FileUtils.GetReadWritePath(name));
        Assert.Throws<ArgumentException>(() => FilesDataManager.Instance.CreateFile(name, "line"));
        Assert.Throws<ArgumentException>(() => DownloadService.Instance.AddDownload("Game", name, "http://127.0.0.1:1/", null, null));
        // The block body makes this a plain action, so the exception must come from the call
        // itself and not from an awaited task.
        Assert.Throws<ArgumentException>(() => { _ = GameEntryBase.WebRequest.AwaitAddDownload(name, "http://127.0.0.1:1/"); });
    }

    /// <summary>
    /// Each name resolves to the profile folder: "Logs/.." goes down one level and back up.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("/")]
    [InlineData("Logs/..")]
    public void No_name_deletes_the_profile_itself(string name)
    {
        File.WriteAllText(FileUtils.GetReadWritePath("Logs") + "old.txt", "");

        Assert.Throws<ArgumentException>(() => FileUtils.DeleteDirectory(name, isReadWritePath: true));
        FileUtils.DeleteDirectory("Logs", isReadWritePath: true);

        Assert.Empty(Directory.GetDirectories(host.Profile.Path));
    }

    [Fact]
    public void Tidying_goes_by_file_name_and_follows_no_link()
    {
        // A file reached only through the link must survive, as must formats/save.txt, while a
        // folder holding nothing but .gitkeep counts as empty and goes along with its parent.
        using var elsewhere = new TempFolder();
        File.WriteAllText(elsewhere["format"], "");
        if (!OperatingSystem.IsWindows()) Directory.CreateSymbolicLink(host.Profile["link"], elsewhere.Path);
        File.WriteAllText(FileUtils.GetReadWritePath("formats") + "save.txt", "");
        File.WriteAllText(FileUtils.GetReadWritePath("empty/deep") + ".gitkeep", "");

        FileUtils.RemoveEmptyDirectory(host.Profile.Path);

        Assert.True(File.Exists(host.Profile["formats/save.txt"]) && File.Exists(elsewhere["format"]));
        Assert.False(Directory.Exists(host.Profile["empty"]));
    }

    [Fact]
    public void The_log_is_captured_once_without_secrets_and_only_while_asked_for()
    {
        MobileLogHandler.Install();
        MobileLogHandler.Install();
        GMDebug.Log("""{"mSid":"secret"}""");
        // With ShowAllLog off, LogError is dropped while Error still gets through.
        GameEntry.GmConfig.ShowAllLog = false;
        GMDebug.LogError("silenced");
        GMDebug.Error("loud");
        MobileLogHandler.Uninstall();
        GMDebug.Error("too late");

        var lines = File.ReadAllLines(Assert.Single(Directory.GetFiles(host.Profile["Logs"])));
        Assert.Equal(["""Log:[Tavoro] {"mSid":"***"}""", "Error:[Tavoro] loud"], lines.Where(line => line.Contains("[Tavoro]")));
        Assert.Contains(nameof(LocalStorageTests), lines[1]);
    }

    sealed class Trophies : Data<Trophies>
    {
        public int Count;

        /// <summary>
        /// The settings key under which the data is kept as JSON, {"Count":3} for a count of three.
        /// </summary>
        protected override string name => "Trophies";
    }
}
