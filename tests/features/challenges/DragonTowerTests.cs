/*
 * Plays fights of the dragon tower through the game's forms against a test server and checks
 * grades, stones, stamina and floors. xUnit builds the class anew for each test and data row, so
 * each has its own player at level 200, which Dispose ends. A test goes in through Enter, wears
 * the boss down with Hammer and reads the outcome from the battle form, the client's store or a
 * direct request. Where the forms are skipped, the start command has to come before the end
 * command.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Fighting;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>At level 200 the first floor's 9,000 health takes 45 taps. Its grades pay 25, 12 and 8 stones, a defeat 4.</summary>
public sealed class DragonTowerTests : IDisposable
{
    const string Challenge = "Main/Tower/ChallengeRoot/Challenge";

    readonly Game game = AtLevel(200);

    public enum Leaving { CloseBeforeVerdict, DeadLink, ProgramEnds }

    static DragonTowerDao Tower => DragonTowerDao.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Idling for 17, 23 and 26 seconds before the taps gives A, B and a defeat, and only S moves
    /// CurrLevel to 2. A null grade stands for the defeat, where the Fail node shows and no icon is
    /// read.
    /// </summary>
    [Theory]
    [InlineData(0, "S", 25, 2)]
    [InlineData(17, "A", 7, 1)]
    [InlineData(23, "B", 5, 1)]
    [InlineData(26, null, 4, 1)]
    public void The_time_decides_the_grade_and_only_the_best_opens_the_next_floor(int idleSeconds, string? grade, int stones, int floor)
    {
        var fight = Enter();
        game.Wait(idleSeconds);
        game.Hammer(45);
        game.Until(() => fight.Shows(Result));

        Assert.Equal(grade, fight.Shows($"{Result}/Score/Fail") ? null : fight.Text($"{Result}/Score/Win/Icon"));
        fight.Tap(Result);
        game.DismissRewards();
        Assert.Equal((stones, floor), (Stones, Tower.CurrLevel));
        var page = game.Form(UIFormId.DragonTower)["Main/Tower"];
        Assert.Equal(("挑战次数：4/5", "20秒内才能上楼"), (page.Text("ChallengeRoot/Count"), page.Text("Info/0/Time")));
        // The fight has been reported already, so a second report of the same 45 taps must be
        // refused.
        Assert.NotEqual(0, game.Ask(Command_DragonTowerEnd, new NetIntValue(45)).Error);
    }

    [Theory]
    [InlineData(Leaving.CloseBeforeVerdict)]
    [InlineData(Leaving.DeadLink)]
    [InlineData(Leaving.ProgramEnds)]
    public void However_a_won_fight_is_left_its_reward_comes_once_and_the_next_can_start(Leaving exit)
    {
        var fight = Enter();
        game.Hammer(44);
        if (exit == Leaving.DeadLink) game.Server.CutLink(game.Role);
        // The 44 taps left 200 health, so this one kills. With steps: 1 no further steps follow
        // it, and the exit below comes before any wait for the verdict.
        game.Hammer(1, steps: 1);

        if (exit == Leaving.CloseBeforeVerdict) fight[Exit].Node.Find<Button>("").Click();
        else game.Until(() => fight.Shows(Result));
        if (exit == Leaving.DeadLink) fight.Tap(Result);
        if (exit == Leaving.ProgramEnds) game.QuitAndReturn();
        else game.DismissRewards();
        game.Relogin();

        var mailed = game.Mailed("没来得及领的奖励", (ArticleType)Stone);
        Enter();
        // Only the end of the program leaves the 25 stones to the mail; the other two exits pay
        // them into the bag.
        Assert.Equal(exit == Leaving.ProgramEnds ? (0, 25) : (25, 0), ((int)Stones, mailed));
        Assert.Equal((2, 0), (Tower.CurrLevel, Tower.ClickCount));
    }

    [Fact]
    public void A_link_that_is_away_for_longer_than_the_fight_costs_no_grade()
    {
        var fight = Enter();
        game.Hammer(20);
        // If these 35 seconds counted, the fight would miss the 20 within which a floor is won.
        game.PassOutage(35);
        game.Hammer(25);
        game.Until(() => fight.Shows(Result));

        Assert.Equal(("S", 2), (fight.Text($"{Result}/Score/Win/Icon"), Tower.CurrLevel));
    }

    [Fact]
    public void No_more_than_ten_taps_a_second_count()
    {
        Enter();
        // One step for each tap instead of the usual four is too fast a pace: of 40 taps 10 count.
        game.Hammer(40, steps: 1);
        Assert.Equal(10, Tower.ClickCount);
    }

    [Fact]
    public void A_fight_took_as_long_as_the_player_says_if_the_server_s_clock_and_the_taps_allow_it()
    {
        game.MayDiffer(TaskEvent.TowerFights);
        (int Passed, float? Told, int Grade)[] cases = [(1, 20, 0), (10, 1, 0), (22, null, 2), (22, 5, 1)];
        // Each row's Grade is replaced by the server's answer, so a failure shows all rows
        // together. After 22 seconds, a told time of 5 lifts the grade from 2 to 1.
        Assert.Equal(cases, cases.Select(fight => fight with { Grade = GradeOf(fight.Passed, fight.Told) }).ToList());

        int GradeOf(int passed, float? told)
        {
            game.Ask(Command_DragonTowerStart);
            game.Skip(TimeSpan.FromSeconds(passed));
            return game.Ask(Command_DragonTowerEnd, new GMDragonTowerData.ReqEndData(45, told)).Read<GMDragonTowerData.EndData>().mValue;
        }
    }

    [Fact]
    public void Even_the_hardest_blows_show_as_plain_damage()
    {
        Enter();
        game.Hammer(15);

        var numbers = Stage.Root.GetAllInChildren<Text>().Where(text => text.Node.ActiveInTree && text.Value == "200");
        Assert.Equal(["Text"], numbers.Select(text => text.Node.Name).Distinct());
    }

    [Fact]
    public void Stamina_grows_dearer_sells_out_and_is_back_the_next_day()
    {
        var (page, before) = (game.Open(UIFormId.DragonTower), Diamonds);
        for (var i = 0; i < 3; i++)
        {
            page.Tap("Main/Tower/ChallengeRoot/Add");
            game.Form(UIFormId.DragonTowerBuy).Tap("Main/Buy/Buy");
        }

        Assert.Equal(20403, game.Ask(Command_DragonTowerBuyPower, new NetIntValue(1)).Error);
        Assert.Equal((20 + 30 + 40, 8), (before - Diamonds, Held(ArticleType.DragonTowerPower)));

        game.OnServer(player => Inventory.Take(player, ArticleType.DragonTowerPower, 8));
        page.Tap(Challenge);
        Assert.Equal(("挑战次数不足", 20401), (game.Tips[^1], game.Ask(Command_DragonTowerStart).Error));

        game.PassDays(1);
        Assert.Equal((5, 20), (Held(ArticleType.DragonTowerPower), Tower.GetBuyPowerCost(showTips: false)));
    }

    [Fact]
    public void The_column_follows_the_floor_and_the_tower_ends_at_its_top()
    {
        var page = game.Open(UIFormId.DragonTower);
        // Counted down from the highest row, the lit one is the floor after the cleared one: 7 - 5
        // = 2, 13 - 3 = 10 and 101 - 0 = 101.
        foreach (var (cleared, highest, lit) in new[] { (1, 7, 5), (9, 13, 3), (100, 101, 0) })
        {
            game.OnServer(player => DragonTower.Clear(player, cleared));
            game.Ask(Command_DragonTowerInfo);
            game.Settle();
            Assert.Equal($"第{highest}层", page.Text("Main/Tower/TowerRoot/0/Level"));
            Assert.True(page.Shows($"Main/Tower/TowerRoot/{lit}/Select"));
        }

        page.Tap(Challenge);
        Assert.Equal("您已完美通关塔顶,敬请期待玩法拓展", game.Tips[^1]);
        Assert.Equal(ErrorCode.HighestLevel, game.Ask(Command_DragonTowerStart).Error);
    }

    View Enter()
    {
        game.Open(UIFormId.DragonTower).Tap(Challenge);
        return game.Form(UIFormId.DragonTowerBattle);
    }
}
