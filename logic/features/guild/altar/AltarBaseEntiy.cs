using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>The guild's altar, which strikes beside the hero at its own pace.</summary>
public sealed class AltarBaseEntiy : TargetableObject<AltarEntiyData>
{
    const string AttackFrame = "attack";
    const int AttackSound = 10017;
    const int Order = -100, EffectOrder = 500;

    /// <summary>How far from the hero's target a blow may land, in world units.</summary>
    static readonly Vector2 Scatter = new(0.9f, 0.5f);

    /// <summary>The seconds between two attacks; endless at a speed of 0.</summary>
    float AtkInterval;

    /// <summary>The game time of the next attack.</summary>
    double timeElapse;

    static UnionDao Store => UnionDao.Instance;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        Node.SortingOrder = Order;
    }

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        var model = HotfixGameEntry.DataTable.Row<GMModelInfo>(Store.OfAltar(ParamDao.Instance.AltarModelIds));
        Node.SetImage("Shield/Emblem", model.FrontAssetsPath);
        Events.On(AltarEventType.UpdateAltar, ReadPace);
        Events.On(AltarEventType.HideAltar, OnDead);
        timeElapse = 0;
        ReadPace();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (Time.Now < timeElapse || float.IsInfinity(AtkInterval)) return;

        timeElapse = Time.Now + AtkInterval;
        OnAttack();
    }

    protected override void OnFrameEvent(string name)
    {
        if (name.Trim() != AttackFrame) return;

        BattleDao.Instance.AttackEnemy(new(EnumAttackType.Altar, Store.GetAltarDps()));
        BattleEffects.Show(Store.OfAltar(ParamDao.Instance.AltarAttackFxIds), Field.Target + Chance.Within(Scatter), EffectOrder);
    }

    protected override void OnAnimationComplete(string name) => PlayAnimation(Wait1, must: false);

    void ReadPace() => AtkInterval = Store.AltarAtkSpeed > 0 ? 1 / Store.AltarAtkSpeed : float.PositiveInfinity;

    void OnAttack()
    {
        PlayAnimation(Attack1, must: false);
        SoundExtension.PlayBattleSound(AttackSound);
    }
}
