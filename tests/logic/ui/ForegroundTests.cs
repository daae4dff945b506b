/*
 * Checks which forms may open by themselves while a minigame covers the battle. Begin opens a game
 * and starts its round; Disturb then sets off a lost boss, a reward, a full bag and a queued form
 * at once. During the round the set of open forms must not change, and after it the held-back ones
 * must appear. The remaining tests cover the menu before a round and where the form of a lost boss
 * stands.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class ForegroundTests : IDisposable
{
    const int Sword = 20111;

    /// <summary>
    /// The forms that pause what they cover; here that flag is what makes a form a game.
    /// </summary>
    static readonly IEnumerable<UIFormId> Games =
        TableSet.Shared.All<GMUIFormInfo>().Where(row => row.PauseCoveredUIForm).Select(row => (UIFormId)row.Id);

    readonly Game game = Game.As(PreparedPlayer.Month);

    /// <summary>The forms over the home screen. The line of a tip takes no taps.</summary>
    static IEnumerable<string> OverBattle => UiManager.Instance.OpenForms
        .Where(form => form.UIForm.UIGroup.Name != Constant.UIGroupName.Default && form is not MsgDialog)
        .Select(form => form.GetType().Name);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Nothing_opens_unasked_over_a_round_and_what_the_player_must_know_shows_after_it()
    {
        foreach (var id in Games)
        {
            Begin(id);
            // Copied into a list, because OverBattle is evaluated anew at each use and would
            // otherwise be compared with itself.
            var alone = OverBattle.ToList();
            Disturb();
            Assert.Equal(alone, OverBattle);
            // The lost boss leaves no mark behind, so its form does not come up late when the
            // round ends.
            Assert.Equal((false, false), (Foreground.IsBattleInFront, BattleDao.Instance.HadBattleFail));

            game.Close(id);
            // What was held back follows in this order: the notice, the rewards, then the queued
            // forms.
            game.Form(UIFormId.TipsForm);
            game.DismissRewards();
            game.Until(() => UiManager.Instance.IsShowingAutoForm);

            // The same event as in Disturb does open its form now, which shows that it was the
            // round that kept it away.
            LoseToBoss();
            game.Form(UIFormId.BattleFailForm);
            // Clears the screen for the next game of the loop, whose starting state would
            // otherwise hold leftover forms.
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            game.Settle();
            Assert.True(Foreground.IsBattleInFront);
        }
    }

    [Fact]
    public void What_is_bought_from_the_menu_of_a_game_pops_up_at_once()
    {
        game.Open(UIFormId.BoxingGameForm);
        // Only the menu is open and no round has begun, so nothing holds the reward back.
        game.OnServer(player => Rewards.Give(player, [new(0, (int)ArticleType.Diamond, 1)]));
        Assert.True(game.IsOpen(UIFormId.MallArticleForm));
    }

    [Fact]
    public void The_form_of_a_lost_boss_gives_way_to_a_round_that_was_asked_for_before()
    {
        game.Open(UIFormId.BoxingGameForm);
        LoseToBoss();
        Assert.True(game.IsOpen(UIFormId.BattleFailForm));

        // Starting the round has to close the form that the loss put over the menu.
        Play(UIFormId.BoxingGameForm);
        Assert.False(game.IsOpen(UIFormId.BattleFailForm));
    }

    [Fact]
    public void The_form_of_a_lost_boss_stands_on_the_edge_of_every_panel()
    {
        foreach (var tab in UiManager.Instance.HomeNavUIForms.Except([UIFormId.MainCityForm]))
        {
            UiManager.Instance.OnGotoForm(tab);
            game.Form(tab);
            LoseToBoss();
            var strip = game.Form(UIFormId.BattleFailForm)["ContentNode"].Node.ScreenRect;
            // The tab stands on both sides only so that a failure names the panel.
            Assert.Equal((tab, Canvas.Height - ParamDao.Instance.HomeFormHeight[0]), (tab, strip.Max.Y));
            game.Close(UIFormId.BattleFailForm);
        }
    }

    void Begin(UIFormId id)
    {
        BuiltForms.Open(game, id);
        game.Form(id);
        // Does nothing for a form that is no GameCenterEntryBaseForm, whose round begins on
        // opening.
        Play(id);
    }

    /// <summary>Begins the round of a game that has a menu.</summary>
    void Play(UIFormId id)
    {
        (UiManager.Instance.GetUIFormById(id) as GameCenterEntryBaseForm)?.OnPlay();
        game.Settle();
    }

    /// <summary>Does at once all that may open a form without being asked.</summary>
    void Disturb()
    {
        LoseToBoss();
        game.OnServer(player =>
        {
            Rewards.Give(player, [new(0, (int)ArticleType.Diamond, 1)]);
            var sword = player.Tables.Row<GMEquipInfo>(Sword);
            // Runs until the bag holds one piece more than its limit: with a limit of 100 it stops
            // at 101.
            while (Gear.Record(player).mEquipData.Count <= player.Params.EquipMaxCount)
                Gear.Add(player, GearRolls.Roll(player.World, sword, level: 1));
        });
        // Lifts the general hold, so that only the round can keep the queued form from showing.
        UiManager.Instance.HoldsAutoFormsBack = false;
        UiManager.Instance.AddAutoForm(UIFormId.DailyBuffForm, isShow: true);
        UiManager.Instance.ShowAuto();
        game.Wait(1);
    }

    void LoseToBoss()
    {
        // Fires the event of a failed stage directly, so no fight has to be played out.
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.FailStage));
        game.Settle();
    }
}
