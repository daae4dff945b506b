namespace Tavoro;

/// <summary>Numbers of one kind that show for a second at a point which the home screen has published.</summary>
public abstract class HudNumComponent
{
    const float Seconds = 1;

    readonly Node m_NumInstanceRoot;
    readonly UIItemPool pool;
    readonly string layout, anchorKey;

    /// <param name="layout">Holds "Content", which a motion moves.</param>
    /// <param name="anchorKey">The data node with the point of the world.</param>
    protected HudNumComponent(Node root, string layout, string anchorKey) =>
        (m_NumInstanceRoot, pool, this.layout, this.anchorKey) = (root, new(root, name => Layouts.Instantiate(name)), layout, anchorKey);

    /// <summary>Shows a number, and gives its node for the second that it lasts.</summary>
    protected Node Show(string textPath, string num, string motion, Node? parent = null)
    {
        var item = pool.CreateItem(layout, parent ?? m_NumInstanceRoot);
        item.WorldPosition = GameEntryBase.DataNode.GetData<Vector2>(anchorKey);
        item.Find<Text>(textPath).Value = num;
        item.Find("Content").GetOrAdd<Animator>().Play(motion, fadeInSeconds: 0);
        Timers.After(m_NumInstanceRoot.Scope, Seconds, () => HideHPBar(item));
        return item;
    }

    void HideHPBar(Node item)
    {
        if (!item.IsDestroyed) pool.HideItem(layout, item);
    }
}

/// <summary>The damage of blows, plain or critical.</summary>
public sealed class BloodNumComponent(Node root) : HudNumComponent(root, "Items/DamageNumItem", "BloodNumPos")
{
    const string PlainText = "Content/Text", CritText = "Content/CritText";

    /// <summary>Shows a damage at a sorting order.</summary>
    public void ShowBloodNum(string num, bool crit, int layerNum)
    {
        var item = Show(crit ? CritText : PlainText, num, crit ? "crit" : "normal");
        item.SortingOrder = layerNum;
        item.Find(PlainText).Active = !crit;
        item.Find(CritText).Active = crit;
    }
}

/// <summary>The damage of the hero's shadow.</summary>
public sealed class ShadowNumComponent(Node root) : HudNumComponent(root, "Items/ShadowDamageNum", "BloodNumPos")
{
    /// <summary>Shows a damage; a critical one looks like any other.</summary>
    public void ShowShadowNum(string num, bool crit) => Show("Content/Text", num, "normal");
}

/// <summary>The count of taps in a row.</summary>
public sealed class DoubleHitNumComponent(Node root) : HudNumComponent(root, "Items/DoubleHitNumItem", "DoubleHitPos")
{
    /// <summary>Shows a count, if wanted as a child of another node.</summary>
    public void ShowDoubleHitNum(int num, Node? TextNode = null) => Show("Content/Text", $"连击 {num}", "combo", TextNode);
}
