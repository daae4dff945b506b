namespace Tavoro.Hotfix;

/// <summary>What a quest does to its target.</summary>
public enum PullStickCommond { Move, Think, SetCondition, Despawn }

/// <summary>What happens to a piece.</summary>
public enum PullStickQuestTrigger { Think, CollisionEnter, CollisionExit, TriggerEnter, TriggerExit, TriggerStay, Attack, Dead, Land }

/// <summary>A scripted command, and the pieces that it concerns.</summary>
public abstract class PullStickOrder
{
    /// <summary>The filters that are no object's id.</summary>
    public const int EveryPiece = -1, EveryCharacter = -2;

    public PullStickCommond CommandId;
    public int Parameter;
    public int TargetFilter;

    /// <summary>Whether the filter lets a piece through.</summary>
    public bool Selects(PullStickEntity piece) => TargetFilter switch
    {
        EveryPiece => true,
        EveryCharacter => piece is PullStickCharacter,
        _ => TargetFilter >= 0 && TargetFilter == piece.ObjectId,
    };
}

/// <summary>A quest of the level: it fires once, when the conditions have changed and match.</summary>
public sealed class PullStickQuest : PullStickOrder
{
    /// <summary>The bits that must all be set, and those that must all be clear.</summary>
    public int Positive, Negative;

    public bool Matches(int conditions) => (conditions & Positive) == Positive && (conditions & Negative) == 0;
}

/// <summary>A quest of one piece. Its command goes to the other piece of the event.</summary>
public sealed class PullStickBindingQuest : PullStickOrder
{
    public PullStickQuestTrigger Trigger;

    /// <summary>How many more times it may fire; 0 or less from the start means without limit.</summary>
    public int Times;

    /// <summary>A record of its own for each build of the board, as play counts <see cref="Times"/> down.</summary>
    public PullStickBindingQuest Copy() => (PullStickBindingQuest)MemberwiseClone();
}
