namespace Tavoro.Engine;

/// <summary>The name of a class that a layout wants on one of its nodes. Whoever knows such classes acts on it.</summary>
public sealed class ScriptTag(string name) : Component
{
    public string Name => name;

    protected override Component Copy() => new ScriptTag(name);
}
