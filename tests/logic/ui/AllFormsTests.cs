/*
 * Opens the forms that have a class in a prepared game and looks for defects, flawed texts,
 * covered questions and forms that Escape doesn't close. BuiltForms supplies the forms, opens them
 * and wraps each visit, while FormSamples holds what some forms must be told first. Findings are
 * collected and asserted at the end, so one run shows them all. Two further tests check the
 * reporting of missing nodes and that classes and samples match existing forms.
 */
namespace Tavoro.Tests;

using System.Reflection;
using Tavoro.Driver;
using Tavoro.Hotfix;

/// <summary>A form joins these tests by having a class; see <see cref="FormSamples"/> for one that must be told something.</summary>
public sealed class AllFormsTests
{
    /// <summary>
    /// DeclaredOnly keeps the methods inherited from object, such as ToString, from being taken for
    /// samples.
    /// </summary>
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>Fights and games; what must be answered or taken; and what shows something and then goes.</summary>
    static readonly UIFormId[] LeftInTheirOwnWays =
    [
        UIFormId.DragonTowerBattle, UIFormId.FieldBossBattleForm, UIFormId.UnionBossForm, UIFormId.WorldBossSmall, UIFormId.WorldBossBig,
        UIFormId.PullStickForm, UIFormId.BattleCriticalform,
        UIFormId.CreateHeroForm, UIFormId.ForceUpdateForm, UIFormId.MiniGameResultForm,
        UIFormId.GuideShowForm, UIFormId.ReconnectForm, UIFormId.ReliveBgForm, UIFormId.TransitionForm, UIFormId.UILoadingForm,
        UIFormId.VipCardAniForm, UIFormId.XsdhForm,
    ];

    [Theory]
    [InlineData(PreparedPlayer.New)]
    [InlineData(PreparedPlayer.Month)]
    public void Every_form_opens_shows_its_tabs_closes_and_opens_again_without_a_defect(PreparedPlayer player)
    {
        // Created before the game and so disposed after it, which covers the way in as well as the
        // forms.
        using var missingPaths = new MissingPaths();
        using var game = Game.As(player);
        var (picture, report) = (new DrawList(), new List<string>());
        // Taking the defects of the start first keeps them from being blamed on the first form.
        report.AddRange(game.Log.TakeDefects().Select(defect => $"On the way in: {Describe(defect)}"));
        foreach (var id in BuiltForms.All)
        {
            // The second visit finds what the first left behind, such as state that closing didn't
            // clear.
            BuiltForms.Visit(game, () => LookThrough(id));
            BuiltForms.Visit(game, () => LookThrough(id));
            report.AddRange(game.Log.TakeDefects().Select(defect => $"{id}: {Describe(defect)}"));
        }
        // Both visits may report the same flaw, so repeated lines are dropped from the message.
        Assert.True(report.Count == 0, string.Join('\n', report.Distinct()));

        void LookThrough(UIFormId id)
        {
            BuiltForms.Open(game, id);
            Look(id);
            if (!game.IsOpen(id)) report.Add($"{id}: is not open; a method of {nameof(FormSamples)} can tell it what it needs");
            foreach (var tab in BuiltForms.TabsOf(id))
            {
                tab.Click();
                Look(id);
            }
        }

        void Look(UIFormId id)
        {
            game.Settle();
            // Nobody looks at the picture; building it makes the drawing code run over the whole
            // stage.
            picture.Build(Stage.Root, 1);
            // The form may have closed itself by now, and then there is no text to check.
            if (UiManager.Instance.GetForm(id) is { } form) report.AddRange(TextFlaws.Below(form.Node).Select(flaw => $"{id}: {flaw}"));
        }
    }

    [Fact]
    [Trait("kind", "slow")]
    public void A_question_can_be_answered_over_every_form_and_Escape_leaves_all_that_a_player_may_leave()
    {
        using var game = Game.As(PreparedPlayer.Month);
        List<UIFormId> covering = [], staying = [];
        foreach (var id in BuiltForms.All)
        {
            BuiltForms.Visit(game, () =>
            {
                BuiltForms.Open(game, id);
                game.Settle();
                // The question opens above the form, and its button has to be the topmost node at
                // its own centre. If another node is hit there, the form covers the question and
                // the player couldn't answer it.
                UiManager.Instance.ShowTipsForm("", "?");
                game.Settle();
                var answer = UiManager.Instance.GetForm(UIFormId.TipsForm)!.Node.Find("Main/DefaultButton/Enter");
                if (Input.NodeAt(answer.ScreenRect.Center) != answer) covering.Add(id);
                game.Close(UIFormId.TipsForm);

                game.Device.Press(Key.Escape);
                game.Settle();
                // A confirm dialog after Escape also counts as a way out, and the second Escape
                // puts it away. Only a form that is still open without such a dialog is noted as
                // staying.
                if (Stage.Root.GetInChildren<ConfirmForm>() != null) game.Device.Press(Key.Escape);
                else if (game.IsOpen(id)) staying.Add(id);
            });
        }
        Assert.Equal([UIFormId.ReconnectForm], covering);
        // The lists must match exactly: a form that newly ignores Escape fails here, and so does a
        // listed one that begins to obey it.
        Assert.Equal(LeftInTheirOwnWays.Order(), staying.Order());
    }

    [Fact]
    public void All_that_a_form_misses_is_listed_and_not_only_the_first()
    {
        using var missingPaths = new MissingPaths();
        using var logic = new StagedLogic();
        // The form is put on a layout that isn't its own, so the nodes it looks for are missing.
        _ = new RewardGoodsForm(Layouts.Instantiate("Common/MsgDialog"));

        // Paths below a missing node are listed too, so the search has to go on after the first
        // miss.
        string[] missed = ["CommonBg/Bg", "Content", "Content/Scroll View", "Content/Scroll View/Viewport/Content/UIGoodsItem"];
        Assert.Equal(missed.Select(path => $"Common/MsgDialog.xml has no node '{path}'"), logic.Logic.Log.TakeDefects().Select(Describe));
    }

    [Fact]
    public void Every_form_class_and_every_sample_belongs_to_a_form()
    {
        var named = Layouts.All.Select(BuiltForms.ClassOf).ToHashSet();
        var classes = typeof(UIBaseForm).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(UIBaseForm)));
        Assert.DoesNotContain(classes, type => !named.Contains(type));

        // Special names are property accessors and operators, which aren't samples. Each remaining
        // method must bear the name of a form's id, or nothing would match it to a form.
        var samples = typeof(FormSamples).GetMethods(Declared).Where(method => !method.IsSpecialName).Select(method => method.Name);
        Assert.Empty(samples.Except(BuiltForms.All.Select(id => id.ToString())));
    }

    /// <summary>One line, with the innermost place in the game logic.</summary>
    static string Describe(LogEntry defect)
    {
        if (defect.Exception is not { } exception) return defect.Message;
        // A stack trace begins with the innermost frame, so the first match is the place nearest
        // to the fault. Without a trace or a match the line just ends after the message.
        var place = exception.StackTrace?.Split('\n').FirstOrDefault(frame => frame.Contains("Tavoro.Hotfix."))?.Trim();
        return $"{exception.GetType().Name}: {exception.Message} {place}";
    }
}
