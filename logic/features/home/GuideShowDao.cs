namespace Tavoro.Hotfix;

/// <summary>The windows that present a newly opened feature; none are shown yet.</summary>
public sealed class GuideShowDao : BaseDao<GuideShowDao>
{
    /// <summary>Asks which windows have a reward waiting.</summary>
    public void ReqInfo() => Send(Constant.SocketKey.Command_GuideSystemInfo);
}
