namespace Tavoro.Hotfix;

/// <summary>The warning that a boss has come. It lets taps through, and closes when its animation is over.</summary>
public sealed class BattleBossForm(Node node) : UIBaseForm
{
    const string Incoming = "boss_Incoming";
    const float FadeSeconds = 0.15f;

    readonly SkeletonAnimationBind band = node.Find("Band").Add<SkeletonAnimationBind>();
    readonly Animator alarm = node.Find("Alarm").Add<Animator>();
    bool hasMetBoss;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        band.AddDBEventListener(EventObject.COMPLETE, (_, _) => UiManager.Instance.CloseForm(UIFormId.BattleBossForm));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Node.Alpha = 1;
        hasMetBoss = BattleDao.Instance.BossStage;
        band.PlayAnimation(Incoming, must: true, playTimes: 1);
        alarm.Play("alarm");
        SoundExtension.PlayBattleSound(BattleSound.BossIncoming);
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup)
    {
        base.OnDepthChanged(uiGroupDepth, depthInUIGroup);
        band.Node.SortingOrder = alarm.Node.SortingOrder = Layers.BossWarning;
    }

    // A party that sweeps through the levels would stand behind warnings of bosses who have fallen already.
    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (hasMetBoss && !BattleDao.Instance.BossStage) Node.Alpha = Math.Max(0, Node.Alpha - elapseSeconds / FadeSeconds);
    }
}
