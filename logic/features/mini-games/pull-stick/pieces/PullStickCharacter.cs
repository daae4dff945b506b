using static Tavoro.Hotfix.PullStickCharacterMotion;

namespace Tavoro.Hotfix;

/// <summary>What a character of the pin game is doing. It never leaves <see cref="Dead"/>.</summary>
public enum PullStickCharacterMotion { Wait, MoveLeft, MoveRight, Dead, Attack }

/// <summary>A piece that walks, turns at walls, and dies of a stronger enemy or of an area that hurts.</summary>
public class PullStickCharacter : PullStickEntity
{
    /// <summary>World units a second, and a second squared.</summary>
    const float Speed = 2, Accelerated = 10;

    /// <summary>A fall faster than the first is a landing; one faster than the second is heard.</summary>
    const float LandingSpeed = 1, LoudLandingSpeed = 3;

    /// <summary>The square of a normal's x from which it is a wall: within 30 degrees of level.</summary>
    const float WallNormal = 0.75f;

    const float SecondsLyingDead = 1;
    const int LandingSound = 14004;
    const string HitArea = "HitArea";

    PhysicsBody rigid = null!;
    Figure model = null!;

    /// <summary>The serial id of the enemy that killed it.</summary>
    int? killer;

    public PullStickCharacterMotion State { get; private set; }

    /// <summary>The path of the node to which darts stick.</summary>
    public string HeadPath => Node.TryFind("Model/tou") is null ? "Model" : "Model/tou";

    protected Animator ArmatureComponent => model.Animator;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        rigid = Node.Find<PhysicsBody>("");
        model = Node.Find<Figure>("Model");
        ArmatureComponent.Completed += OnAnimationComplete;
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        var way = State switch { MoveLeft => -1, MoveRight => 1, _ => 0 };
        var ahead = way * rigid.Velocity.X;
        if (way == 0 || ahead >= Speed) return;
        rigid.Velocity = rigid.Velocity with { X = way * Math.Min(Speed, ahead + Accelerated * elapseSeconds) };
    }

    /// <summary>Walks left for -1 and right for 1; any other value stops it.</summary>
    public void SetMove(int moveParam) => ChangeState(MotionOf(moveParam));

    /// <summary>Goes into a state, unless it is in it or dead.</summary>
    public void ChangeState(PullStickCharacterMotion state)
    {
        if (State != state && State != Dead) OnChangeState(state);
    }

    public override void OnContactEnter2D(Collision collision)
    {
        base.OnContactEnter2D(collision);
        if (!IsShown || State == Dead || Board.Pieces.Of(collision.Body) is not { } other) return;

        if (other is PullStickEnemy enemy && Priority < enemy.Priority) FallTo(enemy);
        else if (Hurts(collision.Collider)) DieOf(other);
        else if (other is PullStickWall) OnContactWall(collision);

        foreach (var normal in collision.Points.Select(point => point.Normal).Where(normal => normal.X * normal.X > WallNormal))
        {
            if (State == (normal.X > 0 ? MoveLeft : MoveRight)) ChangeState(normal.X > 0 ? MoveRight : MoveLeft);
        }
    }

    public override void OnOverlapEnter2D(Collider other)
    {
        base.OnOverlapEnter2D(other);
        if (IsShown && State != Dead && Hurts(other)) DieOf(Board.Pieces.Of(other.Body));
    }

    /// <summary>Looks towards an x of its container; the paintings look right.</summary>
    public void Face(float x) => model.Mirrored = x < Node.AnchoredPosition.X;

    protected override void OnPlaced()
    {
        killer = null;
        Collider.SetLayer(Node, PhysicsLayers.Living);
        ArmatureComponent.Stop();
        Face(Board.MapData!.Objects[0].Pos.X);
        OnChangeState(MotionOf(data.Param));
    }

    protected virtual void OnAnimationComplete(string animation)
    {
        if (animation.StartsWith("dead_", StringComparison.Ordinal)) Timers.After(Node.Scope, SecondsLyingDead, Disappear);
        if (!animation.StartsWith("attack_", StringComparison.Ordinal)) return;
        ChangeState(PullStickCharacterMotion.Wait);
        Think();
    }

    /// <summary>The nearest pieces to the left and to the right, in that order.</summary>
    protected IEnumerable<PullStickEntity> Neighbours() => new[] { -Vector2.UnitX, Vector2.UnitX }
        .Select(side => Board.TryRayCast(Board.World.PointOf(Node), side, ignoreRigid: rigid))
        .Select(hit => Board.Pieces.Of(hit?.Body))
        .OfType<PullStickEntity>();

    static PullStickCharacterMotion MotionOf(int moveParam) =>
        moveParam switch { -1 => MoveLeft, 1 => MoveRight, _ => PullStickCharacterMotion.Wait };

    static bool Hurts(Collider collider) => collider.Node.Name.StartsWith(HitArea, StringComparison.Ordinal);

    void OnChangeState(PullStickCharacterMotion state)
    {
        State = state;
        ArmatureComponent.Play(state switch { MoveLeft or MoveRight => "walk_1", Dead => "dead_1", Attack => "attack_1", _ => "wait_1" });
        if (state is MoveLeft or MoveRight) model.Mirrored = state == MoveLeft;
        else rigid.Velocity = rigid.Velocity with { X = 0 };
        if (state != Dead) return;
        Collider.SetLayer(Node, PhysicsLayers.Ghost);
        CheckBindingQuest(PullStickQuestTrigger.Dead);
    }

    void FallTo(PullStickEnemy enemy)
    {
        killer = enemy.Id;
        enemy.Face(Node.AnchoredPosition.X);
        enemy.ChangeState(Attack);
        enemy.CheckBindingQuest(PullStickQuestTrigger.Attack, this);
        if (IsShown) DieOf(enemy);
    }

    void DieOf(PullStickEntity? cause)
    {
        ChangeState(Dead);
        cause?.PlayAttackSound();
    }

    void Disappear()
    {
        var centre = Node.TryFind("Control/DeadCenter")?.LocalPosition ?? Vector2.Zero;
        Vanish(Node.ToCanvas(model.Mirrored ? centre with { X = -centre.X } : centre));
        Board.Pieces.AttachEntity.FirstOrDefault(piece => piece.Id == killer)?.Think();
    }

    void OnContactWall(Collision collision)
    {
        var fall = collision.Points.Select(point => point.RelativeVelocity.Y).DefaultIfEmpty().Max();
        if (fall <= LandingSpeed) return;
        OnLand(fall);
        Think();
    }

    void OnLand(float fall)
    {
        if (fall > LoudLandingSpeed) SoundExtension.PlaySound(LandingSound);
        Provoke();
        CheckBindingQuest(PullStickQuestTrigger.Land);
    }

    /// <summary>Wakes the waiting enemies that see it and can beat it.</summary>
    void Provoke()
    {
        if (Board.PlayStep < PullStickStep.Playing) return;
        foreach (var enemy in Neighbours().OfType<PullStickEnemy>())
        {
            if (enemy.State == PullStickCharacterMotion.Wait && enemy.Priority > Priority) enemy.ToAttack(this);
        }
    }
}
