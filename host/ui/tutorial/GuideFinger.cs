namespace Tavoro;

/// <summary>Makes the tapping fingers of the tutorial. The fingertip is the middle of the node.</summary>
public static class GuideFinger
{
    /// <summary>The layouts of the finger of a forced step, and of a hint.</summary>
    public const string Forced = "xinshou/eff_xinshou_shou", Hint = "xinshou/eff_xinshou_shou01";

    /// <summary>A new finger in the middle of a node.</summary>
    public static Node Create(string layout, Node parent)
    {
        var finger = Layouts.Instantiate(layout, parent);
        finger.IgnoresLayout = true;
        foreach (var part in finger.GetAllInChildren<Animator>()) part.Play(part.Node.Name);
        return finger;
    }
}
