/*
 * Turns keys of a layout element into components on its node, one for each trait key present;
 * settings such as mass or friction are read only along with their body or collider.
 */
namespace Tavoro.Engine;

/// <summary>What a layout may give a node beside its look: a body, a collider, motions of its own, a bone's place, a script.</summary>
static class NodeTraits
{
    public static void Add(Node node, LayoutElement element)
    {
        // Goes on before the collider, which looks up the nearest body when it is enabled and
        // throws if it finds none.
        if (element.Has("body")) node.Add(BodyOf(element));
        if (element.Has("collider")) node.Add(ColliderOf(element));
        if (element.Has("motions")) node.Add(new Animator { Repertoire = element.Get("motions") });
        if (element.Has("bone")) node.Add(new Bone { Point = element.Pair("bone") });
        if (element.Has("script")) node.Add(new ScriptTag(element.Get("script")));
    }

    /// <summary>
    /// A mass of 0 or less makes the body's setter throw.
    /// </summary>
    static PhysicsBody BodyOf(LayoutElement element) => new()
    {
        Kind = element.Choice("body", BodyKind.Static),
        Mass = element.Number("mass", 1),
        GravityScale = element.Number("gravity", 1),
        StaysUpright = element.Flag("upright"),
    };

    /// <summary>
    /// The cast drops any fraction, so 2.9 becomes layer 2; a result outside 0 to 30 throws.
    /// </summary>
    static Collider ColliderOf(LayoutElement element) => new()
    {
        Shape = element.Choice("collider", ColliderShape.Box),
        IsTrigger = element.Flag("trigger"),
        Layer = (int)element.Number("layer"),
        Friction = element.Number("friction", Collider.UsualFriction),
        Bounce = element.Number("bounce"),
    };
}
