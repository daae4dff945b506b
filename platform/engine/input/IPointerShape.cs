namespace Tavoro.Engine;

/// <summary>A component that narrows where its node takes the pointer. Elsewhere in the node's box a tap reaches what lies below.</summary>
public interface IPointerShape
{
    /// <summary>Asked only for points within the box.</summary>
    bool TakesPointerAt(Vector2 canvasPoint);
}
