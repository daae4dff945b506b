namespace Tavoro.Hotfix;

/// <summary>Gives a divine piece that was just dug up, or a treasure that has awoken, a moment of its own.</summary>
public sealed class GodEquipGetFrom(Node node) : UIBaseForm
{
    readonly Unveiling unveiling = new(node.Find("Unveiling"));

    protected override FormEntrance Entrance => FormEntrance.None;

    /// <summary>Shows a find, and then calls; at once while a guide has the screen. A fight that has begun before the answer goes on.</summary>
    public static void Show(PreciousFind find, Action seen)
    {
        if (GuideHooks.Instance.Guiding) seen();
        else Foreground.ShowAnswer(() => UiManager.Instance.ShowForm(UIFormId.GodEquipGetFrom, new Opening(find, seen)));
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        AddExit(Node.OnClick("Skip", unveiling.End));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (Link.DataOf<Opening>(userData) is not { } opening) CloseQuietly();
        else unveiling.Start(opening.Find, stays: false, () =>
        {
            CloseQuietly();
            opening.Seen();
        });
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        unveiling.Drop();
    }

    sealed record Opening(PreciousFind Find, Action Seen);
}
