namespace Tavoro.Hotfix;

/// <summary>A store whose model is one section of the login snapshot.</summary>
public abstract class SectionDao<T, TRecord> : BaseDao<T> where T : SectionDao<T, TRecord>, new() where TRecord : class, new()
{
    /// <summary>The section; an empty one outside a session, and when the server has sent none.</summary>
    public TRecord Record { get; private set; } = new();

    /// <summary>Takes the section of a new snapshot.</summary>
    public virtual void InitData(TRecord? section) => Record = section ?? new();

    public override void RstData() => Record = new();
}
