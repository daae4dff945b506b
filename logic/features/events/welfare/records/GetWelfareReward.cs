namespace Tavoro.Hotfix;

/// <summary>The answer to the claim of a day or of a tier.</summary>
public sealed class GetWelfareReward : NetValue
{
    /// <summary>-1 for a refusal.</summary>
    public int mValue;

    public int mId;

    /// <summary>Whether the claim was granted; the log is told too.</summary>
    public bool CheckGranted()
    {
        GMDebug.Log(mValue == -1 ? "领取奖励失败" : "领取奖励成功");
        return mValue != -1;
    }
}
