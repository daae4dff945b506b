namespace Tavoro.Hotfix;

/// <summary>Who a player is and how lists show them.</summary>
public class UserBaseData
{
    public long mRoleId;
    public string mRoleName = "";

    /// <summary>A row of the table PlayerHeadInfo.</summary>
    public int mIconID;

    /// <summary>The frame that is worn around the head; 0 for none.</summary>
    public int mFrame;

    /// <summary>The badge that is worn; 0 for none.</summary>
    public int mMedal;
}
