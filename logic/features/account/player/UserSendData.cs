namespace Tavoro.Hotfix;

/// <summary>The payload of the hero's and the battle's commands; each fills only the fields that it needs.</summary>
public class UserSendData
{
    public int mId;

    /// <summary>The mantissa of an amount of gold.</summary>
    public float mNeedKey;

    /// <summary>The exponent of that amount.</summary>
    public int mNeedJingDu;

    public int mLevel;
    public int mMaxLevel;
    public float mValue;
    public int mType;
    public float mBossMoneyKey;
    public int mBossMoneyJingDu;
    public string? mDps;
    public int mEquipNum;

    /// <summary>A value of <see cref="EnumMoneySource"/>.</summary>
    public int mMoneyType;
}
