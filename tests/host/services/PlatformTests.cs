/*
 * Exercises sign-in, the local account files, adverts and the quit question against a profile
 * folder on disk and a simulated device. The test framework builds a new instance for each test,
 * so each one starts with its own host and an empty answer list. Note is the callback that records
 * answers, and SignIn logs in through it and reads the newest entry, which works only because the
 * desktop login answers before Login returns. Tests that need a request to stay open put in
 * SilentPlatform and feed the replies by hand.
 */
using System.Text.Json;

namespace Tavoro.Tests;

public sealed class PlatformTests : IDisposable
{
    readonly BareServices host = new();
    readonly List<(object? Data, CallBackStatus Status)> answers = [];

    static PlatformComponent Platform => GameEntry.Platform;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Each_account_keeps_its_own_token_in_a_private_file()
    {
        var (first, device) = (SignIn(), Platform.GetDeviceId());
        GameEntry.GmConfig.Account = "second";
        var second = SignIn();
        // The restart also drops the choice of "second", so the sign-in after it must give the
        // first account again, this time read from disk.
        host.Restart();

        Assert.Equal((first, device), (SignIn(), Platform.GetDeviceId()));
        Assert.True(first.Token != second.Token && first.Uid != second.Uid);
        Assert.Equal(21, first.VersionCode);
        // File.GetUnixFileMode throws on Windows, so the check for read and write by the owner
        // alone runs elsewhere.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(host.Profile["accounts.json"]));
    }

    [Fact]
    public void Accounts_added_at_the_same_moment_are_all_kept()
    {
        string[] names = ["a", "b", "c", "d"];
        var handedOut = new string[names.Length];

        // Each index opens its own LocalAccounts on the same folder, so the instances meet only at
        // the file. If one wrote back a state it had read before another's addition, that uid
        // would be missing below.
        Parallel.For(0, names.Length, index => handedOut[index] = new LocalAccounts(host.Profile.Path).Open(names[index]).Uid);

        // Both sides are sorted because the order in which the parallel calls finish must not
        // matter.
        Assert.Equal(handedOut.Order(), new LocalAccounts(host.Profile.Path).LoginIdsOf(names).Order());
    }

    /// <summary>
    /// The setting may be one comma-separated text, where the blank after a comma is ignored, or a
    /// JSON array. Without it nobody gets the right.
    /// </summary>
    [Theory]
    [InlineData("{}", false)]
    [InlineData("""{"GmAccounts":"second"}""", false)]
    [InlineData("""{"GmAccounts":"second, default"}""", true)]
    [InlineData("""{"GmAccounts":["second","default"]}""", true)]
    public void The_local_server_gives_the_GM_right_only_to_the_accounts_named(string settings, bool isGm)
    {
        File.WriteAllText(host.Profile["config.json"], settings);

        // The lookup that returns null for each name leaves config.json to decide. The options are
        // built before this test signs in, so the uid listed for "default" must be the one that
        // the later sign-in hands out.
        var server = Desktop.DesktopGame.LocalServerOptions(host.Profile.Path, new ConfigOverrides(host.Profile.Path, _ => null));

        Assert.Equal(isGm, server.GmAccounts.Contains(SignIn().Uid!));
    }

    /// <summary>
    /// The first case is cut off in the middle of the JSON; the second parses but its account has
    /// no token. Nobody has signed in before, so there is no copy to restore from, unlike in the
    /// next test.
    /// </summary>
    [Theory]
    [InlineData("""{"default":{"uid":"7","tok""")]
    [InlineData("""{"default":{"uid":"7"}}""")]
    public void A_damaged_account_file_fails_the_login_and_is_not_overwritten(string damaged)
    {
        File.WriteAllText(host.Profile["accounts.json"], damaged);

        Platform.Login(Note);

        // A failed login still answers its caller, with an empty text and not with null.
        Assert.Equal([("", CallBackStatus.CALL_FALIED)], answers);
        Assert.Equal(damaged, File.ReadAllText(host.Profile["accounts.json"]));
        Assert.Contains("accounts.json", Assert.Single(Stage.Root.GetAllInChildren<ConfirmForm>()).Node.Find<Text>("Bg/MessageText").Value);
    }

    /// <summary>
    /// The cases are a cut file, an account without a token, a valid file that has lost its
    /// accounts, and no file at all (null). Even "{}" must count as damage here, since the copy
    /// still knows two accounts.
    /// </summary>
    [Theory]
    [InlineData("""{"default":{"uid":"7","tok""")]
    [InlineData("""{"default":{"uid":"7"}}""")]
    [InlineData("{}")]
    [InlineData(null)]
    public void A_damaged_or_lost_account_file_comes_back_from_its_copy_with_every_account(string? damaged)
    {
        var first = SignIn();
        GameEntry.GmConfig.Account = "second";
        var second = SignIn();
        var file = host.Profile["accounts.json"];
        if (damaged is null) File.Delete(file);
        else File.WriteAllText(file, damaged);

        // The chosen account is still "second", so this sign-in triggers the recovery; the switch
        // to "default" then shows that the other account came back too.
        Assert.Equal(second, SignIn());
        GameEntry.GmConfig.Account = "default";
        Assert.Equal(first, SignIn());
        // The damaged text is set aside under a numbered name. A deleted file leaves nothing to
        // set aside.
        if (damaged != null) Assert.Equal(damaged, File.ReadAllText(host.Profile["accounts-damaged-1.json"]));
    }

