namespace Tavoro.Hotfix;

/// <summary>The answer to a relive: the records that the new run begins with.</summary>
public sealed class HeroReliveRec : NetValue
{
    public MercenaryData? mMercenaryData;
    public ArticleData? mGoodsData;
    public GMUserData? mGMUserData;
    public BattleData? mBattleData;
    public TalentData? mTalentData;

    /// <summary>Or <see cref="NetValue.Refused"/>, which comes without records.</summary>
    public int mValue;
}
