using static Tavoro.Hotfix.PullStickQuestTrigger;

namespace Tavoro.Hotfix;

/// <summary>A piece of the pin game: its place on the board, its contacts, and the quests that are bound to it.</summary>
public class PullStickEntity : HotfixEntityLogic
{
    const int PuffEffect = 101;

    HotfixPhysicSensor2DCustom? sensor;

    public Node Node => EntityLogic.Node;

    /// <summary>The serial id of the present or the last show.</summary>
    public int Id => EntityLogic.Id;

    public bool IsShown => EntityLogic.IsShown;

    /// <summary>By which quests and sensors name it.</summary>
    public int ObjectId { get; private set; }

    /// <summary>Its strength: an enemy beats everybody weaker.</summary>
    public int Priority { get; private set; }

    protected PullStickEntityData data { get; private set; } = null!;

    protected PullStickForm Board { get; private set; } = null!;

    int AttackSound { get; set; }

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        sensor = HotfixPhysicSensor2DCustom.In(Node);
    }

    public sealed override void OnShow(object? userData)
    {
        data = (PullStickEntityData)userData!;
        Board = PullStickForm.Instance!;
        var row = HotfixGameEntry.DataTable.Find<GMPullStickScriptInfo>(data.TypeId);
        ObjectId = data.ObjectId;
        AttackSound = row?.AttackSound ?? 0;
        Priority = row?.Priority ?? 0;
        Node.SetParent(data.ParentTransform);
        Node.AnchoredPosition = data.Position;
        Node.Scale = Vector2.One;
        Node.Rotation = data.Rotation;
        Listen();
        OnPlaced();
        Board.LoadEntityFinish(this);
    }

    public override void OnHide(bool isShutdown, object? userData)
    {
        StopListening();
        ReferencePool.Release(data);
    }

    /// <summary>Looks around and acts.</summary>
    /// <param name="parameter">That of the command which asks for it; else 0.</param>
    public virtual void Think(int parameter = 0) => CheckBindingQuest(PullStickQuestTrigger.Think);

    /// <summary>Fires the piece's quests for an event, in their order.</summary>
    /// <param name="target">The other piece of the event, which gets the command.</param>
    public void CheckBindingQuest(PullStickQuestTrigger trigger, PullStickEntity? target = null)
    {
        if (!IsShown || data.BindingQuest.Count == 0) return;
        foreach (var quest in data.BindingQuest.ToArray())
        {
            if (quest.Trigger != trigger || (target != null && !quest.Selects(target)) || !data.BindingQuest.Contains(quest)) continue;
            if (quest.Times > 0 && --quest.Times == 0) data.BindingQuest.Remove(quest);
            Board.CommandExecute(quest.CommandId, quest.Parameter, target);
        }
    }

    public virtual void OnContactEnter2D(Collision collision) => Meet(CollisionEnter, collision.Body);

    public virtual void OnContactExit2D(Collision collision) => Meet(CollisionExit, collision.Body);

    public virtual void OnOverlapEnter2D(Collider other) => Meet(TriggerEnter, other.Body);

    public virtual void OnOverlapExit2D(Collider other) => Meet(TriggerExit, other.Body);

    public virtual void OnOverlapStay2D(Collider other) => Meet(TriggerStay, other.Body);

    /// <summary>Leaves the board.</summary>
    public void Despaewn()
    {
        if (IsShown) Board.OnEntityDespawn(this);
    }

    /// <summary>Leaves the board in a cloud of dust, at a canvas point or else where it is.</summary>
    public void Vanish(Vector2? point = null)
    {
        FxDao.Instance.Play(Board.Node, PuffEffect, Board.Node.ToLocal(point ?? Node.Position));
        Despaewn();
    }

    public void PlayAttackSound()
    {
        if (AttackSound > 0) SoundExtension.PlaySound(AttackSound);
    }

    /// <summary>Called at every show, when the piece lies in its place and before the board takes it into play.</summary>
    protected virtual void OnPlaced() { }

    /// <summary>Takes the size that the level gives; its colliders follow.</summary>
    protected void RefreshSize() =>
        Node.Size = new(data.Size.X > 0 ? data.Size.X : Node.Width, data.Size.Y > 0 ? data.Size.Y : Node.Height);

    void Meet(PullStickQuestTrigger trigger, PhysicsBody body)
    {
        if (Board.Pieces.Of(body) is { } other) CheckBindingQuest(trigger, other);
    }

    void Listen()
    {
        if (sensor is null) return;
        sensor.OnContactEnter2DAction += OnContactEnter2D;
        sensor.OnContactExit2DAction += OnContactExit2D;
        sensor.OnOverlapEnter2DAction += OnOverlapEnter2D;
        sensor.OnOverlapExit2DAction += OnOverlapExit2D;
        sensor.OnOverlapStay2DAction += OnOverlapStay2D;
    }

    void StopListening()
    {
        if (sensor is null) return;
        sensor.OnContactEnter2DAction -= OnContactEnter2D;
        sensor.OnContactExit2DAction -= OnContactExit2D;
        sensor.OnOverlapEnter2DAction -= OnOverlapEnter2D;
        sensor.OnOverlapExit2DAction -= OnOverlapExit2D;
        sensor.OnOverlapStay2DAction -= OnOverlapStay2D;
    }
}
