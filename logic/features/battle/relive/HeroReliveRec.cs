namespace Tavoro.Hotfix;

/// <summary>The answer to a relive: the records that the new run begins with.</summary>
public sealed class HeroReliveRec : NetValue
{
    public MercenaryData? mMercenaryData;
    public ArticleData? mGoodsData;
    public GMUserData? mGMUserData;
    public BattleData? mBattleData;
    public TalentData? mTalentData;

    /// <summary>-1 for a refusal, which has no records.</summary>
    public int mValue;
}
