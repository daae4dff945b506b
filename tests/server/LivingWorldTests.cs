/*
 * Checks the parts of the world that features build on, from pure reckoning such as
 * Residents.Figures and Board to effects that reach other players. Each test has its own clock and
 * server, with Neighbour as the one extra feature. Neighbour listens to events: Settle turns the
 * end of a contest into mails, and Lower asks for the discounts that the last test reckons with.
 * Time passes when a test moves the clock and then calls the server.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What features share: residents, boards, broadcasts, mail, task events and discounts.</summary>
public sealed class LivingWorldTests : IDisposable
{
    const int Diamond = (int)ArticleType.Diamond, EnemyGold = 3, Contest = 37;

    readonly LogWatch log = new();
    readonly TestClock clock = new();
    readonly TestServer server;

    public LivingWorldTests() => server = new(clock, typeof(Neighbour));

    public void Dispose()
    {
        using (log) server.Dispose();
    }

    [Fact]
    public void A_resident_s_figures_follow_its_strength_and_the_pace()
    {
        (int Index, double Age, int Stage, int Mercenaries, int Pets, int Tower, int Gems, int Sealing)[] cases =
        [
            (119, 0.1, 9, 1, 0, 0, 0, 0), (119, 1, 45, 6, 6, 0, 0, 0), (0, 2, 575, 24, 82, 5, 4, 345_000),
            (0, 7, 1380, 31, 197, 12, 10, 345_000), (0, 1000, 10_000, 36, 1428, 90, 76, 345_000),
        ];

        // A row holds input and expected output: Index and Age go into Figures, and the result is
        // turned back into the same tuple for one comparison.
        Assert.Equal(cases, cases.Select(rule => Residents.Figures(rule.Index, rule.Age)).Select(them =>
            (them.Index, them.Age, them.Stage, them.Mercenaries, them.PetLevels, them.TowerFloor, them.GemLevels, them.SealingDamage)));
    }

    [Fact]
    public async Task Residents_are_made_once_under_names_that_no_person_can_take_and_do_not_age_in_an_absence()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        var names = Names();
        // The absence must not count as age. The stage of 460 expected below is 1.15 times the
        // pace of 400, whereas index 0 has 1380 at age 7 already.
        clock.Now = clock.Now.AddDays(30);
        await client.Ask(Command_HeartBeat);

        Assert.Equal(names, Names());
        Assert.Equal(240, names.Distinct().Count());
        Assert.All(names, name => Assert.Matches("^影·.{1,6}$", name));
        // The name fits the pattern of the residents' names, so a person is refused it.
        Assert.Equal(ErrorCode.NameBlocked, (await client.Ask(Command_HeroRename, new { mNewName = "影·冒名" })).Error);
        // At noon of the second day of play the pace is 400.
        Assert.Equal(460, server.Run(world => Battle.Record(Residents.Of(world, 1)[0]).mMaxMapLevel));

        List<string> Names() => server.Run(world =>
            Residents.Of(world, 1).Concat(Residents.Of(world, 2)).Select(one => Profiles.Record(one).mRoleName).ToList());
    }

    [Fact]
    public void Ties_favour_persons_and_then_lower_ids_and_groups_score_their_sum()
    {
        // At 50 points the persons 3 and 4 come before resident 1, and 3 before 4 by id. Role 2
        // has no points and so no place.
        var board = new Board([new(1, 50, IsResident: true), new(4, 50), new(3, 50), new(2, 0), new(5, 70, IsResident: true)]);

        Assert.Equal([(5, 1), (3, 2), (4, 3), (1, 4)], board.Places.Select(place => ((int)place.Id, place.Rank)));
        Assert.Equal([25, 50, 75, 100], board.Places.Select(board.PercentOf));
        Assert.Null(board.PlaceOf(2));
        // Group 0 stands for none and drops role 4. Group 8 gets 50 + 50 and does not count as a
        // resident, as role 3 is a person; group 9 holds just a resident.
        var groups = board.ByGroup(id => id switch { 1 or 3 => 8, 5 => 9, _ => 0 });
        Assert.Equal([new(8, 100, Rank: 1), new(9, 70, IsResident: true, Rank: 2)], groups.Places);
    }

    [Fact]
    public async Task A_settlement_mails_those_who_played_with_the_figures_at_the_period_s_end()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        using var idle = await ProtocolClient.Entered(server.Address);
        // After one day of play the residents stand at 345, 342 and 340.
        server.For(client.RoleId, player => Scores.Add(player, Contest, Calendar.Demand(player, Contest), 342));

        // The idle player's heartbeat brings the world to each new time, so the one with the score
        // is away when the period is settled.
        foreach (var days in (int[])[20, 7])
        {
            clock.Now = clock.Now.AddDays(days);
            await idle.Ask(Command_HeartBeat);
        }

        // 342 equals the second resident's figure, and a tie goes to the person, so the place is 2
        // and not 3.
        Assert.Equal("2", Assert.Single(Mails(client.RoleId), mail => mail.mTitle == Neighbour.Title).mContent);
        Assert.DoesNotContain(Mails(idle.RoleId), mail => mail.mTitle == Neighbour.Title);
        Assert.Equal(0, server.For(client.RoleId, player => Scores.Of(player, Contest, Calendar.Demand(player, Contest))));
    }

    [Fact]
    public async Task A_broadcast_reaches_those_it_is_for()
    {
        using var near = await ProtocolClient.Entered(server.Address);
        // Set up step by step because the role has to be in area 2 before it logs in.
        using var far = new ProtocolClient(server.Address) { AreaId = 2 };
        await far.LogIn();
        await far.Connect();
        await far.Ask(Command_AllData);

        server.For(near.RoleId, player =>
        {
            Broadcast.ToArea(player.World, 1, "90021", new NetValue());
            Broadcast.ToAll(player.World, "90022", new NetValue());
            Broadcast.To(player.World, [far.RoleId, 5], "90023", new NetValue());
        });

        Assert.Equal(["90021", "90022"], await Heard(near));
        Assert.Equal(["90022", "90023"], await Heard(far));

        // The broadcasts here begin with 9, which leaves out the heartbeat's reply and other
        // pushes.
        static async Task<IEnumerable<string>> Heard(ProtocolClient client) =>
            (await client.Exchange(Command_HeartBeat)).Select(frame => frame.Command).Where(command => command[0] == '9');
    }

    [Fact]
    public async Task A_mail_waits_for_its_owner_and_expires_thirty_days_after_that()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        // The restart cuts the owner's link, so the mail goes to someone who is away.
        server.Restart();
        server.For(client.RoleId, player => Mail.Send(player, 2516, [new(0, Diamond, 5)], 3, "登高榜"));

        clock.Now = clock.Now.AddDays(100);
        using var back = await ProtocolClient.Entered(server.Address, client.LoginId);

        // The hundred days of waiting do not count: the thirty start with the return, and one
        // second before their end the mail is still there.
        clock.Now = clock.Now.AddDays(30).AddSeconds(-1);
        Assert.Contains(Mails(client.RoleId), mail => mail.mTitle == "冲榜奖励：登高榜" && mail.mContent.Contains("第3名"));
        clock.Now = clock.Now.AddSeconds(1);
        Assert.DoesNotContain(Mails(client.RoleId), mail => mail.mTitle == "冲榜奖励：登高榜");
    }

    [Fact]
    public void A_full_mailbox_drops_what_is_empty_first_and_loses_no_goods()
    {
        var roleId = server.Run(world => world.CreatePlayer(1).RoleId);

        server.For(roleId, player =>
        {
            // Mail that a new role may already have would spoil the counts.
            Mail.Box(player).mMailItemDatas.Clear();
            for (var sent = 0; sent < 150; sent++) Mail.Send(player, "信", "", sent == 60 ? [] : [new(0, Diamond, 2)]);
        });

        // Of 150 mails 50 have to go: the empty one and 49 with goods. 149 times 2 diamonds is
        // 298, so the goods of dropped mails must have been joined to those that stay, still as
        // one entry each.
        Assert.Equal(100, Mails(roleId).Count(mail => mail.GoodsDatas.Count == 1));
        Assert.Equal((100, 298), (Mails(roleId).Count, Mails(roleId).SelectMany(Mail.GoodsOf).Sum(goods => goods.nums)));
    }

    [Fact]
    public void Gold_for_a_role_that_is_offline_fails_instead_of_being_lost()
    {
        var roleId = server.Run(world => world.CreatePlayer(1).RoleId);

        // The role was created without a client, so it has no link. Mail does not take this gold
        // either, so both ways throw.
        Assert.Throws<InvalidOperationException>(() => server.For(roleId, player => Rewards.Give(player, [new(0, EnemyGold, 1)])));
        Assert.Throws<ArgumentException>(() => server.For(roleId, player => Mail.Send(player, "信", "", [new(0, EnemyGold, 1)])));
    }

    [Fact]
    public void Lifetime_figures_add_amounts_raise_levels_and_outgrow_integers() => server.Run(world =>
    {
        var player = world.CreatePlayer(1);

        foreach (var amount in (int[])[30, -5, 12]) TaskEvents.Report(player, TaskEvent.TowerFloor, amount);
        foreach (var amount in (int[])[30, 12]) Inventory.Take(player, Diamond, amount);
        foreach (var amount in (BigNum[])[7, new(2, 400), new(3, 400)]) TaskEvents.Report(player, TaskEvent.GoldEarned, amount);

        int[] events = [TaskEvent.TowerFloor, TaskEvent.DiamondsSpent, TaskEvent.GoldEarned];
        // The tower floor is a highest mark, 30, where a sum would give 37; spending adds up to
        // 42. Gold at 5e400 exceeds a long and stops at its maximum, while BigLifetime keeps the
        // size, at which the first 7 no longer shows.
        Assert.Equal([30, 42, long.MaxValue], events.Select(id => TaskEvents.Lifetime(player, id)));
        Assert.Equal(new(5, 400), TaskEvents.BigLifetime(player, TaskEvent.GoldEarned));
        return player;
    });

    [Fact]
    public void A_discount_is_capped_and_rounded_as_the_client_shows_it() => server.Run(world =>
    {
        var player = world.CreatePlayer(1);

        // Lower asks for 50 percent, so 5 becomes 2.5, rounded up to 3.
        Assert.Equal(3, Discounts.RoundedUp(player, Discounts.Strengthening, 5));
        // Lower asks for 95 percent, which would leave 5.2. The 21 fits a cap of 80 percent: 104 *
        // 0.2 is 20.8.
        Assert.Equal(21, Discounts.Rounded(player, Discounts.Hatching, 104));
        Assert.Equal(50, Discounts.Rounded(player, Discounts.Smashing, 50));
        return player;
    });

    List<MailItemData> Mails(long roleId) => server.For(roleId, player => Mail.Box(player).mMailItemDatas);

    static class Neighbour
    {
        public const string Title = "名次";

        [On]
        static void Settle(World world, PeriodEnded ended)
        {
            if (ended.ActivityId != Contest) return;

            // Scores are read for the period that ended, not for the one now running, and
            // residents compete with their stage. The bare rank is the mail's content, so the test
            // can compare it.
            Board.Of(world, ended, player => Scores.Of(player, Contest, ended.Period), resident => resident.Stage)
                .Settle(world, ended, (player, place) => Mail.Send(player, Title, $"{place.Rank}", []));
        }

        /// <summary>
        /// Adds to the percentage instead of setting it, so what other listeners ask for is kept.
        /// </summary>
        [On]
        static void Lower(Player _, DiscountAsked asked) =>
            asked.Percent += asked.PropertyId switch { Discounts.Strengthening => 50, Discounts.Hatching => 95, _ => 0 };
    }
}
