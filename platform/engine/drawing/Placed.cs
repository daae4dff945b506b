namespace Tavoro.Engine;

/// <summary>A node with all that it inherits from above.</summary>
/// <param name="Matrix">From its box (upper left corner, right and down) to the screen.</param>
/// <param name="Clip">The part of the screen left to it.</param>
public readonly record struct Placed(Node Node, Matrix3x2 Matrix, Vector2 Size, Rect Clip, float Alpha, bool Grey)
{
    /// <summary>The node's rectangle in its own box space.</summary>
    public Rect Box => new(Vector2.Zero, Size);

    internal bool Contains(Vector2 screenPoint) =>
        Clip.Contains(screenPoint) && Matrix3x2.Invert(Matrix, out var inverse) && Box.Contains(Vector2.Transform(screenPoint, inverse))
        && IsOnShape(Canvas.FromScreen(screenPoint));

    bool IsOnShape(Vector2 canvasPoint)
    {
        foreach (var component in Node.ComponentList)
        {
            if (component is IPointerShape shape && component.Enabled && !shape.TakesPointerAt(canvasPoint)) return false;
        }
        return true;
    }
}
