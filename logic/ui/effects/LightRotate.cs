namespace Tavoro.Hotfix;

/// <summary>Turns its node by the same angle at every step, whatever the game's speed.</summary>
public sealed class LightRotate : Component
{
    /// <summary>Counter-clockwise.</summary>
    public bool DirLeft { get; set; } = true;

    /// <summary>Degrees a step.</summary>
    public float Speed { get; set; } = 1;

    protected override void Update() => Node.Rotation = (Node.Rotation + (DirLeft ? Speed : -Speed)) % 360;

    protected override Component Copy() => new LightRotate { DirLeft = DirLeft, Speed = Speed };
}
