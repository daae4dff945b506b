using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>The nodes of a tree from the back to the front: by sorting order, then by the tree. Drawing and hitting share it.</summary>
sealed class PaintOrder
{
    readonly List<Placed> nodes = [];

    // The order in the upper half and the index into the nodes in the lower, so that a plain sort is stable.
    readonly List<long> keys = [];
    bool forPointer;

    public int Count => keys.Count;

    public ref readonly Placed this[int index] => ref CollectionsMarshal.AsSpan(nodes)[(int)keys[index]];

    /// <summary>Gathers the nodes that may draw, or those that take the pointer.</summary>
    public void Collect(Node root, bool forPointer)
    {
        this.forPointer = forPointer;
        nodes.Clear();
        keys.Clear();
        Visit(root, new(root, Matrix3x2.Identity, Canvas.Size, Canvas.Screen, 1, false), 0, 0);
        keys.Sort();
    }

    void Visit(Node node, in Placed parent, int baseOrder, int order)
    {
        if (!node.Active || node.OutOfSight || (forPointer ? node.IgnoresPointer : node.Alpha <= 0)) return;
        if (node.SortingOrder is { } own) order = baseOrder = own;
        else if (node.OrderOffset is { } offset) order = baseOrder + offset;

        var placed = Place(node, parent);
        if (placed.Clip.IsEmpty) return;
        if (forPointer ? node.TakesPointer : node.ComponentList.Count > 0)
        {
            keys.Add((long)order << 32 | (uint)nodes.Count);
            nodes.Add(placed);
        }
        foreach (var child in node.ChildList) Visit(child, placed, baseOrder, order);
    }

    Placed Place(Node node, in Placed parent)
    {
        var size = node.SizeWithin(parent.Size);
        var matrix = node.BoxToParentBox(parent.Size);
        if (!forPointer)
        {
            if (node.Swell != 1) matrix = Matrix3x2.CreateScale(node.Swell, size / 2) * matrix;
            matrix.Translation += Node.Down(node.Nudge);
        }
        matrix *= parent.Matrix;
        var clip = node.Clips ? parent.Clip.Intersect(new Rect(Vector2.Zero, size).Bounds(matrix)) : parent.Clip;
        return new(node, matrix, size, clip, parent.Alpha * node.Alpha, parent.Grey || node.Grey);
    }
}
