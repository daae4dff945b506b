namespace Tavoro.Driver;

using Tavoro.Hotfix;

/// <summary>Takes a picture of forms as they live in the game, and of each of their tabs, and prints the flaws of their texts.</summary>
sealed class FormPictures(ScriptedGame game, Hands hands, Action<string> shoot)
{
    /// <summary>Entrances have ended by then, and the shortest-lived forms are still there.</summary>
    const int PosingSteps = 24;

    public bool PrintsFlaws { get; init; } = true;

    /// <summary>Pictures the forms whose names hold one of the words, or all of them.</summary>
    public void Take(string folder, string[] words) => game.Unwatched(() =>
    {
        if (!PlayerService.Instance.IsRunning) game.LogIn();

        List<UIFormId> forms = [.. BuiltForms.All.Where(id => words is [] || words.Any($"{id}".Contains))];
        if (forms is []) throw new ScriptException("no form with a class has such a name");
        foreach (var id in forms) BuiltForms.Visit(game, () => Take(id, Path.Combine(folder, $"{id}")));
    });

    void Take(UIFormId id, string file)
    {
        BuiltForms.Open(game, id);
        game.Until(() => UiManager.Instance.HasForm(id), what: $"{id} to open");
        Shoot(id, file);
        foreach (var (index, tab) in BuiltForms.TabsOf(id).Index())
        {
            tab.Click();
            Shoot(id, $"{file}-{index + 1}");
        }
    }

    void Shoot(UIFormId id, string file)
    {
        hands.Pass(PosingSteps);
        shoot($"{file}.png");
        if (!PrintsFlaws || UiManager.Instance.GetForm(id) is not { } form) return;
        foreach (var flaw in TextFlaws.Below(form.Node)) Console.WriteLine($"{Path.GetFileName(file)}: {flaw}");
    }
}
