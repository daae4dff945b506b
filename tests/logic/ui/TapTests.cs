/*
 * Checks which taps count shortly after something new has come into sight. Press sends a finger
 * down and up at a fixed place and takes one step, whether or not anything there is ready, so it
 * can fall into the time in which Input swallows taps. Two tests press within a running Game, and
 * the third opens forms on a FormStage and measures that time.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

/// <summary>Presses of an impatient finger, which unlike the other tests' doesn't wait until it is heard.</summary>
public sealed class TapTests
{
    const string Yes = "Main/DefaultButton/Enter";

    static UiManager UI => UiManager.Instance;

    [Theory]
    [InlineData(1)]
    [InlineData(0.1f)]
    [InlineData(0)]
    public void The_second_click_of_a_double_click_answers_no_question_that_the_first_has_opened(float gameSpeed)
    {
        using var game = Game.Started();
        var spent = 0;
        UI.ShowTipsForm("", "first", () => UI.ShowTipsForm("", "second", () => spent++));
        // Measured once, because the second question has its button in the same place; that is
        // what makes a double click dangerous.
        var place = game.Form(UIFormId.TipsForm)[Yes].Node.ScreenRect.Center;
        game.Wait(0.4);
        // The waiting time must run by the real clock, so it is tried with the game slowed down
        // and stopped.
        Time.Speed = gameSpeed;

        // Presses fall at 0, 0.2 and 0.3 seconds. The first opens the second question and the
        // other two are swallowed; the one after the loop, at 0.4, is the only one to answer it.
        foreach (var pause in (double[])[0.2, 0.1, 0.1])
        {
            Press(place);
            game.Wait(pause);
            Assert.Equal("second", game.Form(UIFormId.TipsForm).Text("Main/Content/Text"));
        }
        Press(place);
        Assert.Equal(1, spent);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(750)]
    public void Whoever_leafs_to_and_fro_between_tabs_that_ask_the_server_loses_no_tap(int latency)
    {
        using var game = Game.As(PreparedPlayer.Month);
        game.Open(UIFormId.MallForm);
        game.Wait(0.4);
        // Laid after the form has opened, so that only the requests of the tabs are slow.
        SlowLink.Lay(new(latency, latency));
        var tabs = BuiltForms.TabsOf(UIFormId.MallForm);
        foreach (var tab in (int[])[1, 0, 1, 0])
        {
            Press(tabs[tab].Node.ScreenRect.Center);
            game.Wait(0.1);
            // The mark has to move with the tap and not with the answer.
            Assert.True(tabs[tab].Node.Find("Select").Active);
        }
    }

    [Theory]
    [InlineData(UIFormId.MailForm, false, 0.4)]
    [InlineData(UIFormId.DailyBuffForm, false, 0.4)]
    [InlineData(UIFormId.DailyBuffForm, true, 1)]
    [InlineData(UIFormId.BattleFailForm, false, 1)]
    [InlineData(UIFormId.HeroForm, false, 0)]
    [InlineData(UIFormId.DragonTowerBattle, false, 0)]
    [InlineData(UIFormId.HomeForm, false, 0)]
    public void What_nobody_has_asked_for_is_seen_before_it_takes_a_tap_and_what_is_played_takes_all(
        UIFormId id, bool popsUp, double seconds)
    {
        using var stage = new FormStage { MakeForm = node => node.Name == nameof(BattleFailForm) ? new BattleFailForm(node) : new Panel(node) };
        UI.CanShowAutoForm = true;
        if (popsUp) UI.AddAutoForm(id, isShow: true);
        else UI.ShowForm(id);
        stage.Step();
        while (!UI.HasUIForm(id)) stage.Step();

        var form = UI.GetUIFormById(id)!.Node;
        // Picks a node that is on top at its own centre, so that a tap there would really reach
        // it.
        var point = form.SelfAndDescendants().First(node => node.TakesPointer && Input.NodeAt(node.ScreenRect.Center) == node).ScreenRect.Center;
        var opened = Time.Real;
        while (Input.SwallowsTapAt(point)) stage.Step();
        // Time passes in whole steps, hence the tolerance of two and a half of them.
        Assert.Equal(seconds, Time.Real - opened, 2.5 * Time.RealDelta);
    }

    static void Press(Vector2 place)
    {
        Input.Push(InputEvent.Down(place));
        // Both events are queued before the step, so the whole tap falls into one.
        Input.Push(InputEvent.Up(place));
        Stage.Step();
    }

    /// <summary>Comes into sight as the panels of the home screen do, if it is one.</summary>
    sealed class Panel(Node root) : UIBaseForm
    {
        protected override FormEntrance Entrance => root.Name == nameof(HeroForm) ? FormEntrance.Rise : base.Entrance;
    }
}
