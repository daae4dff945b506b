namespace Tavoro.Hotfix;

/// <summary>How a day of the daily sign-in stands.</summary>
public enum EnumSigninStatus
{
    /// <summary>It lies ahead, or the server has not said.</summary>
    Unknown = 1,

    /// <summary>It was missed, and can be made up for.</summary>
    AdSignin = 2,

    /// <summary>It is today, and not signed yet.</summary>
    NotSignin = 3,

    Signedin = 4,
}

/// <summary>The running round of the daily sign-in.</summary>
public sealed class SigninData : NetValue
{
    public int mCurrDay;
    public SigninItemData[] mSigninItemDatas = [];

    /// <summary>One day; also the answer to signing it.</summary>
    public sealed class SigninItemData : NetValue
    {
        /// <summary>A row of the table ActivityWelfareSigninInfo.</summary>
        public int mConfigDay;

        public EnumSigninStatus mStatus;
    }
}
