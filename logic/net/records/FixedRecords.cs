namespace Tavoro.Hotfix;

/// <summary>A player as the account service describes one.</summary>
public class NetPlayerData : NetValue
{
    public string? mPlayerId;
    public int mDailyReward;
    public int mLastLoginTime;
    public bool mNewUser;
    public int mMoney;
    public string? mOpenId;
    public int mNewPlayerReward;
    public int mPassLevelBonus;
    public int mScore;
    public int mLevel;
    public string? mNickName;
    public string? mIconUrl;

    public string? PlayerId => mPlayerId;
    public int DailyReward => mDailyReward;
    public int LastLoginTime => mLastLoginTime;
    public bool NewUser => mNewUser;
    public int Money => mMoney;
    public string? OpenId => mOpenId;
    public int NewPlayerReward => mNewPlayerReward;
    public int PassLevelBonus => mPassLevelBonus;
    public int Score => mScore;
    public int Level => mLevel;
    public string? NickName => mNickName;
    public string? IconUrl => mIconUrl;
}

/// <summary>A bonus paid into a wallet.</summary>
public class NetBonusValue : NetValue
{
    public int mMoney;
    public int mPassLevelBonus;
    public string? mWalletId;

    public int Money => mMoney;
    public int PassLevelBonus => mPassLevelBonus;
    public string? WalletId => mWalletId;
}

/// <summary>The outcome of a draw, with the code that redeems it.</summary>
public class NetLotteryValue : NetValue
{
    public int mValue;
    public string? mCode;
    public string? mSecretKey;

    public NetLotteryValue() { }

    public NetLotteryValue(int value) => mValue = value;

    public int Value => mValue;
    public string? Code => mCode;
    public string? SecretKey => mSecretKey;
}

/// <summary>Whatever a look-up has found.</summary>
public class NetFindValue : NetValue
{
    public object? Data { get; private set; }
}

/// <summary>A message that the server pushes to players whose resources are not of the given version.</summary>
public class RuntimeMsg
{
    public string? mMsg;
    public int mInternalGameVersion;

    /// <summary>In the news of a release, what that was built against: it is for those whose next start fetches the release.</summary>
    public string? mBuiltAgainst;
}
