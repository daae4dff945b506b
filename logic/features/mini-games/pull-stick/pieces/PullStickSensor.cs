/*
 * Runs its own quests for a contact, then hands the same contact to its host as if that had been
 * touched. The host is the piece whose object id is data.Param, sought at placing and again at
 * each contact until found. From then on the sensor listens for despawns, and leaves when its host
 * does.
 */
namespace Tavoro.Hotfix;

/// <summary>An unseen area that feels for another piece, its host, and goes with it.</summary>
public sealed class PullStickSensor : PullStickEntity
{
    PullStickEntity? host;
    int hostId;

    public override void OnHide(bool isShutdown, object? userData)
    {
        base.OnHide(isShutdown, userData);
        Board.OnDespawn -= OnDespawn;
        // A host kept into the next show would skip both the lookup and the subscription in
        // TryGetHost.
        host = null;
    }

    public override void OnContactEnter2D(Collision collision)
    {
        base.OnContactEnter2D(collision);
        TryGetHost()?.OnContactEnter2D(collision);
    }

    public override void OnContactExit2D(Collision collision)
    {
        base.OnContactExit2D(collision);
        TryGetHost()?.OnContactExit2D(collision);
    }

    public override void OnOverlapEnter2D(Collider other)
    {
        base.OnOverlapEnter2D(other);
        TryGetHost()?.OnOverlapEnter2D(other);
    }

    public override void OnOverlapExit2D(Collider other)
    {
        base.OnOverlapExit2D(other);
        TryGetHost()?.OnOverlapExit2D(other);
    }

    public override void OnOverlapStay2D(Collider other)
    {
        base.OnOverlapStay2D(other);
        TryGetHost()?.OnOverlapStay2D(other);
    }

    protected override void OnPlaced()
    {
        RefreshSize();
        TryGetHost();
    }

    // The host may arrive later than its sensor.
    PullStickEntity? TryGetHost()
    {
        // A sensor that names itself gets no host, as forwarding to itself would never end.
        if (!IsShown || host != null || Board.GetEntityByObjectId(data.Param) is not { } found || found == this) return host;
        host = found;
        hostId = found.Id;
        Board.OnDespawn += OnDespawn;
        return host;
    }

    void OnDespawn(int serialId)
    {
        if (serialId == hostId) Despaewn();
    }
}
