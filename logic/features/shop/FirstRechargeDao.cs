namespace Tavoro.Hotfix;

/// <summary>The gift for the first recharge.</summary>
public sealed class FirstRechargeDao : BaseDao<FirstRechargeDao>
{
    /// <summary>Whether the gift is on offer; the server offers none yet.</summary>
    public bool IsOpen() => false;

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
    }
}
