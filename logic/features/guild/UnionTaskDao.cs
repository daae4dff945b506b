namespace Tavoro.Hotfix;

/// <summary>The guild's daily tasks; the server has none yet.</summary>
public sealed class UnionTaskDao : SectionDao<UnionTaskDao, UnionTaskData>
{
    /// <summary>Reports a deed that a task counts.</summary>
    public void SendUnionTask(int taskId, int taskType)
    {
    }
}
