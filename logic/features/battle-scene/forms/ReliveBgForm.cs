namespace Tavoro.Hotfix;

/// <summary>The backdrop of a relive's animation. It closes just after the home screen has come back.</summary>
public sealed class ReliveBgForm : UIBaseForm
{
    const float Seconds = 2.95f;

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Timers.After(Scope, Seconds, () => UiManager.Instance.CloseForm(UIFormId.ReliveBgForm));
    }
}
