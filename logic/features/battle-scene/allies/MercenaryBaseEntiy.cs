using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>
/// A hired mercenary, who strikes at its own pace. Several share a pedestal: the strongest of them is seen and heard there,
/// and the others deal their damage unseen.
/// </summary>
public sealed class MercenaryBaseEntiy : TargetableObject<MercenaryEntiyData>
{
    const string AttackFrame = "attack";

    /// <summary>The seconds from the stroke to its hit.</summary>
    const float HitDelay = 1;

    const int EffectOrder = 500;
    const float FigureShare = 0.48f, CutFade = 30;
    static readonly Vector2 Largest = new(196, 276);

    readonly MercenaryVolley volley = new();
    Figure figure = null!;
    GMMercenaryInfo row = null!;

    /// <summary>The seconds between two attacks.</summary>
    float AtkInterval;

    /// <summary>The game time of the next attack.</summary>
    double timeElapse;

    /// <summary>The damage of one hit.</summary>
    BigNum dps;

    bool isNeedUpdateSumDps;

    /// <summary>Whether it is the one that stands on its pedestal.</summary>
    public bool IsSeen => figure.Enabled;

    static MercenaryDao Store => MercenaryDao.Instance;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        figure = Node.Find<Figure>("");
        figure.Stand(FigureShare, CutFade, Largest);
    }

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        row = HotfixGameEntry.DataTable.Row<GMMercenaryInfo>(Data.ConfigId);
        armatureBind.sortingOrder = row.SortingOrder;
        // A painting that looks at the viewer strikes to the right.
        figure.Mirrored = (figure.Sprite?.Stance?.Faces == Facing.Left) == (Data.Position.X < Field.Target.X);
        timeElapse = Time.Now + AtkInterval * Stage.Dice.NextSingle();
        dps = Store.GetMercenaryDps(row.Id);
        isNeedUpdateSumDps = false;
        Events.On(EventId_RefreshMercenaryDPS, () => isNeedUpdateSumDps = true);
        Events.On<int>(EventId_MercenaryUpgradeLevel, OnLevels);
        Events.On(ChangeMercenaryAttackInterval, ReadPace);
        ReadPace();
        TakePlace();
        PlayAnimation(Wait1, must: false);
        if (IsSeen) AddEffect(BattleEffects.MercenaryArrival, EffectOrder);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (Time.Now <= timeElapse) return;

        timeElapse = Time.Now + AtkInterval;
        OnAttack();
    }

    // The hit is on its way whatever becomes of the unit.
    protected override void OnFrameEvent(string name)
    {
        if (name == AttackFrame) Timers.After(Scope.Battle, HitDelay, ToAttack);
    }

    protected override void OnAnimationComplete(string name) => PlayAnimation(Wait1, must: false);

    static string PlaceOf(GMMercenaryInfo mercenary) => UserDao.Instance.IsNumABTest() ? mercenary.PosNameTest : mercenary.PosName;

    void ReadPace() => AtkInterval = 1 / Store.GetMercenaryAtkInterval(row.Id);

    void TakePlace() => figure.Enabled =
        !Store.Mercenaries.Any(other => other.mLevel > 0 && other.mConfigId > row.Id && PlaceOf(other.Info.Parent) == PlaceOf(row));

    void OnLevels(int configId)
    {
        if (IsSeen && configId > row.Id) TakePlace();
        if (IsSeen && configId == row.Id) AddEffect(BattleEffects.MercenaryUpgrade, EffectOrder);
    }

    void OnAttack()
    {
        PlayAnimation(Attack1, must: true);
        if (IsSeen) volley.Show(EntityLogic, row);
    }

    void ToAttack()
    {
        if (isNeedUpdateSumDps)
        {
            dps = Store.GetMercenaryDps(row.Id);
            isNeedUpdateSumDps = false;
        }

        BattleDao.Instance.AttackEnemy(new(EnumAttackType.Mercenary, dps));
    }
}
