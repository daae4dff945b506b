namespace Tavoro.Hotfix;

/// <summary>The player's privilege cards.</summary>
public sealed class VIPCardDao : BaseDao<VIPCardDao>
{
    /// <summary>Whether the player holds the card that skips adverts; none is sold yet.</summary>
    public bool HaveAdCard() => false;

    /// <summary>Whether the player holds a card; none is sold yet.</summary>
    public bool CheckCardStatus(VIPCardType type) => false;
}
