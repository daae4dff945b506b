namespace Tavoro.Hotfix;

/// <summary>A line of text that floats up over everything and leaves by itself. Taps go through it.</summary>
public sealed class MsgDialog(Node root) : UIBaseForm
{
    const float ShowSeconds = 2.5f;

    /// <summary>Over the parts of its time: it jumps into place, stands to be read, and rises as it fades.</summary>
    static readonly Curve Height = Curve.Parse("0:-36 .08:0:OutBack .7:6:Linear 1:66:InQuad");

    static readonly Curve Opacity = Curve.Parse("0:.3 .04:1 .78:1 1:0");

    readonly Node band = root.Find("Main");
    readonly Text messageText = root.Find<Text>("Main/Text");

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        messageText.Value = userData as string ?? "";
        Float(0);
        Timers.After(Scope, ShowSeconds, () => UiManager.Instance.CloseFormBySerialId(UIForm.SerialId), onStep: Float);
    }

    void Float(float seconds) => (band.Nudge, band.Alpha) = (new(0, Height.At(seconds / ShowSeconds)), Opacity.At(seconds / ShowSeconds));
}
