namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The forms of the form table whose layout names a class that the game logic has.</summary>
static class BuiltForms
{
    /// <summary>These belong to the way into the game, and would lead out of it or start it anew.</summary>
    static readonly UIFormId[] OnTheWayIn = [UIFormId.LoginForm, UIFormId.XsdhForm, UIFormId.HomeForm];

    /// <summary>Those that can be opened over the home screen.</summary>
    public static IEnumerable<UIFormId> InGame => TableSet.Shared.All<GMUIFormInfo>()
        .Where(row => Layouts.Exists(row.AssetName) && ClassOf(row.AssetName) != null)
        .Select(row => (UIFormId)row.Id)
        .Except(OnTheWayIn);

    public static Type? ClassOf(string layout) => typeof(UIBaseForm).Assembly.GetType($"Tavoro.Hotfix.{Layouts.LogicOf(layout)}");
}
