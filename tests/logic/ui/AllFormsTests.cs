namespace Tavoro.Tests;

using System.Reflection;
using Tavoro.Hotfix;

/// <summary>A form joins these tests by having a class; see <see cref="FormSamples"/> for one that must be told something.</summary>
public sealed class AllFormsTests
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    [Fact]
    public void Every_form_opens_shows_its_tabs_closes_and_opens_again_without_a_defect()
    {
        using var game = Game.LoggedIn();
        var (samples, picture, report) = (new FormSamples(game), new DrawList(), new List<string>());
        foreach (var id in BuiltForms.InGame)
        {
            Guard.Call(() => Visit(id));
            Guard.Call(() => Visit(id));
            report.AddRange(game.Log.TakeDefects().Select(defect => $"{id}: {Describe(defect)}").Distinct());
        }
        Assert.True(report.Count == 0, string.Join('\n', report));

        void Visit(UIFormId id)
        {
            var before = GameEntry.UI.GetAllLoadedUIForms();
            if (typeof(FormSamples).GetMethod(id.ToString(), Declared) is { } sample) sample.CreateDelegate<Action>(samples)();
            else UiManager.Instance.ShowForm(id);
            Look();

            foreach (var tab in TabsOf(id))
            {
                tab.Click();
                Look();
            }
            foreach (var form in GameEntry.UI.GetAllLoadedUIForms().Except(before)) GameEntry.UI.CloseUIForm(form);
            game.Settle();
        }

        void Look()
        {
            game.Settle();
            picture.Build(Stage.Root, 1);
        }
    }

    [Fact]
    public void Every_form_class_and_every_sample_belongs_to_a_form()
    {
        var named = Layouts.All.Select(BuiltForms.ClassOf).ToHashSet();
        var classes = typeof(UIBaseForm).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(UIBaseForm)));
        Assert.DoesNotContain(classes, type => !named.Contains(type));

        var samples = typeof(FormSamples).GetMethods(Declared).Where(method => !method.IsSpecialName).Select(method => method.Name);
        Assert.Empty(samples.Except(BuiltForms.InGame.Select(id => id.ToString())));
    }

    static Button[] TabsOf(UIFormId id) =>
    [
        .. UiManager.Instance.GetForm(id)?.Node.GetAllInChildren<Button>()
            .Where(button => button.IsLive && button.Node.TryFind("Select/Root/Name") != null) ?? [],
    ];

    /// <summary>One line, with the innermost place in the game logic.</summary>
    static string Describe(LogEntry defect)
    {
        if (defect.Exception is not { } exception) return defect.Message;
        var place = exception.StackTrace?.Split('\n').FirstOrDefault(frame => frame.Contains("Tavoro.Hotfix."))?.Trim();
        return $"{exception.GetType().Name}: {exception.Message} {place}";
    }
}
