namespace Tavoro.Hotfix;

/// <summary>The player's VIP level.</summary>
public sealed class VipDao : BaseDao<VipDao>
{
    /// <summary>Sends a request by its number; 1 asks for the page. The server has none yet.</summary>
    public void SendData(int x, int y)
    {
    }
}
