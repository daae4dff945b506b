namespace Tavoro.Hotfix;

/// <summary>The positions in a guild.</summary>
public enum UnionPosition { None, President, VicePresident, Member }

/// <summary>One member of the player's guild.</summary>
public sealed class UnionMembersData
{
    /// <summary>Stands in place of a time of going offline.</summary>
    public const string Online = "-1";

    public long mMemberId;
    public string mUnionMembersName = "";
    public int mUnionMenbersLevel;
    public int mMemberIconId, mFrame, mMedal;
    public UnionPosition mMemberPos;

    /// <summary>All that the member has earned in this guild, spent or not.</summary>
    public int mMemberContribution;

    /// <summary>When the member went offline, as date and time of the game's zone.</summary>
    public string mOutlineTime = Online;
}

/// <summary>One application to the player's guild.</summary>
public sealed class UnionApplicationList
{
    public long mRoleId;
    public string mPlayName = "";
    public int mIconID, mFrame, mMedal;

    /// <summary>The highest stage.</summary>
    public int mLayerNum;

    /// <inheritdoc cref="UnionMembersData.mOutlineTime"/>
    public string mOutTime = UnionMembersData.Online;
}

/// <summary>The applications that wait, oldest first.</summary>
public sealed class BackAppList
{
    public List<UnionApplicationList> mUnionApplicationList = [];
}
