namespace Tavoro.Hotfix;

/// <summary>The slot machine.</summary>
public sealed class SlotsDao : BaseDao<SlotsDao>
{
    /// <summary>Sends the request numbered <paramref name="x"/> about <paramref name="y"/>; 1 asks for the machine's page.</summary>
    public void SlotsSend(int x, int y)
    {
    }
}
