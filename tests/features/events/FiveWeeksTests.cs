/*
 * Plays one account through 35 days over a protocol client and checks that every reward ladder
 * pays exactly as often as it should. Each day moves the shared clock, sends heartbeats, raises a
 * payment on the server, notes which activities are open and which draw phase runs, and then tries
 * to claim everything twice. ClaimAll adds each paid claim to `granted`, and the test compares
 * those totals with the expected ones after the last day.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class FiveWeeksTests
{
    /// <summary>
    /// Paid claims by ladder name, summed over all days; a ladder that never pays has no entry
    /// here.
    /// </summary>
    readonly Dictionary<string, int> granted = [];

    [Fact]
    [Trait("kind", "slow")]
    public async Task A_player_who_comes_every_day_meets_every_event_and_gets_each_reward_once()
    {
        var clock = new TestClock();
        using var server = new TestServer(clock);
        using var client = await ProtocolClient.Entered(server.Address);
        await client.Ask(Command_SaveMapLevel, new UserSendData { mLevel = 250, mDps = "0" });
        var activities = TableSet.Shared.All<GMActivityDataInfo>().Select(row => row.Id).ToList();
        var (noon, met, phases) = (clock.Now, new HashSet<int>(), new HashSet<int>());

        for (var day = 1; day <= 35; day++)
        {
            // Beats at minutes 0 to 5 make five minutes online a day. That earns the first online
            // gift but not the second, so "online" is expected 35 times although two ids are
            // tried.
            for (var minute = 0; minute <= 5; minute++)
            {
                clock.Now = noon.AddDays(day - 1).AddMinutes(minute);
                await client.Ask(Command_HeartBeat);
            }
            server.For(client.RoleId, player =>
            {
                player.Raise(new Paid(0, Yuan: 6));
                met.UnionWith(activities.Where(id => Calendar.Window(player, id) != null));
            });
            phases.Add((await client.Ask(Command_PropsDeliveryData)).Read<PropsDeliveryData>().mActivityTime);
            // The second pass on the same day would raise the totals if a reward could be claimed
            // twice.
            await ClaimAll(client);
            await ClaimAll(client);
        }

        // Activity 20 is the one that gets no window in these 35 days.
        Assert.Equal([20], activities.Except(met));
        Assert.Equal([1, 2, 3], phases);

        // The festivals are met for 8, 8 and 5 days, and the second season of the pass for 7.
        Dictionary<string, int> expected = new()
        {
            ["sign-in"] = 35, ["online"] = 35, ["first days"] = 7, ["pass"] = 7 + 1,
            ["festival days"] = 8 + 8 + 5, ["festival yuan"] = 2 + 2 + 2, ["festival paid days"] = 5 + 5 + 4,
            ["merge days"] = 7, ["merge paid days"] = 4, ["merge yuan"] = 1,
        };
        Assert.Equal(expected.OrderBy(entry => entry.Key), granted.OrderBy(entry => entry.Key));
    }

    // Every id is tried, whatever the pages show.
    async Task ClaimAll(ProtocolClient client)
    {
        // The sign-in ladder starts at today's number and tries two ids, today and tomorrow; a
        // total of 35 means that tomorrow is refused each time.
        var today = (await client.Ask(Command_SigninInfo)).Read<SigninData>().mCurrDay;
        (string Name, string Command, int FirstId, int Count)[] ladders =
        [
            ("sign-in", Command_SigninEnter, today, 2), ("online", Command_WelfareOnlineReward, 1, 2),
            ("first days", Command_WelfareSevenDaySignInReward, 1001, 7), ("pass", Command_RewardGetAward, 1, 8),
            ("festival days", Command_FestivalSignInGetReward, 5301, 8), ("festival yuan", Command_FestivalRechargeGetAward, 5001, 3),
            ("festival paid days", Command_FestivalRechargeGetAward, 5101, 5), ("merge days", Command_MergeServerSigninGetReward, 1, 7),
            ("merge paid days", Command_RechargeGetAward, 5421, 4), ("merge yuan", Command_RechargeGetAward, 5441, 2),
        ];
        foreach (var (name, command, firstId, count) in ladders)
        {
            for (var id = firstId; id < firstId + count; id++)
            {
                var frames = await client.Exchange(command, new NetIntValue(id));
                if (frames.Exists(frame => frame.Command == Command_RspRewardMall)) granted[name] = granted.GetValueOrDefault(name) + 1;
            }
        }
    }
}
