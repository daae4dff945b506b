namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The forms of the form table whose layout names a class that the game logic has.</summary>
static class BuiltForms
{
    /// <summary>
    /// These belong to the ways into the game, whose tests pass them; opened in the game they would leave it or go at once.
    /// </summary>
    static readonly UIFormId[] OnTheWayIn = [UIFormId.LoginForm, UIFormId.XsdhForm, UIFormId.HomeForm, UIFormId.ReconnectForm];

    /// <summary>Those that can be opened over the home screen.</summary>
    public static IEnumerable<UIFormId> InGame => TableSet.Shared.All<GMUIFormInfo>()
        .Where(row => Layouts.Exists(row.AssetName) && ClassOf(row.AssetName) != null)
        .Select(row => (UIFormId)row.Id)
        .Except(OnTheWayIn);

    public static Type? ClassOf(string layout) => typeof(UIBaseForm).Assembly.GetType($"Tavoro.Hotfix.{Layouts.LogicOf(layout)}");

    /// <summary>Opens a form by its method of <see cref="FormSamples"/>, or else without data.</summary>
    public static void Open(Game game, UIFormId id)
    {
        if (typeof(FormSamples).GetMethod(id.ToString()) is { } sample) sample.CreateDelegate<Action>(new FormSamples(game))();
        else UiManager.Instance.ShowForm(id);
    }

    /// <summary>Does something, and then closes all forms that it has opened.</summary>
    public static void Visit(Game game, Action deed)
    {
        var before = GameEntry.UI.GetAllLoadedUIForms();
        Guard.Call(deed);
        foreach (var form in GameEntry.UI.GetAllLoadedUIForms().Except(before)) GameEntry.UI.CloseUIForm(form);
        game.Settle();
    }
}