    [Theory]
    [InlineData("accounts.json")]
    [InlineData("accounts-copy.json")]
    public void A_changed_byte_in_an_account_file_changes_no_account(string changed)
    {
        // The tuple is evaluated from left to right, so the sign-in has written both files before
        // their bytes are read.
        var (account, file) = (SignIn(), host.Profile[changed]);
        var bytes = File.ReadAllBytes(file);

        for (var place = 0; place < bytes.Length; place++)
        {
            var damaged = (byte[])bytes.Clone();
            // Flips one of the bits 0 to 6: place 9 gives 9 % 7 = 2 and so flips the value 4. Bit
            // 7 is left alone, so an ASCII byte stays ASCII and many changes leave a readable file
            // with a wrong value, which must be noticed all the same.
            damaged[place] ^= (byte)(1 << (place % 7));
            File.WriteAllBytes(file, damaged);
            Assert.Equal(account, SignIn());
            // The sign-in must have put the exact bytes back, in the copy as well as in the main
            // file. The next round relies on that, as it damages only one file of an intact pair.
            Assert.Equal(bytes, File.ReadAllBytes(file));
        }
    }

    [Fact]
    public void The_first_waiting_login_is_answered_and_a_login_nobody_asked_for_is_news()
    {
        List<string> news = [];
        Platform.Platform = new SilentPlatform();
        Platform.EventRaised += (id, key, data) => news.Add($"{id} {key} {data}");
        Platform.Login(Note);
        // A login is already waiting, so this callback must never run; if it did, its text would
        // turn up in the news.
        Platform.Login((_, _) => news.Add("second callback"));

        // "first" answers the waiting login, the empty text causes neither an answer nor news, and
        // "other" finds nobody waiting and is raised as an event.
        foreach (var data in new[] { "first", "", "other" }) Platform.LoginData(data);

        Assert.Equal([("first", CallBackStatus.CALL_SUCCESS)], answers);
        Assert.Equal(["37001 SdkChangeAccountSuccess other"], news);
    }

    [Fact]
    public void An_advert_is_rewarded_once_at_its_last_sound_reply()
    {
        Platform.Platform = new SilentPlatform();
        // The second ShowAd takes over from this one, whose callback must then stay silent.
        Platform.ShowAd(AdsType.AT_Interstitial, "1001", "", (_, _) => Assert.Fail("It was replaced"));
        Platform.ShowAd(AdsType.AT_Interstitial, "1001", "", Note);

        // None of these may end the advert: 8 and 9 in the second field leave it open, "3#1" has
        // too few fields, and "x" is not a number.
        foreach (var reply in new[] { "3#8#1001###", "3#9#1001###", "3#1", "x#1#1001###" }) Platform.OnVideoAdReward(reply);
        Assert.True(Platform.IsShowingAd && Sound.Paused && answers.Count == 0);

        Platform.OnVideoAdReward("3#1#1001###");
        // The same reply again finds no advert open, so the answers below still hold one entry.
        Platform.OnVideoAdReward("3#1#1001###");
        Assert.False(Platform.IsShowingAd || Sound.Paused);
        Assert.Equal([(3, CallBackStatus.CALL_SUCCESS)], answers);
    }

    [Fact]
    public void A_desktop_advert_ends_after_half_a_second_and_its_callback_may_ask_for_the_next()
    {
        // With the game's speed at zero the advert must still end, so its half second has to be
        // counted in real time.
        Time.Speed = 0;
        // The callback asks for an advert from inside the answer to the last one. The component
        // must have let go of the finished advert by then, or the new request would be lost.
        Platform.ShowAd(AdsType.AT_RewardVideo, "7", "", (_, _) => Platform.ShowAd(AdsType.AT_RewardVideo, "7", "", Note));

        // The first advert ends at 0.5 s and starts the second, which ends at 1.0 s. At 0.9 s Note
        // has therefore heard nothing, and 0.1 s later it has its one answer.
        host.Device.Wait(0.9);
        Assert.Empty(answers);
        host.Device.Wait(0.1);
        Assert.Equal([(4, CallBackStatus.CALL_SUCCESS)], answers);
    }

    [Fact]
    public void Escape_asks_before_quitting_and_withdraws_its_own_question()
    {
        host.Device.Press(Key.Escape);
        // The second press takes back the question that the first one opened, and does not stack
        // another.
        host.Device.Press(Key.Escape);
        Assert.Empty(Stage.Root.GetAllInChildren<ConfirmForm>());

        // Cancel has to come first, because Confirm ends the game. Finding a single form in the
        // second round also shows that Cancel closed the first.
        foreach (var (button, quits) in new[] { ("Cancel", false), ("Confirm", true) })
        {
            host.Device.Press(Key.Escape);
            host.Device.Tap(Assert.Single(Stage.Root.GetAllInChildren<ConfirmForm>()).Node.Find($"Bg/MultiNode/{button}"));
            Assert.Equal(quits, host.Device.HasQuit);
        }
    }

    void Note(object? data, CallBackStatus status) => answers.Add((data, status));

    (string? Token, string? Uid, int VersionCode) SignIn()
    {
        Platform.Login(Note);
        // Takes the newest answer, so earlier sign-ins do no harm. A failed login leaves an empty
        // text, on which the parse throws and stops the test here.
        var reply = JsonElement.Parse((string)answers[^1].Data!);
        return (reply.GetProperty("mSid").GetString(), reply.GetProperty("mUid").GetString(), reply.GetProperty("mVersionCode").GetInt32());
    }

    /// <summary>
    /// Its empty overrides leave a login or an advert open until the test itself calls LoginData or
    /// OnVideoAdReward.
    /// </summary>
    sealed class SilentPlatform() : PlatformInterface(GameEntry.Platform)
    {
        public override void Login() { }

        public override void ShowAd(int type, string placeId, string slotId) { }
    }
}
