namespace Tavoro;

/// <summary>Makes Escape the back key. It belongs to the topmost form that wants it; else it asks the platform to leave the game.</summary>
public sealed class GameKeyBack : Component
{
    protected override void Update()
    {
        if (!Input.WentDown(Key.Escape)) return;

        // The host's own dialog lies above every form, and its question may be the one that is taken back.
        UIForm[] forms = Stage.Root.GetInChildren<ConfirmForm>() is null ? GameEntryBase.UI?.GetAllLoadedUIForms() ?? [] : [];
        var isTaken = forms.Select(form => (UGuiForm)form.Logic).OrderByDescending(form => form.Depth).Any(form => form.OnEscape());
        if (!isTaken) GameEntry.Platform.exitGame();
    }
}
