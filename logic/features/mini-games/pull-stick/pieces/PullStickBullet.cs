/*
 * Flies a dart in a straight line until it strikes a piece of the board. OnShow hangs it on its
 * shooter, OnUpdate moves it frame by frame, and OnHit stops it through isHit. A character that is
 * struck dies and carries the dart for a while; in any other piece the dart stays where it struck,
 * still attached to its shooter.
 */
namespace Tavoro.Hotfix;

/// <summary>A dart. It is no piece of the board: it hangs on its shooter, then on its victim, and goes with them.</summary>
public sealed class PullStickBullet : HotfixEntityLogic
{
    /// <summary>World units a second.</summary>
    const float Speed = 40;

    const float SecondsInVictim = 2;

    PullStickBulletData data = null!;
    bool isHit;

    Node Node => EntityLogic.Node;

    public override void OnShow(object? userData)
    {
        data = (PullStickBulletData)userData!;
        isHit = false;
        if (!GameEntry.Entity.HasEntity(data.ParentEntity))
        {
            Hide();
            return;
        }
        GameEntry.Entity.AttachEntity(data.Id, data.ParentEntity);
        Node.LocalPosition = data.Position;
        Node.Rotation = data.Rotation;
    }

    public override void OnHide(bool isShutdown, object? userData) => ReferencePool.Release(data);

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (isHit || PullStickForm.Instance is not { } board) return;
        var (from, way, reach) = (board.World.PointOf(Node), board.World.UpOf(Node), Speed * elapseSeconds);
        // The ray is as long as this frame's step, 0.8 units for 0.02 seconds, so a thin piece is
        // not jumped over.
        var hit = board.TryRayCast(from, way, reach);
        var target = board.Pieces.Of(hit?.Body);
        board.World.Put(Node, target is null ? from + way * reach : hit!.Value.Point);
        if (target != null) OnHit(target, board.World);
    }

    void OnHit(PullStickEntity target, PhysicsWorld world)
    {
        isHit = true;
        if (HotfixGameEntry.DataTable.Find<GMPullStickScriptInfo>(data.TypeId) is { AttackSound: > 0 } row)
            SoundExtension.PlaySound(row.AttackSound);
        if (target is not PullStickCharacter victim) return;

        // Taken before attaching, as the new parent may turn the dart: if it flew at 0 degrees and
        // now points to 90, the rotation below gets -90.
        var flight = world.UpOf(Node);
        GameEntry.Entity.AttachEntity(data.Id, victim.Id, victim.HeadPath);
        Node.Rotation += Degrees(flight) - Degrees(world.UpOf(Node));
        Timers.After(Node.Scope, SecondsInVictim, Hide);
        victim.ChangeState(PullStickCharacterMotion.Dead);
    }

    static float Degrees(Vector2 direction) => float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));

    void Hide() => GameEntry.Entity.HideEntity(EntityLogic);
}
