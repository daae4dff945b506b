namespace Tavoro.Engine;

/// <summary>The pointer at one moment, in canvas points.</summary>
/// <param name="Delta">The way since the event before.</param>
/// <param name="PressedAt">Where it went down.</param>
public readonly record struct PointerEvent(Vector2 Position, Vector2 Delta, Vector2 PressedAt);
