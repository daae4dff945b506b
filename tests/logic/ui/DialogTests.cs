/*
 * Drives the shared dialogs (floating tips, questions, delayed and custom-button dialogs, help,
 * the form for lacking articles) in a started game with its real layouts. Tests call UiManager to
 * show a dialog, tap its buttons by their path in the layout and read the texts and the set of
 * open forms. xUnit builds a new instance for each test case, so every case has its own game,
 * which Dispose ends. Since closing and timers need game steps, tests let the game settle or wait
 * where the result depends on them.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class DialogTests : IDisposable
{
    const string Enter = "Main/DefaultButton/Enter", Cancel = "Main/DefaultButton/Cancel", Content = "Main/Content/Text";

    readonly Game game = Game.Started();

    static UiManager UI => UiManager.Instance;

    /// <summary>
    /// Looked up at each use, so once an answer has opened another dialog this gives the new one.
    /// </summary>
    View Question => game.Form(UIFormId.TipsForm);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_later_tip_gets_its_whole_time_and_lets_taps_through()
    {
        // The second tip replaces the text of the first. The third comes 2 s after the second and
        // still shows 2.3 s later, so the second's time has not closed it; by 2.6 s it is gone.
        UI.ShowTips("一");
        UI.ShowTips("二");
        game.Wait(2);
        Assert.Equal("二", game.Form(UIFormId.MsgDialog).Text());

        UI.ShowTips("三");
        game.Wait(2.3);
        var tip = game.Form(UIFormId.MsgDialog);
        Assert.Equal("三", tip.Text());
        // The centre of the tip may hit nothing at all, which gives null; comparing with true lets
        // that pass as well as a hit on some other node.
        Assert.NotEqual(true, Input.NodeAt(tip["Main"].Node.ScreenRect.Center)?.IsWithin(tip.Node));

        game.Wait(0.3);
        Assert.False(game.IsOpen(UIFormId.MsgDialog));
    }

    [Fact]
    public void A_tip_in_a_paused_game_can_be_read_and_stays()
    {
        // With speed 0 game time stands still, so the tip must fade in by real time. Four seconds
        // of steps are more than a tip lasts in a running game, and yet it has to stay.
        Time.Speed = 0;
        UI.ShowTips("网络异常");
        game.Step(4 * Time.StepsPerSecond);
        Assert.Equal(1, game.Form(UIFormId.MsgDialog)["Main"].Node.Alpha);
    }

    [Theory]
    [InlineData(Enter, "yes")]
    [InlineData(Cancel, "no")]
    public void An_answer_may_ask_the_next_question(string button, string next)
    {
        // The callback opens the same form that is just being answered. If the closing of the
        // first question came after its callback and took whatever was open, the next question
        // would be lost.
        static void Notify(string text) => UI.ShowTipsForm("", text, isShowCancel: false);
        UI.ShowTipsForm("", "first", () => Notify("yes"), () => Notify("no"));
        // An empty title and missing button names fall back to these standard words.
        Assert.Equal(["提示", "确定", "取消"], new[] { "CommonBg2/Bg/Text", Enter, Cancel }.Select(Question.Text));

        Question.Tap(button);

        Assert.Equal(next, Question.Text(Content));
        Assert.False(Question.Shows(Cancel));
        Question.Tap(Enter);
        Assert.False(game.IsOpen(UIFormId.TipsForm));
    }

    [Fact]
    public void A_delay_counts_down_on_the_button_and_ends_with_its_dialog()
    {
        var entered = 0;
        UI.ShowDelayTipsForm("", "wait", () => entered++, "好", 2.3f);
        // The remaining time is rounded up: 2.3 shows as 3, and after 1.5 s the 0.8 left shows as
        // 1. A tap before the end does nothing, so entered is still 0.
        Assert.Equal("3s后可操作", Question.Text(Enter));
        Question.Tap(Enter);
        game.Wait(1.5);
        Assert.Equal((0, "1s后可操作"), (entered, Question.Text(Enter)));
        game.Wait(1);
        Assert.Equal("好", Question.Text(Enter));
        Question.Tap(Enter);

        // Closed with most of its 9 s left. A countdown that outlived its dialog would lock or
        // relabel the button of the next one, which must be ready at once.
        UI.ShowDelayTipsForm("", "cut short", null, null, 9);
        game.Settle();
        game.Close(UIFormId.TipsForm);
        UI.ShowTipsForm("", "now", () => entered++);
        Assert.Equal("确定", Question.Text(Enter));
        Question.Tap(Enter);
        Assert.Equal(2, entered);
    }

    [Fact]
    public void A_notice_that_is_the_only_way_on_stays_until_it_is_answered()
    {
        var answers = 0;
        UI.ShowTipsForm("", "question");
        UI.InsistOn(new("", "notice", () => answers++));
        game.Settle();

        // Closing everything is what would normally lose a dialog; the notice has to be there
        // again afterwards. The wait after the answer shows that it does not return a second time.
        UI.CloseAllForm();
        game.Wait(1);
        Assert.Equal("notice", Question.Text(Content));
        Question.Tap(Enter);
        game.Wait(1);

        Assert.Equal((1, false), (answers, game.IsOpen(UIFormId.TipsForm)));
    }

    [Fact]
    public void Custom_buttons_belong_to_one_opening_and_a_long_text_gets_room()
    {
        List<string> chosen = [];
        CustomBtnData Button(string name) => new(name, () => chosen.Add(name));
        UI.ShowCustomTipsForm("", new string('字', 200), Button("a"), Button("b"), Button("c"));
        var text = Question.Node.Find<Text>(Content);
        // The text grows to the height that its 200 characters need.
        Assert.Equal(text.PreferredHeight, text.Node.Height, 1f);
        Assert.False(Question.Shows(Enter));
        Question.Tap("Main/CustomButton/2");

        // Reuses the form with fewer buttons and a short text: the buttons of the last opening
        // must be hidden and the frame must shrink back.
        UI.ShowCustomTipsForm("", "short", Button("d"));
        Assert.False(Question.Shows("Main/CustomButton/1"));
        Assert.InRange(Question["CommonBg2/Bg"].Node.Height, 380, 440);
        Question.Tap("Main/CustomButton/0");

        Assert.Equal(["c", "d"], chosen);
    }

    [Fact]
    public void A_help_button_shows_its_text_in_a_frame_that_fits()
    {
        var button = new Node("Help", Stage.Root).Add<Button>();
        _ = new Help(button.Node, 2);
        button.Click();

        var help = game.Form(UIFormId.Help);
        var text = help.Node.Find<Text>("Main/Help/Text");
        // The line break has to arrive as a real one, not as the characters of an escape.
        Assert.Contains("。\nK", text.Value);
        Assert.Equal(text.PreferredHeight, text.Node.Height, 1f);
        Assert.Equal(help["Main/Help"].Node.Height + 200, help["CommonBg1/Bg"].Node.Height, 1f);
    }

    [Fact]
    public void What_is_lacking_is_named_by_number_or_by_kind()
    {
        // Boxed as object, one stays an int and the other an ArticleType; both must lead to the
        // same title.
        foreach (var article in new object[] { 10002, ArticleType.Diamond })
        {
            UI.ShowForm(UIFormId.RequireItemForm, article);
            var form = game.Form(UIFormId.RequireItemForm);
            Assert.Equal("钻石不足", form.Text("Contain/Banner/Title"));
            form.Tap("Contain/ExitButton");
            Assert.False(game.IsOpen(UIFormId.RequireItemForm));
        }
    }

    [Theory]
    [InlineData(UIFormId.TipsForm)]
    [InlineData(UIFormId.Help)]
    [InlineData(UIFormId.RequireItemForm)]
    public void A_dialog_with_wrong_data_closes_at_once(UIFormId form)
    {
        UI.ShowForm(form, 987654);
        game.Settle();
        Assert.False(game.IsOpen(form));
    }
}
