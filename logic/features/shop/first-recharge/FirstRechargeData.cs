namespace Tavoro.Hotfix;

/// <summary>The gift for the first recharge, and the ladder of rewards that follows it.</summary>
public sealed class FirstRechargeData
{
    /// <summary>The offer runs for this player.</summary>
    public bool mOpen;

    /// <summary>The first recharge is made.</summary>
    public bool mWhetherToPay;

    /// <summary>The gift, as a reward text.</summary>
    public string? mRechargeReward;

    /// <summary>The steps; the target of each is a map level.</summary>
    public List<ItemTaskEventInfo> mTaskList = [];
}
