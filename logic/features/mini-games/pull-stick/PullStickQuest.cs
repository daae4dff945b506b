namespace Tavoro.Hotfix;

/// <summary>What a quest does to its target.</summary>
public enum PullStickCommond { Move, Think, SetCondition, Despawn }

/// <summary>What happens to a piece.</summary>
public enum PullStickQuestTrigger { Think, CollisionEnter, CollisionExit, TriggerEnter, TriggerExit, TriggerStay, Attack, Dead, Land }

/// <summary>A quest of the level: it fires once, when the conditions have changed and match.</summary>
public sealed class PullStickQuest : PullStickOrder
{
    /// <summary>The bits that must all be set, and those that must all be clear.</summary>
    public int Positive, Negative;

    public bool Matches(int conditions) => (conditions & Positive) == Positive && (conditions & Negative) == 0;
}
