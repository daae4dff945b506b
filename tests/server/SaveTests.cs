/*
 * Checks that saves stay readable as the server changes, and that a save that can't be loaded is
 * refused and left untouched. FirstSave puts a copy of an old save in a temporary folder, Edit
 * alters it with SQL, and a server or a bare Store then opens it. Other tests start from an empty
 * save and look at what gets written, how long answers are kept, and what happens when the disk is
 * full. A few small features at the end provoke large answers and failing sections.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Microsoft.Data.Sqlite;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The file "first.db" was written by the first server. It is never made anew: what fails on it needs an upgrade step.</summary>
public sealed class SaveTests : IDisposable
{
    /// <summary>
    /// The role in the first save that the tests look at; its login id is "veteran".
    /// </summary>
    const long Veteran = 100001;
    /// <summary>
    /// The name under which the old save holds the belongings. It is the full name of a nested
    /// type, so the "+" is part of the stored text.
    /// </summary>
    const string Kind = "Tavoro.Server.Inventory+Holdings";
    const string Holdings = $"WHERE kind = '{Kind}'";

    readonly LogWatch log = new();
    readonly TestClock clock = new();

    public void Dispose() => log.Dispose();

    [Fact]
    public async Task The_first_save_loads_with_its_belongings_and_gets_what_has_been_added_since()
    {
        clock.Now = clock.Now.AddDays(2);
        using var server = new TestServer(FirstSave(), clock, typeof(Purse));
        // The first start may upgrade the file. The second has to read what that upgrade wrote.
        server.Restart();

        server.For(Veteran, player =>
        {
            Assert.Equal((340, 60), (Inventory.Count(player, ArticleType.Diamond), Inventory.Count(player, ArticleType.StrengthenStone)));
            Assert.Equal((70, new BigNum(1.5f, 9)), (Inventory.RelicStone(player), Heroes.Gold(player)));
            Assert.Equal(2, Counters.Get(player, EnumGameData.SSkill3AdCount));
            Assert.Equal(Veteran, RoleNames.Owner(player.World, "老旅人")?.RoleId);
            // New ids must lie beyond those in the save, or a new role could take the id of an old
            // one.
            Assert.True(player.World.NextId() > Veteran);
        });
        using var client = await ProtocolClient.Entered(server.Address, "veteran");
        var snapshot = (await client.Ask(Command_AllData)).Read<AllData>();
        Assert.Equal((Veteran, 77, 1), (snapshot.mGMUserData!.mRoleId, snapshot.mGMUserData.mRoleLevel, snapshot.mGMUserData.mFrame));
        Assert.Equal(42, snapshot.mBattleData!.mMaxMapLevel);
        Assert.Equal(ErrorCode.NotClaimable, (await client.Ask(Command_GetMapReward)).Error);
        // The save knows no purse, so the player gets the starting 10 coins, and the claim makes
        // 11.
        Assert.Equal(Purse.StartCoins + 1, (await client.Ask(Purse.Claim)).Read<NetIntValue>().Value);
        // The area's first day comes from the save; the clock, set two days on, must not move it.
        Assert.Equal(new(2030, 1, 7), server.Run(world => Days.OfArea(world, 1)!.First));
    }

    /// <summary>
    /// The save holds a place in the former order, which has to be turned into a task's id. The ids
    /// don't simply follow the place: 584 and 907 both lead to 1901.
    /// </summary>
    [Theory]
    [InlineData(0, 1001)]
    [InlineData(397, 1397)]
    [InlineData(584, 1901)]
    [InlineData(903, 1903)]
    [InlineData(907, 1901)]
    public void An_old_role_keeps_its_main_task_although_others_have_been_put_before_it(int formerPlace, int taskId)
    {
        var data = FirstSave();
        // Inserted without a checksum, which the server accepts as an operator's change.
        Edit(data, $$"""INSERT INTO documents VALUES ('main-task', '{{Veteran}}', '{"Sort":{{formerPlace}} }')""");
        using var server = new TestServer(data, clock);

        Assert.Equal(taskId, server.For(Veteran, player => MainTasks.Section(player).mTaskItemData!.mId));
    }

    /// <summary>
    /// Someone who holds 2 challenges has 3 on the day of the login, while someone with 5 stays at
    /// 5.
    /// </summary>
    [Theory]
    [InlineData(2, 3)]
    [InlineData(5, 5)]
    public async Task An_old_role_gets_no_challenges_of_the_world_boss_on_top_of_those_that_may_have_been_free(int held, int saturday)
    {
        var data = FirstSave();
        Edit(data, $$"""INSERT INTO documents VALUES ('world-boss', '{{Veteran}}', '{"Purchases":0,"Week":0,"Fight":null}')""");
        Edit(data, $"UPDATE documents SET json = json_set(json, '$.Counts.{(int)ArticleType.WorldBossPower}', {held}) {Holdings}");
        clock.Now = clock.Now.AddDays(5);
        using var server = new TestServer(data, clock);

        using var client = await ProtocolClient.Entered(server.Address, "veteran");

        Assert.Equal(saturday, server.For(Veteran, player => Inventory.Count(player, ArticleType.WorldBossPower)));
    }

    /// <summary>
    /// Each row spoils the save in one way and names a text that the message must contain, so that
    /// an operator can find the spot: an unclaimed kind, JSON cut short, a member that no longer
    /// exists, a required member that is missing, and a version the server does not know.
    /// </summary>
    [Theory]
    [InlineData($"UPDATE documents SET kind = 'hoard' {Holdings}", SaveFault.Damaged, "nothing claims the kind \"hoard\"")]
    [InlineData($"UPDATE documents SET json = '{{\"Counts\":' {Holdings}", SaveFault.Damaged, $"\"100001\" of the kind \"{Kind}\"")]
    [InlineData($"UPDATE documents SET json = replace(json, 'Counts', 'Amounts') {Holdings}", SaveFault.Damaged, "Amounts")]
    [InlineData("UPDATE documents SET json = '{}' WHERE kind = 'Tavoro.Server.Role'", SaveFault.Damaged, "DateTheAreas")]
    [InlineData("PRAGMA user_version = 9999; PRAGMA application_id = 9999", SaveFault.OtherVersion, "version 9999")]
    public void A_save_that_cannot_be_loaded_whole_stops_the_start_and_is_left_as_it_is(string change, SaveFault fault, string named)
    {
        using var data = FirstSave();
        Edit(data, change);
        var before = File.ReadAllBytes(data["game.db"]);

        // The folder holds no copy, so there is nothing to fall back on and the start has to fail.
        var failure = Assert.Throws<SaveException>(() => GameServer.Start(new(data.Path)));

        Assert.Equal(fault, failure.Fault);
        Assert.Contains(named, failure.Message);
        // A failed start must not write, not even half of an upgrade.
        Assert.Equal(before, File.ReadAllBytes(data["game.db"]));
    }

    [Theory]
    [InlineData("game.db")]
    [InlineData("game-copy.db")]
    public void A_changed_byte_keeps_nobody_out_and_changes_no_value(string changed)
    {
        var kinds = new Kinds(typeof(World).Assembly.GetTypes());
        using var sound = FirstSave();
        // Opens the old save once to upgrade it, so that the bytes spoiled below are in the
        // present format and loading them changes nothing further.
        Store.Open(sound.Path, kinds).Dispose();
        var (bytes, before) = (File.ReadAllBytes(sound["game.db"]), Content(sound));

        // Every place of the head, and ever fewer behind it.
        for (var place = 0; place < bytes.Length; place += 1 + place / 50)
        {
            using var data = new TempFolder();
            foreach (var file in (string[])["game.db", "game-copy.db"]) File.WriteAllBytes(data[file], bytes);
            using (var file = File.OpenWrite(data[changed]))
            {
                file.Position = place;
                // Flips a single bit, which is sure to change the byte. The bit varies with the
                // place, so all eight positions have their turn.
                file.WriteByte((byte)(bytes[place] ^ (1 << (place % 8))));
            }
            Assert.Equal(before, Content(data));
        }

        string Content(TempFolder data)
        {
            using var store = Store.Open(data.Path, kinds);
            // A restore leaves a record of its own in the save. It is left out here, since it
            // would differ from the sound content without any value being lost.
            return string.Concat(store.Database.Load("SELECT kind, key, json FROM documents WHERE kind <> 'save-restored' ORDER BY kind, key").SelectMany(row => row));
        }
    }

    [Fact]
    public void Every_type_that_the_server_saves_has_a_name()
    {
        var server = typeof(World).Assembly;
        var kinds = new Kinds(server.GetTypes());

        // Finds the types handed to the generic methods of Player and World, which is how state
        // gets into the save. Look is exempt from the rule.
        var saved = GenericCalls(server)
            .Where(call => call.DeclaringType == typeof(Player) || call.DeclaringType == typeof(World))
            .Where(call => call.Name != nameof(World.Look))
            .Select(call => call.GetGenericArguments()[0])
            .ToList();

        // Guards the scan itself: if it found nothing, the check of all types below would pass on
        // an empty list.
        Assert.Contains(typeof(GMUserData), saved);
        Assert.All(saved, type => kinds.NameOf(type));
    }

    [Fact]
    public async Task A_new_row_of_the_skill_table_reaches_an_old_role()
    {
        using var server = new TestServer();
        using var client = await ProtocolClient.Entered(server.Address);
        server.For(client.RoleId, player => Battle.Record(player).mSkillItemDatas = [new() { mID = 20001, mLevel = 3 }]);

        var skills = (await client.Ask(Command_AllData)).Read<AllData>().mBattleData!.mSkillItemDatas;

        // The stored skill keeps level 3, and the rows of the table that the role lacked are added
        // at level 0.
        Assert.Equal([3, 0, 0, 0, 0, 0], skills.Select(skill => skill.mLevel));
    }

    [Fact]
    public async Task A_heartbeat_a_query_and_reading_another_role_write_nothing()
    {
        using var server = new TestServer(clock, typeof(Purse));
        using var client = await ProtocolClient.Entered(server.Address);
        var other = server.Run(world => Residents.Of(world, 1)[0].RoleId);
        // An earlier heartbeat takes care of whatever the login left to be written, so that the
        // length measured next is settled.
        await client.Ask(Command_HeartBeat);
        var written = new FileInfo(Path.Combine(server.DataFolder, "game.db-wal"));
        // In WAL mode a write is appended to this log, so a log that has not grown shows that
        // nothing was written.
        var before = written.Length;

        clock.Now = clock.Now.AddSeconds(15);
        await client.Ask(Command_HeartBeat);
        await client.Ask(Command_RequestPlayerProperty);
        server.For(other, player => (player.State<Purse.State>(), Inventory.Count(player, ArticleType.Diamond), Battle.Record(player)));

        // A copy that is begun meanwhile empties it.
        written.Refresh();
        Assert.InRange(written.Length, 0, before);
    }

    [Fact]
    public async Task Large_answers_are_dropped_sooner_and_never_run_twice()
    {
        using var server = new TestServer(clock, typeof(Loud));
        using var client = await ProtocolClient.Entered(server.Address);
        // The indices are given by hand, so that the same request can be repeated after the
        // restart. Each answer is 100,000 characters long.
        for (var index = 10; index < 20; index++) await client.Ask(Loud.Shout, index: index);

        server.Restart();
        await client.Connect();

        // The oldest answer is gone, and the server must say so instead of running the command
        // again. The newest is still kept and is simply sent once more.
        Assert.Equal(ErrorCode.Expired, (await client.Ask(Loud.Shout, index: 10)).Error);
        Assert.Equal(0, (await client.Ask(Loud.Shout, index: 19)).Error);
        // Each run reports one tap, so 10 taps after 12 requests prove that neither repeat was
        // run.
        Assert.Equal(10, server.For(client.RoleId, player => TaskEvents.Lifetime(player, TaskEvent.Taps)));
    }

    [Fact]
    public async Task After_a_full_disk_the_server_goes_on_from_the_file()
    {
        using var server = new TestServer(clock, typeof(Purse));
        using var client = await ProtocolClient.Entered(server.Address);
        await client.Ask(Purse.Claim);

        Assert.Throws<SaveException>(() => server.For(client.RoleId, player =>
        {
            // The limit ends with the connection to the file: then there is room again.
            player.World.Realm.Store.Database.Write("PRAGMA max_page_count = 1");
            Purse.Add(player, 100);
            Profiles.Record(player).mServerAreaName = new('x', 100_000);
        }));
        log.ExpectDefect("full");

        // Uses Exchange because the notice is a push without an index; Ask would find no reply and
        // throw.
        Assert.Contains("磁盘满了", Assert.Single(await client.Exchange(Command_HeartBeat)).Read<RuntimeMsg>().mMsg);
        using var newcomer = await ProtocolClient.Entered(server.Address);
        await client.Connect();
        // 10 coins and two claims make 12. The 100 from the failed write are gone from memory as
        // well as from the file.
        Assert.Equal(Purse.StartCoins + 2, (await client.Ask(Purse.Claim)).Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task A_login_that_finds_the_disk_full_is_told_so()
    {
        using var server = new TestServer(clock);
        server.Run(world =>
        {
            world.Realm.Store.Database.Write("PRAGMA max_page_count = 1");
            return 0;
        });

        var error = 0;
        // Pages that are already there may still have room, so new accounts are made until one no
        // longer fits.
        while (error == 0)
        {
            using var newcomer = new ProtocolClient(server.Address);
            error = (await newcomer.Verify()).Error;
        }

        Assert.Equal(ErrorCode.DiskFull, error);
        log.ExpectDefect("full");
    }

    [Fact]
    public async Task A_section_that_fails_is_named()
    {
        using var server = new TestServer(clock, typeof(Broken));

        // JSON can't express the NaN of the section, so the snapshot is refused, which Entered
        // turns into this exception.
        await Assert.ThrowsAsync<InvalidOperationException>(() => ProtocolClient.Entered(server.Address));

        log.ExpectDefect("section mBroken");
    }

    static TempFolder FirstSave()
    {
        var data = new TempFolder();
        // A test works on a copy, so the stored first save never changes.
        File.Copy(Path.GetFullPath("../../tests/server/saves/first.db", ResourceFiles.Root), data["game.db"]);
        return data;
    }

    static void Edit(TempFolder data, string sql)
    {
        // Without pooling the file is really closed on disposal. A pooled connection would keep it
        // open while the server or File.ReadAllBytes wants it.
        using var file = new SqliteConnection($"Data Source={data["game.db"]};Pooling=false");
        file.Open();
        using var command = new SqliteCommand(sql, file);
        command.ExecuteNonQuery();
    }

    /// <summary>The generic methods that an assembly calls with types that it names.</summary>
    static List<MethodBase> GenericCalls(Assembly assembly)
    {
        using var image = new PEReader(File.OpenRead(assembly.Location));
        // The MethodSpec table of the assembly's metadata has a row for each generic method as it
        // is called with certain types. Its rows are numbered from 1.
        var rows = Enumerable.Range(1, image.GetMetadataReader().GetTableRowCount(TableIndex.MethodSpec));
        var tokens = rows.Select(row => MetadataTokens.GetToken(MetadataTokens.MethodSpecificationHandle(row)));
        // OfType drops the nulls for calls that could not be resolved.
        return [.. tokens.Select(Resolve).OfType<MethodBase>()];

        MethodBase? Resolve(int token)
        {
            try
            {
                return assembly.ManifestModule.ResolveMethod(token);
            }
            catch (ArgumentException)
            {
                // A call that passes on its own caller's type.
                return null;
            }
        }
    }

    static class Loud
    {
        public const string Shout = "90010";

        [Command(Shout)]
        static NetStringValue Answer(Player player)
        {
            // Counts the runs of the command, so that a test can tell a stored answer from a
            // second run.
            TaskEvents.Report(player, TaskEvent.Taps);
            return new(new('A', 100_000));
        }
    }

    static class Broken
    {
        [Snapshot("mBroken")]
        static NetFloatValue Section(Player _) => new(float.NaN);
    }
}
