/*
 * Presses the Escape key on the game's device and checks what it closes: the topmost window first,
 * and the question whether to quit only when nothing is left over the battle. Each test opens
 * windows in a game of its own, calls Escape, which also lets the closing finish, and then looks
 * at the open forms and at AsksToQuit.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class EscapeTests : IDisposable
{
    readonly Game game = Game.As(PreparedPlayer.Evening);

    static UiManager UI => UiManager.Instance;

    static bool AsksToQuit => Stage.Root.GetInChildren<ConfirmForm>() != null;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_press_leaves_the_topmost_window_and_only_over_the_bare_battle_it_asks_whether_to_quit()
    {
        var home = game.Form(UIFormId.HomeForm);
        home.Tap("BottomNode/BottomNodes/Buttons2/Button3");
        game.Open(UIFormId.MailForm);
        // The two answers add different amounts, so a sum of 1 proves one cancel and no consent.
        var answers = 0;
        UI.ShowTipsForm("", "?", enter: () => answers += 100, cancel: () => answers++);
        UI.ShowTips("A line that floats");
        game.Settle();

        // From the top down. The floating line was shown last, yet it must not use up a press.
        foreach (var window in (UIFormId[])[UIFormId.TipsForm, UIFormId.MailForm, UIFormId.MainCityForm])
        {
            Assert.True(game.IsOpen(window));
            Escape();
            Assert.False(game.IsOpen(window) || AsksToQuit);
        }
        Assert.Equal(1, answers);

        // The enlarged chat is part of the home form and no window of its own, but it too takes
        // one press before the game asks to quit. A further press takes that question back.
        home.Tap("BottomNode/ChatNode/ChatSmallNode/CathSmallContent/Button");
        Escape();
        Assert.False(home.Shows("BottomNode/ChatNode/ChatBigNode") || AsksToQuit);
        Escape();
        Assert.True(AsksToQuit);
        Escape();
        Assert.False(AsksToQuit);
    }

    [Fact]
    public void A_notice_can_be_dismissed_but_a_question_without_a_way_back_must_be_answered()
    {
        UI.ShowTipsForm("", "notice", isShowCancel: false);
        game.Settle();
        Escape();
        Assert.False(game.IsOpen(UIFormId.TipsForm));

        // Unlike the notice above, this one has a callback for yes and no button for no, so Escape
        // could only dismiss it by dropping the choice.
        UI.ShowTipsForm("", "question", () => Assert.Fail("Nobody has said yes."), isShowCancel: false);
        game.Settle();
        Escape();
        Assert.True(game.IsOpen(UIFormId.TipsForm) && !AsksToQuit);
    }

    [Fact]
    public void The_picture_of_the_next_land_makes_way()
    {
        game.Open(UIFormId.BossForecastForm, new Link(UIFormId.BossForecastForm, data: 2));
        Escape();
        Assert.False(game.IsOpen(UIFormId.BossForecastForm) || AsksToQuit);
    }

    [Fact]
    public void A_guide_keeps_its_window()
    {
        game.Open(UIFormId.MailForm);
        GuideDao.Instance.Guiding = true;
        Escape();
        Assert.True(game.IsOpen(UIFormId.MailForm) && !AsksToQuit);
    }

    void Escape()
    {
        game.Device.Press(Key.Escape);
        game.Settle();
    }
}
