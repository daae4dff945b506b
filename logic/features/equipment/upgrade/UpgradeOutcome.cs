namespace Tavoro.Hotfix;

/// <summary>The band that tells how an upgrade came out: it snaps open, its arrow rises or sinks, and it fades.</summary>
sealed class UpgradeOutcome(Node node)
{
    const float OpenSeconds = 0.25f, DriftSeconds = 0.6f, StaySeconds = 1.1f, FadeSeconds = 0.3f, Drift = 24;

    readonly Node arrow = node.Find("Arrow");

    public void Hide() => node.Active = false;

    public void Play(GMEquipUpGradeInfo outcome, int levels)
    {
        Hide();
        node.Active = true;
        node.Alpha = 1;
        node.Scale = new(1, 0);
        node.SetImage("Title", outcome.Icon);
        node.SetImage("Arrow", levels < 1 ? "Equip/zb_xiang" : "Equip/zb_jianto");
        node.SetText("Level", levels < 1 ? "" : $"{levels}");

        var way = new Vector2(0, levels < 1 ? -Drift : Drift);
        node.ScaleTo(1, OpenSeconds).Eased(Ease.OutBack);
        Tween.Start(node.Scope, DriftSeconds, part => arrow.Nudge = way * (part - 1));
        node.FadeTo(0, FadeSeconds).Delayed(StaySeconds).Then(Hide);
    }
}
