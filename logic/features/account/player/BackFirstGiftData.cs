namespace Tavoro.Hotfix;

/// <summary>The days of the first-recharge gift.</summary>
public sealed class BackFirstGiftData
{
    public List<int>? mFirstGiftData;
    public int mAlreadyRecharge;
    public int mDay;
}
