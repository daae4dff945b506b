using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>The opponent on the field. It comes, stands and recoils; when it dies is for the rules to say.</summary>
public sealed class EnemyBaseEntiy : TargetableObject<EnemyEntiyData>
{
    /// <summary>The entity group, which never holds more than one.</summary>
    public const string Group = "Enemy";

    /// <summary>How long a boss that has won has the field to itself.</summary>
    public const float TriumphSeconds = 1;

    /// <summary>The same for a boss that falls.</summary>
    const float FallSeconds = 0.6f;

    /// <summary>Behind the ground, which hides where a painting ends; a whole figure stands upon it.</summary>
    const int CutOrder = -500, WholeOrder = -250;

    const float FigureShare = 1.06f, ChestShare = 0.58f, CutFade = 30;

    /// <summary>The canvas units between the ground line and the bars above.</summary>
    const float Headroom = 590;

    /// <summary>A taller enemy stands lower, as if nearer, by this share of the excess. The rest is mostly arm or staff.</summary>
    const float Sinking = 0.65f;

    /// <summary>No enemy is larger than this, before its row scales it.</summary>
    static readonly Vector2 Largest = new(780, 590);

    /// <summary>One who falls sooner is swept aside without a flash: several flashes a second would drown the field in white.</summary>
    const float RoutSeconds = 0.45f;

    Figure figure = null!;
    double shownAt;

    GMEnemyInfo Row => HotfixGameEntry.DataTable.Row<GMEnemyInfo>(Data.InfoId);

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        figure = entityLogic.Node.Get<Figure>() ?? Animate(entityLogic.Node);
        base.OnInit(entityLogic, userData);
        figure.Stand(figure.Sprite?.Stance is null ? ChestShare : FigureShare, CutFade, Largest);
        var isCut = figure.Sprite?.Stance is { IsWhole: false };
        armatureBind.sortingOrder = isCut ? CutOrder : WholeOrder;
        if (!isCut) Layouts.Instantiate("Units/Shadow", Node).Width = figure.StandingSize.X;
    }

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        if (EntityLogic.EntityGroup.EntityCount > 1)
        {
            HideEntity();
            return;
        }

        Node.Scale = new(Row.Scale.X, Row.Scale.Y);
        Node.Alpha = 0;
        Node.LocalPosition -= new Vector2(0, Sinking * Math.Max(0, figure.StandingSize.Y * Row.Scale.Y - Headroom));
        Events.On(EnemyEventType.Unattack, () => PlayAnimation(BeHurt1, must: false, fadeInTime: 0));
        Events.On(EnemyEventType.HideEnemy, HideEntity);
        if (Time.Now >= Data.SeenFrom) Enter();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (Node.Alpha == 0 && Time.Now >= Data.SeenFrom) Enter();
    }

    /// <summary>
    /// Leaves a likeness behind, so that the unit may hide at once. That of a dead enemy falls apart into light; a boss that has won
    /// strikes once more.
    /// </summary>
    /// <returns>The game time until which the likeness has the field to itself.</returns>
    public double LeaveRemains(EnemyEnd end)
    {
        if (Node.Alpha == 0) return 0;

        var remains = new Node(Data.IsBoss ? "BossRemains" : "Remains", GameEntry.Entity.GetEntityGroup(BattleEffects.Group).Node)
        {
            Pivot = Node.Pivot,
            Size = Node.Size,
            Scale = Node.Scale,
            Position = Node.Position,
            SortingOrder = armatureBind.sortingOrder + 1,
        };
        var likeness = remains.Add(new Figure { CutFade = figure.CutFade });
        likeness.Load(figure.Sprite?.Name);
        likeness.Animator.Completed += _ => remains.Destroy();
        if (end == EnemyEnd.Wins)
        {
            likeness.Animator.FrameEvent += _ => StrikeHero();
            likeness.Animator.Play("triumph_1");
            return Time.Now + TriumphSeconds;
        }

        var isRouted = end == EnemyEnd.Falls && Time.Now < shownAt + RoutSeconds;
        likeness.Animator.Play(isRouted ? "rout_1" : end == EnemyEnd.Falls ? "fall_1" : "vanish_1");
        if (end == EnemyEnd.Leaves || isRouted) return 0;

        BattleEffects.Show(Data.IsBoss ? BattleEffects.BossFall : BattleEffects.Fall, Field.Target, WholeOrder + 2);
        if (Data.IsBoss) BattleEffects.Show(BattleEffects.BossGold, Field.Target, WholeOrder + 2);
        SoundExtension.PlayBattleSound(Row.DieSoundId);
        return Data.IsBoss ? Time.Now + FallSeconds : 0;
    }

    protected override void OnAnimationComplete(string name) => PlayAnimation(Wait1, must: false);

    static void StrikeHero()
    {
        const string HeroGroup = "Hero";
        const int BurstOrder = 60;
        const float Stagger = 16, StaggerSeconds = 0.4f;
        var chest = Field.Place(Constant.DataKey.RolePos) + new Vector2(0, 2);
        BattleEffects.Show(BattleEffects.MightyBlow, chest, BurstOrder);
        GameEntry.Entity.GetEntityGroup(HeroGroup).Node.Shake(Stagger, StaggerSeconds);
        SoundExtension.PlayBattleSound(BattleSound.BossBlow);
    }

    void Enter()
    {
        Node.Alpha = 1;
        shownAt = Time.Now;
        PlayAnimation(Data.IsBoss ? "enter_boss" : "enter_1", must: true);
        if (AuraOf(Data.EnemyType) is { } aura) AddEffect(aura, CutOrder - 1);
    }

    /// <summary>Makes a figure of a plain picture, so that a chest too can flash and bend.</summary>
    static Figure Animate(Node node)
    {
        var picture = node.Find<Image>("");
        node.Remove(picture);
        var figure = node.Add<Figure>();
        figure.Load(picture.Sprite?.Name);
        return figure;
    }

    static int? AuraOf(EnemyType type) => type switch
    {
        EnemyType.NormalEnemy => null,
        EnemyType.BoxEnemy => BattleEffects.TreasureAura,
        EnemyType.BossEnemy => BattleEffects.BossAura,
        _ => BattleEffects.EliteAura,
    };
}
