namespace Tavoro.Hotfix;

/// <summary>The gift packs that the server offers for a while; it offers none yet.</summary>
public sealed class PushGiftbagDao : BaseDao<PushGiftbagDao>
{
    /// <summary>Whether any pack is on offer.</summary>
    public bool GetActivityStatus() => false;

    /// <summary>Opens the newest pack when its turn among the pop-ups has come, and says whether it did.</summary>
    public bool ShowPushGift() => false;

    /// <summary>Asks for the packs on offer.</summary>
    public void PullData()
    {
    }
}
