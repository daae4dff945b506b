/*
 * Plays the click round that skill button 2 opens and checks its win, its slow motion and its
 * tutorial stop. StartRound must come first in a test: it logs the player in anew with learned
 * skills, sets the auto-click right on the server and taps the button. The tests then read the
 * form's own status, the game speed and the critical flag of the shared battle data.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class CriticalModeTests : HeroTest
{
    const UIFormId Id = UIFormId.BattleCriticalform;

    static EnumBattleCriticalStatus Status => ((BattleCriticalform)UiManager.Instance.GetUIFormById(Id)!).currStatus;

    /// <summary>
    /// Looked up anew on each call, since the points come and go during the round; only active ones
    /// that take the pointer count.
    /// </summary>
    List<Node> Points =>
        [.. Game.Form(Id)["BattleCritical/ClickRoot"].Node.Children.Where(point => point is { Active: true, TakesPointer: true })];

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    [InlineData(false, false, false)]
    public void Enough_clicks_by_hand_or_by_right_win_eight_seconds_of_critical_time(bool taps, bool hasRight, bool wins)
    {
        StartRound(hasRight);
        while (Status == EnumBattleCriticalStatus.ClickTime)
        {
            Assert.InRange(Points.Count, 0, 3);
            if (taps && Points is [var point, ..]) Game.Device.Tap(point);
            Game.Wait(0.2);
        }

        // Three seconds are enough for the slow motion to be over, so the speed is 1 even after a
        // win; nine more outlast the eight seconds of critical time.
        Game.Wait(3);
        Assert.Equal((wins, wins, 1), (Dao.CheckCrit(), Game.IsOpen(Id), Time.Speed));
        Game.Wait(9);
        Assert.Equal((false, false), (Dao.CheckCrit(), Game.IsOpen(Id)));
    }

    [Fact]
    public void Closed_in_slow_motion_it_gives_the_game_its_speed_back()
    {
        StartRound(hasRight: true);
        // Closing before the speed has dropped would prove nothing, so the test waits for the slow
        // motion itself.
        Game.Until(() => Time.Speed < 1);

        Game.Close(Id);

        Assert.Equal(1, Time.Speed);
    }

    [Fact]
    public void Its_slow_motion_is_for_the_battle_alone()
    {
        StartRound(hasRight: true);
        Game.Until(() => Time.Speed < 1);

        BuiltForms.Open(Game, UIFormId.DragonTowerBattle);
        Game.Form(UIFormId.DragonTowerBattle);
        Game.Step();

        // The status shows that the success animation is still running, so the speed of 1 comes
        // from the other battle lying on top and not from the end of the animation.
        Assert.Equal((1, EnumBattleCriticalStatus.ClickSuccessAnimation), (Time.Speed, Status));
    }

    [Fact]
    public void Closed_while_the_link_is_lost_it_leaves_the_game_stopped_until_then_and_slow_no_more()
    {
        StartRound(hasRight: true);
        Game.Until(() => Time.Speed < 1);
        Game.Server.Stop();
        Game.Until(() => Time.Speed == 0);

        Game.Close(Id);
        // The lost link holds the speed at 0; if closing the form set it to 1 here, the game would
        // run on without a server.
        Assert.Equal(0, Time.Speed);

        Game.Server.Restart();
        Game.Until(() => !Game.IsOpen(UIFormId.ReconnectForm));
        Assert.Equal(1, Time.Speed);
    }

    [Fact]
    public void The_round_stands_still_until_the_point_of_the_tutorial_is_broken()
    {
        StartRound(hasRight: false);
        GMNotification.Fire(this, GuideEventArgs.Create(GuideEventType.Critical));
        // Ten seconds are longer than the seven in which the round ends once it runs again, so a
        // clock that did not stand still would be noticed.
        Game.Wait(10);

        Game.Device.Tap(Assert.Single(Points));
        Game.Settle();

        // One tap on the lone tutorial point brings the count to 3, and the round is still open
        // for clicks.
        Assert.Equal((3, EnumBattleCriticalStatus.ClickTime), (Dao.SumCriticalClickCount, Status));
        Game.Until(() => !Game.IsOpen(Id), seconds: 7);
    }

    void StartRound(bool hasRight)
    {
        Become(more: player => LearnAll(player, level: 10));
        Game.OnServer(player => Counters.Set(player, EnumGameData.HeroAutoClickCritical, hasRight ? 1 : 0));
        Home.Tap(SkillButton(2));
        Game.Form(Id);
    }
}
