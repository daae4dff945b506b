namespace Tavoro.Hotfix;

/// <summary>The answer to the claim of a day or of a tier.</summary>
public sealed class GetWelfareReward : NetValue
{
    public int mValue;
    public int mId;

    /// <summary>Whether the claim was granted; the log is told too.</summary>
    public bool CheckGranted()
    {
        GMDebug.Log(mValue == Refused ? "领取奖励失败" : "领取奖励成功");
        return mValue != Refused;
    }
}
