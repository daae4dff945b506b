namespace Tavoro.Hotfix;

/// <summary>The guilds that can be joined; the server has none yet.</summary>
public sealed class UnionListDao : BaseDao<UnionListDao>
{
    /// <summary>Asks for the list of guilds.</summary>
    public void SendUnionListData()
    {
    }
}
