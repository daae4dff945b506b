namespace Tavoro.Hotfix;

/// <summary>Spikes, a boulder, or the base of a trap that acts. It lies behind the characters.</summary>
public class PullStickTrap : PullStickEntity
{
    protected override void OnPlaced()
    {
        Node.SendToBack();
        if (Node.Get<Collider>()?.Layer != PhysicsLayers.Ghost) return;

        // Its body falls through the living, whom its areas must still meet.
        foreach (var area in Node.Children.Where(child => child.Name.Contains("Area"))) Collider.SetLayer(area, PhysicsLayers.Living);
    }
}
