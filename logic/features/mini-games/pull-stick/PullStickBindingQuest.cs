namespace Tavoro.Hotfix;

/// <summary>A quest of one piece. Its command goes to the other piece of the event.</summary>
public sealed class PullStickBindingQuest : PullStickOrder
{
    public PullStickQuestTrigger Trigger;

    /// <summary>How many more times it may fire; 0 or less from the start means without limit.</summary>
    public int Times;

    /// <summary>A record of its own for each build of the board, as play counts <see cref="Times"/> down.</summary>
    public PullStickBindingQuest Copy() => (PullStickBindingQuest)MemberwiseClone();
}
