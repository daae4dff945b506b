namespace Tavoro.Hotfix;

/// <summary>The adverts that the player has watched; none are offered yet.</summary>
public sealed class AdDao : BaseDao<AdDao>
{
    /// <summary>Asks for today's views of each place.</summary>
    public void ReqInfo() => Send(Constant.SocketKey.Command_AdInfo);
}
