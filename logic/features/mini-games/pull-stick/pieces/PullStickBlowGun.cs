namespace Tavoro.Hotfix;

/// <summary>Shoots one dart along its upper side, at the first character that it sees there, and is gone soon after.</summary>
public sealed class PullStickBlowGun : PullStickTrap
{
    const int DartType = 50301;
    const float SecondsUntilGone = 2, RecoilSeconds = 0.3f;

    bool isFire;

    Node LaunchPoint => Node.Find("LaunchPoint");

    bool SeesCharacter =>
        Board.Pieces.Of(Board.TryRayCast(Board.World.PointOf(LaunchPoint), Board.World.UpOf(Node))?.Body) is PullStickCharacter;

    /// <summary>With a parameter other than 0 it shoots whatever it sees.</summary>
    public override void Think(int parameter = 0)
    {
        base.Think(parameter);
        if (IsShown && !isFire && (parameter != 0 || SeesCharacter)) Attack();
    }

    public override void OnOverlapStay2D(Collider other)
    {
        base.OnOverlapStay2D(other);
        Think();
    }

    protected override void OnPlaced()
    {
        base.OnPlaced();
        isFire = false;
        Node.SetActive("Loaded", true);
    }

    void Attack()
    {
        PlayAttackSound();
        isFire = true;
        Node.SetActive("Loaded", false);
        Node.Punch(Board.World.UpOf(Node) * -Node.Height / 4, RecoilSeconds);
        var dart = PullStickBulletData.Create(DartType, LaunchPoint.LocalPosition, this);
        GameEntry.Entity.ShowPullStickEntity(dart, nameof(PullStickBullet));
        Timers.After(Node.Scope, SecondsUntilGone, () => Vanish());
        CheckBindingQuest(PullStickQuestTrigger.Attack);
    }
}
