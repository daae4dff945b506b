namespace Tavoro.Hotfix;

/// <summary>A line of text that floats up over everything and leaves by itself. Taps go through it.</summary>
public sealed class MsgDialog(Node root) : UIBaseForm
{
    const float ShowSeconds = 2.5f, EnterSeconds = 0.2f, LeaveSeconds = 0.6f;
    const float EntersBy = 36, LeavesBy = 66, FirstAlpha = 0.3f;

    readonly Node band = root.Find("Main");
    readonly Text messageText = root.Find<Text>("Main/Text");

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        messageText.Value = userData as string ?? "";
        Enter(0);

        // It enters in real time, so that it can be read in a paused game too; it leaves only once that goes on.
        Tween.Start(Scope, EnterSeconds, Enter).Eased(Ease.OutBack).InRealTime();
        Tween.Start(Scope, LeaveSeconds, Leave).Eased(Ease.InQuad).Delayed(ShowSeconds - LeaveSeconds).Then(CloseQuietly);
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.Tip;

    void Enter(float part)
    {
        band.Nudge = new(0, (part - 1) * EntersBy);
        band.Alpha = Math.Min(1, FirstAlpha + part);
    }

    void Leave(float part)
    {
        band.Nudge = new(0, part * LeavesBy);
        band.Alpha = 1 - part;
    }
}
