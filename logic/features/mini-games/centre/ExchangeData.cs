namespace Tavoro.Hotfix;

/// <summary>One offer of the points exchange.</summary>
public sealed class ExchangeData
{
    public int mId;

    /// <summary>The exchanges left; negative for an offer without limit.</summary>
    public int mCanExchange;

    /// <summary>Only the first entry counts.</summary>
    public List<RewardData> mCostList = [];

    public List<RewardData> mRewardList = [];

    /// <summary>Takes over what a newer record of the offer says; the lists stay the same objects.</summary>
    public void Copy(ExchangeData other)
    {
        mId = other.mId;
        mCanExchange = other.mCanExchange;
        mCostList.Clear();
        mCostList.AddRange(other.mCostList);
        mRewardList.Clear();
        mRewardList.AddRange(other.mRewardList);
    }
}
