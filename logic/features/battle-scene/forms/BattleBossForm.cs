namespace Tavoro.Hotfix;

/// <summary>The warning that a boss has come. It lets taps through, and closes when its animation is over.</summary>
public sealed class BattleBossForm(Node node) : UIBaseForm
{
    const string Incoming = "boss_Incoming";

    readonly SkeletonAnimationBind band = node.Find("Band").Add<SkeletonAnimationBind>();
    readonly Animator alarm = node.Find("Alarm").Add<Animator>();

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        band.AddDBEventListener(EventObject.COMPLETE, (_, _) => UiManager.Instance.CloseForm(UIFormId.BattleBossForm));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        band.PlayAnimation(Incoming, must: true, playTimes: 1);
        alarm.Play("alarm");
        SoundExtension.PlayBattleSound(BattleSound.BossIncoming);
    }
}
