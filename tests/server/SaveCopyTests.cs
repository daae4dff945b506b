/*
 * Checks that a server whose game.db is damaged, lost or swapped goes on from game-copy.db, keeps
 * the damaged file, and tells its players. It also checks when the server must refuse to start
 * instead. Many tests begin with PlayPastTheCopy, which leaves 12 coins in the save and 11 in the
 * copy, so a later count of 11 proves that the copy was used. Files are mostly changed between
 * Stop and Restart, and the last tests drive SaveCopy and SaveDraft without the server.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A damaged save, and the copy that takes its place.</summary>
public sealed class SaveCopyTests : IDisposable
{
    /// <summary>
    /// The default page size of SQLite. Page one holds the file's head and the schema, so this
    /// offset is where the second page starts.
    /// </summary>
    const int Page = 4096;

    /// <summary>
    /// Turns the bytes of a sound save into a damaged one. The keys are plain text, so that each
    /// shows up as the name of a test case. The last two give files that SQLite itself finds sound
    /// but that lack the game's records, which must count as damage too.
    /// </summary>
    static readonly Dictionary<string, Func<byte[], byte[]>> Damages = new()
    {
        ["its head is overwritten"] = file => Overwritten(file, 0),
        ["its first table is overwritten"] = file => Overwritten(file, Page),
        ["records are overwritten"] = file => Overwritten(file, file.Length - Page),
        ["its second half is gone"] = file => file[..(file.Length / 2)],
        ["all of it is gone"] = _ => [],
        ["a new one takes its place"] = _ => FileWith("PRAGMA journal_mode = WAL", Documents.Schema, Answers.Schema),
        ["another program's file takes its place"] = _ => FileWith("CREATE TABLE songs (title TEXT)"),
    };

    readonly LogWatch log = new();
    readonly TestServer server = new(features: typeof(Purse));

    public static TheoryData<string> Places => [.. Damages.Keys];

    string Save => Path.Combine(server.DataFolder, "game.db");

    string Copy => Path.Combine(server.DataFolder, "game-copy.db");

    string Kept => Path.Combine(server.DataFolder, "game-damaged-1.db");

    public void Dispose()
    {
        // The log is released after the server, so what the server writes while it shuts down is
        // still watched.
        using (log) server.Dispose();
    }

    [Theory]
    [MemberData(nameof(Places))]
    public async Task A_damaged_save_is_kept_and_the_game_goes_on_from_its_copy(string place)
    {
        using var client = await PlayPastTheCopy();
        server.Stop();
        var damaged = Damages[place](File.ReadAllBytes(Save));
        File.WriteAllBytes(Save, damaged);

        server.Restart();

        Assert.Equal(Purse.StartCoins + 1, CoinsOf(client));
        // The damaged file is kept byte for byte, so that something may still be rescued from it.
        Assert.Equal(damaged, File.ReadAllBytes(Kept));
        // A second start finds a sound save. Had the first not repaired it for good, the line
        // below would be logged twice.
        server.Restart();
        Assert.Single(log.Lines, line => line.Contains("goes on from the copy"));
    }

    [Fact]
    public async Task A_record_that_an_operator_has_changed_and_left_without_a_checksum_is_no_damage()
    {
        using var client = await PlayPastTheCopy();
        server.Stop();
        // A changed record no longer fits its checksum and would pass for damage. With the sum set
        // to NULL it is accepted, and 7 can come neither from the save (12) nor from the copy
        // (11).
        using (var file = SaveFile.Open(Save))
            file.Run("UPDATE documents SET json = json_set(json, '$.Coins', 7), sum = NULL WHERE kind = 'purse'");

        server.Restart();

        Assert.Equal(7, CoinsOf(client));
    }

    [Fact]
    public async Task Damage_that_shows_while_the_server_runs_leads_to_the_copy_and_each_player_is_told_once()
    {
        using var client = await PlayPastTheCopy();
        // Puts a damaged file under the running server, which does not notice until it has to open
        // the save again.
        using (var file = File.OpenWrite(Save)) file.Write(Overwritten(File.ReadAllBytes(Copy), Page));
        // This is no SQL, so the write fails, and that makes the server go back to the file, where
        // it meets the damage.
        Assert.Throws<SaveException>(() => server.For(client.RoleId, player => player.World.Realm.Store.Database.Write("BROKEN")));
        log.ExpectDefect("BROKEN");

        // What the client holds is newer than the save, so it can't just go on.
        await client.Connect();
        Assert.Equal(ErrorCode.LoginInvalid, (await client.Ask(Purse.Claim)).Error);
        Assert.Equal(Purse.StartCoins + 1, CoinsOf(client));

        List<string> told = [];
        // Logs in twice with the same account. The notice must come with the first login and not
        // with the second, so one message is collected in all.
        for (var login = 0; login < 2; login++)
        {
            using var again = await ProtocolClient.Entered(server.Address, client.LoginId);
            var pushes = await again.Exchange(Command_AllData, new NetIntValue((int)SnapshotReceipt.Entered));
            told.AddRange(pushes.Where(push => push.Command == Command_PullRuntimeMsg).Select(push => push.Read<RuntimeMsg>().mMsg!));
        }
        // The notice names the time of the copy, which tells players from when on their progress
        // is lost.
        Assert.Contains($"{File.GetLastWriteTime(Copy):M月d日 HH:mm}", Assert.Single(told));
    }

    [Fact]
    [Trait("kind", "slow")]
    public async Task Damage_does_not_spread_to_the_copy()
    {
        using var client = await PlayPastTheCopy();
        server.Stop();
        // An hour-old copy makes the next one due soon after the start, which keeps the wait below
        // short.
        File.SetLastWriteTimeUtc(Copy, DateTime.UtcNow.AddHours(-1));
        var before = File.ReadAllBytes(Copy);
        server.Restart();
        // Changes the records but not their checksums, so SQLite sees a sound file and the sums
        // alone give the damage away.
        server.For(client.RoleId, player => player.World.Realm.Store.Database.Write("UPDATE documents SET json = '{}' WHERE kind = 'purse'"));

        // The next copy is due in a few seconds, and shows the damage.
        while (!log.Lines.Any(line => line.Contains("goes on from the copy")))
        {
            await Task.Delay(100, TestContext.Current.CancellationToken);
            CoinsOf(client);
        }

        Assert.Equal(before, File.ReadAllBytes(Copy));
        Assert.False(File.Exists($"{Copy}.part"));
        Assert.Equal(Purse.StartCoins + 1, CoinsOf(client));
    }

    [Fact]
    public async Task A_server_that_is_killed_as_it_restores_the_save_leaves_it_to_the_next_to_tell()
    {
        using var client = await PlayPastTheCopy();
        server.Stop();
        File.Delete(Save);
        // Opening the store restores the save, and disposing of it at once stands for a server
        // that dies before it has told anyone. The kind of the purse has to be passed along, since
        // a record that nothing claims stops the loading.
        Store.Open(server.DataFolder, new Kinds([.. typeof(World).Assembly.GetTypes(), typeof(Purse.State)])).Dispose();

        server.Restart();

        await client.Connect();
        // The refused session shows that the next server still learns of the restore, although it
        // found a sound save.
        Assert.Equal(ErrorCode.LoginInvalid, (await client.Ask(Purse.Claim)).Error);
    }

    [Fact]
    public async Task The_log_that_a_lost_save_has_left_is_not_in_the_way_of_the_next_damage()
    {
        using var client = await PlayPastTheCopy();
        foreach (var damage in (Action[])[() => File.Delete(Save), () => File.WriteAllBytes(Save, [])])
        {
            server.Stop();
            damage();
            // A write-ahead log that belongs to no present file. If it stayed beside the restored
            // save, SQLite might apply it or stumble over it.
            File.WriteAllText($"{Save}-wal", "left by a killed server");
            server.Restart();
        }

        Assert.Equal(Purse.StartCoins + 1, CoinsOf(client));
    }

    [Fact]
    public async Task A_save_that_was_restored_on_a_full_disk_brings_the_log_that_had_no_room_in_it()
    {
        using var client = await PlayPastTheCopy();
        server.Stop();

        // Takes the place of the step that writes the restored file, to build a case where the
        // newest change exists only in the log.
        new SaveCopy(Save).Restore(file =>
        {
            using (var restored = SaveFile.Open(file))
            {
                foreach (var sql in (string[])["PRAGMA journal_mode = WAL", "DELETE FROM documents"]) restored.Run(sql);
                // Copied while the connection is open, because SQLite merges the log into the file
                // and deletes it when the last connection closes.
                File.Copy($"{file}-wal", $"{Save}-log");
            }
            // Now the file holds the old records and the log beside it their deletion. If Restore
            // moved the file without its log, the records would reappear.
            File.Copy(Copy, file, overwrite: true);
            File.Move($"{Save}-log", $"{file}-wal");
        });

        using var save = SaveFile.Open(Save);
        Assert.Null(save.Run("SELECT key FROM documents"));
    }

    [Fact]
    public void Only_a_damaged_save_is_replaced_and_only_by_a_sound_copy()
    {
        server.Stop();
        // Save and copy are equal and sound here, so none of the first two refusals is due to a
        // bad copy.
        File.Copy(Save, Copy);
        using (var file = SaveFile.Open(Save))
        {
            // StoreSql writes the row with a proper checksum. A kind that nothing claims is then
            // taken for the work of another version and not for damage.
            file.Run(Documents.StoreSql.Replace("?1", "'hoard'").Replace("?2", "'x'").Replace("?3", "'{}'"));
            AssertStopped(SaveFault.Locked);
        }
        AssertStopped(SaveFault.OtherVersion);

        // The copy now holds the unknown kind as well, so it can't replace the save that is
        // damaged next.
        File.Copy(Save, Copy, overwrite: true);
        File.WriteAllBytes(Save, Overwritten(File.ReadAllBytes(Save), Page));
        AssertStopped(SaveFault.Damaged);

        File.Delete(Save);
        Directory.CreateDirectory(Save);
        AssertStopped(SaveFault.OutOfReach);

        Directory.Delete(Save);
        File.WriteAllBytes(Copy, Overwritten(File.ReadAllBytes(Copy), Page));
        foreach (var save in (byte[][])[File.ReadAllBytes(Copy), FileWith(), FileWith(Documents.Schema, Answers.Schema)])
        {
            File.WriteAllBytes(Save, save);
            AssertStopped(SaveFault.Damaged);
        }

        // Besides the fault, each case demands that the save stays in its place, that nothing was
        // set aside and that no half-made file is left.
        void AssertStopped(SaveFault fault)
        {
            Assert.Equal(fault, Assert.Throws<SaveException>(server.Restart).Fault);
            Assert.True(Path.Exists(Save) && !File.Exists(Kept) && !File.Exists($"{Save}.part"));
        }
    }

    [Fact]
    public async Task A_copy_is_kept_if_its_player_begins_anew_in_the_next_one_but_not_for_a_reset_account()
    {
        using var client = await PlayPastTheCopy();
        server.GrantGm(client.RoleId);
        Assert.Equal(0, (await client.Ask(Command_GMSystem, new GMRequestData((int)GMCommand.ResetAccount, "确认"))).Error);
        server.Stop();
        var later = new TestClock();
        // One second later, so that the same login id yields a role that was demonstrably created
        // at another time.
        later.Now += TimeSpan.FromSeconds(1);
        using var other = new TestServer(later);
        using (await ProtocolClient.Entered(other.Address, client.LoginId)) other.Stop();
        var copy = new SaveCopy(Save);

        // In the first round the new copy shows an account that was reset on purpose, and the old
        // copy may go. In the second the same player begins anew in another server's save, which
        // looks like a loss, so the copy from round one is kept.
        foreach (var next in (string[])[Save, Store.PathIn(other.DataFolder)])
        {
            Assert.False(File.Exists(Path.Combine(server.DataFolder, "game-replaced-1.db")));
            File.Copy(next, copy.DraftPath);
            copy.Renew();
        }

        Assert.Equal(File.ReadAllBytes(Save), File.ReadAllBytes(Path.Combine(server.DataFolder, "game-replaced-1.db")));
    }

    [Fact]
    public void A_copy_that_is_given_up_takes_no_room()
    {
        using var save = SaveFile.Open(Save + "2");
        save.Run(Documents.Schema);

        // A draft that is disposed of before Close counts as given up and removes its file.
        using (var draft = new SaveDraft(save, Copy)) draft.CopyPages(1);

        Assert.False(File.Exists(Copy));
    }

    [Fact]
    public void What_is_written_while_the_copy_is_made_is_in_it()
    {
        const int Rows = 200;
        using var save = SaveFile.Open(Save + "2");
        foreach (var sql in (string[])["PRAGMA journal_mode = WAL", Documents.Schema]) save.Run(sql);
        for (var row = 0; row < Rows; row++) Set(row, "before");
        using var draft = new SaveDraft(save, Copy);

        // One page per step with a write between steps, so rows change both before and behind the
        // place the copy has reached. CopyPages returns true once it is done.
        for (var row = 0; !draft.CopyPages(1); row++) Set(row % Rows, "after");

        Assert.Null(draft.Close());
        using var copy = SaveFile.Open(Copy);
        const string Content = "SELECT group_concat(json) FROM documents";
        Assert.Equal(save.Run(Content), copy.Run(Content));

        void Set(int row, string word) =>
            save.Run($"INSERT OR REPLACE INTO documents VALUES ('row', '{row}', '\"{word}{new string('x', 500)}\"')");
    }

    static byte[] FileWith(params string[] statements)
    {
        using var folder = new TempFolder();
        // The connection closes before the bytes are read; otherwise part of the content might
        // still be in the log.
        using (var file = SaveFile.Open(folder["new.db"])) foreach (var sql in statements) file.Run(sql);
        return File.ReadAllBytes(folder["new.db"]);
    }

    static byte[] Overwritten(byte[] file, int start)
    {
        // Works on its own array, so the caller's bytes stay whole. The fixed seed gives the same
        // damage on every run, and 3000 bytes from the start of a page stay within that page.
        file = [.. file];
        new Random(1).NextBytes(file.AsSpan(start, 3000));
        return file;
    }

    int CoinsOf(ProtocolClient client) => server.For(client.RoleId, player => player.State<Purse.State>().Coins);

    /// <summary>A player whose last coin the copy does not know.</summary>
    async Task<ProtocolClient> PlayPastTheCopy()
    {
        var client = await ProtocolClient.Entered(server.Address);
        await client.Ask(Purse.Claim);
        // Stopped first, so that the copied file is complete. The purse holds 10 + 1 coins here,
        // and the claim after the restart makes 12.
        server.Stop();
        File.Copy(Save, Copy);
        server.Restart();
        await client.Connect();
        await client.Ask(Purse.Claim);
        return client;
    }
}
