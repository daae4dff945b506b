namespace Tavoro.Hotfix;

/// <summary>What has become of an application: undecided, accepted or refused.</summary>
public enum EnumFriendApplyStatus { Default, Enter, Cancel }

/// <summary>Whether the player has applied to a recommended player.</summary>
public enum EnumFriendRecommendStatus { Default, Enter }

/// <summary>The friends' section of the snapshot, and the answer to the request for any one of its lists.</summary>
public sealed class GMFriendData : NetValue
{
    public List<FriendData> mFriendDatas = [];
    public List<ApplyData> mApplyDatas = [];
    public List<RecommendData> mRecommendDatas = [];

    /// <summary>The gifts of stamina taken today.</summary>
    public int mGetPowerCount;
}

/// <summary>A player in a list of friends or of the league.</summary>
public class FriendBasisData
{
    public long mRoleId;
    public int mHeadId;
    public string mName = "";

    /// <summary>The highest stage reached.</summary>
    public int mMaxLevel;

    public int mMedal;
    public int mFrame;

    /// <summary>The same as the widgets for head and name take it.</summary>
    public HeroInfo ToHeroInfo() => HeroInfo.Of(mRoleId, mName, mHeadId, mFrame, mMedal);
}

/// <summary>A friend.</summary>
public sealed class FriendData : FriendBasisData
{
    /// <summary>Whether a gift of the friend waits to be taken.</summary>
    public bool mGetPower;

    /// <summary>Whether the player may still give to the friend today.</summary>
    public bool mGivePower;

    /// <summary>When the friend went offline, in milliseconds since 1970; 0 while online.</summary>
    public long mOutlineTime;
}

/// <summary>Somebody who asks to be the player's friend.</summary>
public sealed class ApplyData : FriendBasisData
{
    public EnumFriendApplyStatus mStatus;
}

/// <summary>Somebody whom the player might ask.</summary>
public sealed class RecommendData : FriendBasisData
{
    public EnumFriendRecommendStatus mStatus;
}
