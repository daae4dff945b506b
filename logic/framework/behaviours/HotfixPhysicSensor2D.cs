namespace Tavoro.Hotfix;

/// <summary>The script of a body: the host calls these hooks by their names.</summary>
public class HotfixPhysicSensor2D : HotfixForBehaviour
{
    public virtual void OnContactEnter2D(Collision collision) { }

    public virtual void OnContactExit2D(Collision collision) { }

    public virtual void OnContactStay2D(Collision collision) { }

    public virtual void OnOverlapEnter2D(Collider other) { }

    public virtual void OnOverlapExit2D(Collider other) { }

    public virtual void OnOverlapStay2D(Collider other) { }
}
