namespace Tavoro.Hotfix;

/// <summary>What a fruit is doing.</summary>
public enum FruitState { Appearing, Held, Falling, Landed, Merging, Absorbing }

/// <summary>One fruit: it appears at the top, falls, lands, and merges with its like.</summary>
public sealed class MergeFruitEntity : HotfixEntityLogic
{
    /// <summary>The radius of a fruit of size 1, in canvas units.</summary>
    public const float UnitRadius = 50;

    /// <summary>So long a fruit may rest above the dead line.</summary>
    const float SecondsOverLine = 3;

    /// <summary>World units a second: at which it is dropped, for each unit of its gravity; and below which it counts as resting.</summary>
    const float DropSpeed = 3, RestingSpeed = 1;

    /// <summary>The most sideways speed of a drop. Without any, fruits dropped at one spot would balance in a tower.</summary>
    const float Drift = 0.06f;

    const float GrowthSeconds = 0.3f, BlinkSeconds = 0.2f;
    const int Blinks = 4, OnFruitSound = 14207, OnWallSound = 14208;

    HotfixPhysicSensor2DCustom? sensor;
    MergeFruitEntityData data = null!;
    Job? scaleTween;
    float overDeadLineTime;

    public Node Node => EntityLogic.Node;

    public PhysicsBody Rigid { get; private set; } = null!;

    /// <summary>The row of its level.</summary>
    public GMFruitInfo Info { get; private set; } = null!;

    public int Level => Info.Id;

    public FruitState State { get; private set; }

    public float Radius => Info.Size * UnitRadius;

    /// <summary>Its highest point in the box.</summary>
    public float Top => Node.AnchoredPosition.Y + Radius;

    /// <summary>It has rested above the dead line for too long.</summary>
    public bool IsOverdue => overDeadLineTime >= SecondsOverLine;

    FruitBox Box => data.Box!;

    Image MainImage => Node.Find<Image>("MainImage");

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        sensor = HotfixPhysicSensor2DCustom.In(Node);
        Rigid = Node.Find<PhysicsBody>("");
    }

    public override void OnShow(object? userData)
    {
        data = (MergeFruitEntityData)userData!;
        sensor?.OnContactEnter2DAction += OnContactEnter2D;
        Node.SetParent(Box.Node);
        Node.AnchoredPosition = data.Position;
        Node.Rotation = data.Rotation;
        MainImage.Color = Color.White;
        Rigid.Kind = BodyKind.Kinematic;
        State = FruitState.Appearing;
        Collider.SetLayer(Node, PhysicsLayers.Living);
        GrowInto(data.ObjectId).Then(() => State = FruitState.Held);
        Box.Admit(this);
    }

    public override void OnHide(bool isShutdown, object? userData)
    {
        sensor?.OnContactEnter2DAction -= OnContactEnter2D;
        ReferencePool.Release(data);
    }

    /// <summary>Lets a held fruit go.</summary>
    public void Drop()
    {
        if (State != FruitState.Held) return;
        State = FruitState.Falling;
        Rigid.Kind = BodyKind.Dynamic;
        Rigid.Velocity = new(Chance.Within(Drift), -DropSpeed * Rigid.GravityScale);
    }

    /// <summary>Stops both; this one passes through everything from now on, on its way into the other.</summary>
    public void BeginMergingInto(MergeFruitEntity survivor)
    {
        State = FruitState.Merging;
        survivor.State = FruitState.Absorbing;
        Rigid.Kind = BodyKind.Kinematic;
        Rigid.Velocity = Vector2.Zero;
        survivor.Rigid.Velocity = Vector2.Zero;
        Collider.SetLayer(Node, PhysicsLayers.Ghost);
    }

    /// <summary>Becomes a fruit of the next level.</summary>
    public void Upgrade()
    {
        State = FruitState.Landed;
        Rigid.Velocity = Vector2.Zero;
        GrowInto(Level + 1);
    }

    /// <summary>Counts the time that it rests above the line; below it, that time runs back.</summary>
    public void OverDeadLine(bool isOver, float seconds)
    {
        if (!isOver) overDeadLineTime = Math.Max(0, overDeadLineTime - seconds);
        else if (Math.Abs(Rigid.Velocity.Y) < RestingSpeed) overDeadLineTime += seconds;
    }

    public void Blink() => MainImage.TintTo(new(255, 0, 0), BlinkSeconds).Eased(Ease.InSine).Looped(Blinks, toAndFro: true);

    Tween GrowInto(int level)
    {
        Info = HotfixGameEntry.DataTable.Row<GMFruitInfo>(level);
        Node.Scale = Vector2.Zero;
        Rigid.Mass = Info.Mass;
        overDeadLineTime = 0;
        MainImage.Load(Info.Image);
        scaleTween?.Cancel();
        var growth = Node.ScaleTo(Info.Size, GrowthSeconds).Eased(Ease.OutBack);
        scaleTween = growth;
        return growth;
    }

    void OnContactEnter2D(Collision collision)
    {
        var other = Box.Fruits.Of(collision.Body);
        if (State == FruitState.Falling)
        {
            State = FruitState.Landed;
            SoundExtension.PlaySound(other is null ? OnWallSound : OnFruitSound);
        }
        if (State == FruitState.Landed && other is { State: FruitState.Landed } && other.Level == Level) Box.TryMerge(this, other);
    }
}
