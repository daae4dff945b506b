namespace Tavoro.Hotfix;

/// <summary>The exchanges of the festivals; the server has none yet.</summary>
public sealed class FestivalExchangeDao : BaseDao<FestivalExchangeDao>
{
    /// <summary>The state of an exchange activity; null while it is not loaded.</summary>
    public FestivalExchangeData? GetFestivalExchangeData(int id) => null;
}

/// <summary>The state of one exchange activity.</summary>
public sealed class FestivalExchangeData
{
    /// <summary>6 is the Spring Festival, 7 the Lantern Festival.</summary>
    public int mFestivalType;
}
