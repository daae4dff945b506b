namespace Tavoro.Hotfix;

/// <summary>The server's count of today's adverts.</summary>
public sealed class GMAdData : NetValue
{
    public List<AdData>? mAdDatas;

    /// <summary>The views of one place.</summary>
    public sealed record AdData(int mPlaceId, int mUseCount);
}
