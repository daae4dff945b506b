namespace Tavoro.Driver;

using Tavoro.Hotfix;

/// <summary>The forms of the form table whose layout names a class that the game logic has.</summary>
static class BuiltForms
{
    public static IEnumerable<UIFormId> All => TableSet.Shared.All<GMUIFormInfo>()
        .Where(row => Layouts.Exists(row.AssetName) && ClassOf(row.AssetName)?.IsSubclassOf(typeof(UIBaseForm)) == true)
        .Select(row => (UIFormId)row.Id);

    public static Type? ClassOf(string layout) => typeof(UIBaseForm).Assembly.GetType($"Tavoro.Hotfix.{Layouts.LogicOf(layout)}");

    /// <summary>Opens a form by its method of <see cref="FormSamples"/>, or else without data.</summary>
    public static void Open(IPlayedGame game, UIFormId id)
    {
        if (typeof(FormSamples).GetMethod(id.ToString()) is { } sample) sample.CreateDelegate<Action>(new FormSamples(game))();
        else UiManager.Instance.ShowForm(id);
    }

    /// <summary>The tabs that an open form shows.</summary>
    public static Button[] TabsOf(UIFormId id) =>
    [
        .. UiManager.Instance.GetForm(id)?.Node.GetAllInChildren<Button>()
            .Where(button => button.IsLive && button.Node.TryFind("Select/Root/Name") != null) ?? [],
    ];

    /// <summary>Does something, and then brings the player back to the home screen as it was.</summary>
    public static void Visit(IPlayedGame game, Action deed)
    {
        var before = GameEntry.UI.GetAllLoadedUIForms().Select(form => form.UIFormAssetName).ToHashSet();
        Guard.Call(deed);
        if (UiManager.Instance.HasForm(UIFormId.LoginForm)) game.LogIn();
        game.Until(() => !UiManager.Instance.HasForm(UIFormId.ReconnectForm));

        var opened = GameEntry.UI.GetAllLoadedUIForms().Where(form => !before.Contains(form.UIFormAssetName));
        foreach (var form in opened) GameEntry.UI.CloseUIForm(form);
        game.Settle();
    }
}
