/*
 * Sends battle commands to the server through a protocol client and checks what it stores, refuses
 * and pays. Each test enters with its own client on the fixture's shared server. Save and
 * KillBoxes go through the protocol, while Count reads the inventory on the server directly, so
 * payments are checked apart from what the replies say.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class BattleServerTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task The_next_login_starts_at_the_saved_level_and_the_record_never_falls()
    {
        using var client = await ProtocolClient.Entered(fixture.Server.Address);
        await Save(client, 50);

        Assert.Equal(50, (await Save(client, 12)).Read<HeroRec>().mMaxLevel);
        Assert.NotEqual(0, (await Save(client, 0)).Error);
        Assert.NotEqual(0, (await Save(client, int.MaxValue)).Error);
        // The dps text is no number, so the whole save is refused: level 60 must not reach the
        // record, which stays at 12 with 50 as its highest.
        Assert.NotEqual(0, (await Save(client, 60, dps: "much")).Error);

        var record = (await client.Ask(Command_AllData)).Read<AllData>().mBattleData!;
        Assert.Equal((12, 1, 50), (record.mMapLevel, record.mSmallStage, record.mMaxMapLevel));
        Assert.Equal(Enumerable.Range(20001, 6), record.mSkillItemDatas.Select(skill => skill.mID));
        Assert.Equal(Enumerable.Range(10008, 4), record.mSSkillItemDatas.Select(skill => skill.mID));
    }

    [Fact]
    public async Task Each_map_that_has_been_reached_pays_once()
    {
        using var client = await ProtocolClient.Entered(fixture.Server.Address);
        await Save(client, 20);
        Assert.Empty(await Waiting());

        // At level 20 the first map is not yet passed; at 41 two maps of twenty levels are, and
        // their rewards wait as one sum.
        await Save(client, 41);
        var before = Count(client, ArticleType.Diamond);
        Assert.Equal([(10002, 20), (10013, 60), (10004, 4)], await Waiting());
        Assert.Equal(0, (await client.Ask(Command_GetMapReward)).Error);
        Assert.Equal(ErrorCode.NotClaimable, (await client.Ask(Command_GetMapReward)).Error);

        Assert.Equal(before + 20, Count(client, ArticleType.Diamond));
        Assert.Empty(await Waiting());

        async Task<IEnumerable<(int, int)>> Waiting() =>
            (await client.Ask(Command_CheckMapReward)).Read<NetArray<RewardData>>().Items.Select(reward => (reward.gid, reward.nums));
    }

    [Fact]
    public async Task Drops_keep_to_their_limits_and_a_claim_pays_what_was_won_whatever_it_names()
    {
        using var client = await ProtocolClient.Entered(fixture.Server.Address);
        var rows = TableSet.Shared.All<GMBattleDropInfo>();
        var stone = (ArticleType)rows.Single(row => row.Id == 3).ArticleId;
        var before = Count(client, stone);

        var won = await KillBoxes(client, 150);
        // Rows with an activity id must not drop at all; the others keep to the five-minute limit,
        // as the test has not yet moved the clock.
        Assert.All(rows, row => Assert.InRange(won.Count(id => id == row.Id), 0, row.ActivityId == 0 ? row.Limitfivemin : 0));
        fixture.Clock.Now += TimeSpan.FromMinutes(5);
        won.AddRange(await KillBoxes(client, 150));
        Assert.Equal(4, won.Count(id => id == 3));
        Assert.All(rows, row => Assert.InRange(won.Count(id => id == row.Id), 0, row.Limit));

        // The 1000 named here has no effect, and the second claim finds nothing left to pay.
        await client.Ask(Command_BattleGetDorpReward, new NetIntValue(1000));
        await client.Ask(Command_BattleGetDorpReward, new NetIntValue(1000));
        // Drops 3, 4 and 5 pay the same stone, 3, 15 and 4 pieces each; four, two and one of them
        // would make 12 + 30 + 4 = 46.
        Assert.Equal(before + 4 * 3 + won.Count(id => id == 4) * 15 + won.Count(id => id == 5) * 4, Count(client, stone));
    }

    static Task<ServerFrame> Save(ProtocolClient client, int level, string dps = "1.2e0") =>
        client.Ask(Command_SaveMapLevel, new UserSendData { mLevel = level, mDps = dps });

    static async Task<List<int>> KillBoxes(ProtocolClient client, int count)
    {
        List<int> drops = [];
        for (var box = 0; box < count; box++)
        {
            drops.Add((await client.Ask(Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy))).Read<NetIntValue>().Value);
        }

        return drops;
    }

    long Count(ProtocolClient client, ArticleType article) => fixture.Server.For(client.RoleId, player => Inventory.Count(player, article));
}
