/*
 * Checks the hero's gold, MP and levels on the client. Tests change UserDao.Instance, let
 * PlayerBench pass time or answer as the server, and compare the state with the messages sent.
 * Amounts and SavedMP take those messages off the bench, so each call sees what was sent since the
 * one before.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class HeroResourceTests : IDisposable
{
    readonly PlayerBench bench = new();
    readonly UserDao user = UserDao.Instance;

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Dropped_gold_is_saved_every_two_seconds_and_every_coin_is_reported_once()
    {
        var refreshes = bench.Hear(EventId_RefreshMoney);

        for (var drop = 0; drop < 10; drop++) Drop(1);
        bench.Wait(2.1);
        Assert.Single(refreshes);
        Drop(5);

        // The first drop is saved at once, the other nine together after two seconds, and the last
        // at once again as the pause is over. Saves carry the total, reports the increase: 1 + 9 +
        // 5 = 15.
        Assert.Equal(["1", "10", "15"], Amounts(Command_UpdateMoney));
        Assert.Equal(["1", "9", "5"], Amounts(Command_StatisticsMoney));
    }

    [Theory]
    [InlineData(14, false)]
    [InlineData(15, true)]
    public void A_drop_counts_only_within_five_decades_of_the_gold(int decade, bool counts)
    {
        user.Money = new(1, 20);

        // Against 1e20, a drop of 5e14 is six decades down and is neither added nor reported. 5e15
        // is five down and counts.
        Drop(new(5, decade));

        Assert.Equal(counts, user.Money > new BigNum(1, 20));
        Assert.Equal(counts, Amounts(Command_StatisticsMoney).Count > 0);
    }

    [Fact]
    public void Gold_never_falls_below_zero_not_even_in_a_save()
    {
        user.InitData(new GMUserData { mMoneyKey = -3 });
        Assert.Equal(BigNum.zero, user.Money);

        user.AddMoney(7, EnumMoneySource.GMMoney);
        user.CostMoney(8);
        user.AddMoney(-2, EnumMoneySource.GMMoney);

        // Each change is saved with its result held at zero: 7, then 7 - 8, then 0 - 2.
        Assert.Equal(["7", "0", "0"], Amounts(Command_UpdateMoney));
    }

    [Fact]
    public void Gold_without_a_record_never_replaces_what_the_server_holds()
    {
        user.RstData();

        Drop(1);
        user.AddMoney(7, EnumMoneySource.GMMoney);
        user.RepeatReports();
        // Longer than the two seconds between saves, so a save that was merely put off would show.
        bench.Wait(3);

        Assert.Equal((0, 0), (Amounts(Command_UpdateMoney).Count, Amounts(Command_StatisticsMoney).Count));
    }

    [Theory]
    [InlineData("""{"mError":0}""", "7")]
    [InlineData("null", "7")]
    [InlineData("""{"mNeedKey":25,"mNeedJingDu":1}""", "250")]
    public void The_answer_to_a_save_replaces_the_gold_only_when_it_names_some(string answer, string gold)
    {
        user.Money = 7;

        bench.Reply(Command_UpdateMoney, answer);

        Assert.Equal(gold, user.Money.Show());
    }

    [Fact]
    public void A_skill_costs_its_MP_less_the_discount_and_the_refund()
    {
        bench.Wear((EnumPropertyType.MPDiscount, 20), (EnumPropertyType.MPRefund, 50));

        user.CostMP(10);

        // From 50, the cost of 10 less 20 percent is 8, and half of that comes back: 50 - 8 + 4 =
        // 46.
        Assert.Equal(46, user.MP, 0.001);
    }

    [Fact]
    public void MP_comes_back_by_one_timer_whatever_the_relives_and_stops_at_a_cap_that_follows_the_gear()
    {
        // Starts the same data a second time. A second timer left running would bring back more
        // than the 40 expected below.
        user.InitData(user.UserData);
        bench.Wear((EnumPropertyType.MaxMP, 20), (EnumPropertyType.MPRecovery, 90));

        bench.Wait(21.1);
        Assert.Equal(50 + 20 * 2, user.MP, 0.01);
        Assert.Single(SavedMP());
        bench.Wait(30);
        Assert.Equal(120, user.MP);
        // Empties the list, so that the last check sees nothing but the save after the gear is
        // taken off.
        SavedMP();

        bench.Wear();
        bench.Wait(5);
        // Without the gear the cap falls from 120 to 100, and the surplus goes with it.
        Assert.Equal([100], SavedMP());
    }

    [Fact]
    public void Levels_are_asked_for_with_just_enough_gold_and_each_answer_is_charged_its_own_price()
    {
        var heard = bench.Hear(EventId_User, EventId_TaskEvent);
        user.Money = user.UpgradeCost(10);
        Assert.False(user.UpgradeLevel(11));
        Assert.True(user.UpgradeLevel(10));
        user.Money = 1000;
        Assert.True(user.UpgradeLevel(1));

        bench.Reply(Command_HeroUpgrade, """{"mLevel":11,"mAddLevel":10}""");

        // The answer is for ten levels and takes 1000 - 924 = 76. The single level asked for later
        // is still unanswered and costs nothing yet.
        Assert.Equal((11, "924"), (user.UserData.mRoleLevel, user.Money.Show()));
        // The first set may hold more than the second, so further events and their order don't
        // matter.
        Assert.Subset(heard.ToHashSet(), new HashSet<string> { "19001 100013 11", "19001 100042 10", "10800 HeroUpgrade 11" });
    }

    /// <summary>
    /// A refusal comes as level -1 or as an error code. Both leave level and gold alone and raise
    /// the same event with -1.
    /// </summary>
    [Theory]
    [InlineData("""{"mLevel":-1}""", 0)]
    [InlineData("""{"mError":5}""", 5)]
    public void A_refused_level_changes_nothing_and_the_panel_hears_of_it(string answer, int error)
    {
        var heard = bench.Hear(EventId_User, EventId_TaskEvent);
        user.Money = 1000;
        user.UpgradeLevel(1);

        bench.Reply(Command_HeroUpgrade, answer, error);

        Assert.Equal((1, "1000"), (user.UserData.mRoleLevel, user.Money.Show()));
        Assert.Equal(["10800 HeroUpgrade -1"], heard);
    }

    void Drop(BigNum gold) => user.AddDropMoney(gold, 0, EnumMoneySource.MonsterMoney);

    List<string> Amounts(string command) =>
        bench.TakeSent<UserSendData>(command).ConvertAll(sent => new BigNum(sent.mNeedKey, sent.mNeedJingDu).Show());

    List<float> SavedMP() => bench.TakeSent<UserSendData>(Command_UpdateMP).ConvertAll(sent => sent.mValue);
}
