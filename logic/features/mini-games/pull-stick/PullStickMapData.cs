namespace Tavoro.Hotfix;

/// <summary>A level of the pin game, as its file has it. Places are centres, in canvas units from the board's middle, y up.</summary>
public sealed class PullStickMapData
{
    public int Id;
    public int GoalEntityId;

    /// <summary>The goal stands on the first.</summary>
    public List<PullStickPathNode> PathNode = [];

    public List<PullStickAreaData> Wall = [], Stick = [];

    /// <summary>The first is the hero.</summary>
    public List<PullStickObject> Objects = [];

    public List<PullStickQuest> Quest = [];
}

/// <summary>A place on the hero's way.</summary>
public sealed class PullStickPathNode
{
    public int Id;
    public Vector2 Pos;
}

/// <summary>What every piece of a level has.</summary>
public abstract class PullStickPieceData
{
    /// <summary>A side of 0 or less keeps that of the piece's layout.</summary>
    public Vector2 Size;

    public Vector2 Pos;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float EularZ;

    /// <summary>A row of EntityInfo and of PullStickScriptInfo.</summary>
    public int EntityId;

    public List<PullStickBindingQuest> BindingQuest = [];
}

/// <summary>A wall or a pin.</summary>
public sealed class PullStickAreaData : PullStickPieceData
{
    /// <summary>The condition that a pin sets when it is out.</summary>
    public int SwitchId;
}

/// <summary>A character, a trap or a sensor.</summary>
public sealed class PullStickObject : PullStickPieceData
{
    /// <summary>By which quests and sensors name it; the hero's is 0.</summary>
    public int Id;

    /// <summary>A character's first walk, a spring's strength, a sensor's host.</summary>
    public int Pattern;
}
