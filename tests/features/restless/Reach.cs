using System.Reflection;

namespace Tavoro.Tests;

/// <summary>A control that the pointer can reach, and where.</summary>
/// <param name="Name">Its path; the rows of a list, from the third on, share theirs.</param>
sealed record Reach(Control Control, Vector2 Point, string Name)
{
    const int DistinctRows = 2;

    static readonly Vector2[] Spots = [new(0.5f, 0.5f), new(0.1f, 0.9f), new(0.9f, 0.1f), new(0.5f, 0.03f), new(0.5f, 0.97f)];

    static readonly FieldInfo Listeners = typeof(Button).GetField(nameof(Button.Clicked), BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>Whether it is a button that nobody hears. A toggle needs nobody: its state may be read later.</summary>
    public bool IsDead => Control is Button { Interactable: true } and not Toggle
        && Listeners.GetValue(Control) is null && Control.Node.Components.OfType<Control>().Count() == 1;

    /// <summary>All that can be worked on the screen as it is.</summary>
    public static List<Reach> All()
    {
        Stage.Root.LayoutNow();
        var order = new PaintOrder();
        order.Collect(Stage.Root, forPointer: true);
        List<Placed> frontFirst = [.. Enumerable.Range(0, order.Count).Reverse().Select(index => order[index])];
        return [.. frontFirst.Select(placed => Of(placed, frontFirst)).OfType<Reach>()];
    }

    static Reach? Of(Placed placed, List<Placed> frontFirst)
    {
        if (placed.Node.Get<Control>() is not { IsLive: true } control) return null;

        var box = placed.Box.Bounds(placed.Matrix).Intersect(placed.Clip);
        foreach (var point in Spots.Select(spot => box.Min + box.Size * spot))
        {
            var hit = frontFirst.Find(other => other.Contains(point)).Node;
            var isReached = control is ScrollView ? hit?.IsWithin(placed.Node) == true : hit == placed.Node;
            if (isReached) return new(control, point, NameOf(placed.Node));
        }
        return null;
    }

    static string NameOf(Node node)
    {
        if (node.Parent is null) return "";
        if (node.Get<UGuiForm>() != null) return node.Name;

        var name = int.TryParse(node.Name, out var row) ? $"{Math.Min(row, DistinctRows)}" : node.Name;
        var twins = node.Parent.Children.Take(node.SiblingIndex).Count(sibling => sibling.Active && sibling.Name == node.Name);
        return $"{NameOf(node.Parent)}/{name}{new string('\'', Math.Min(twins, DistinctRows))}";
    }
}
