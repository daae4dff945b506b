namespace Tavoro.Hotfix;

/// <summary>One game server of the login screen's list.</summary>
public sealed class AreaInfo
{
    public string? mId;
    public string? mName;

    /// <summary>0 is under maintenance, 2 busy, anything else open.</summary>
    public int mStatus;

    /// <summary>The address of its socket. It carries the login's ticket: keep it out of logs.</summary>
    public string mUrl = "";

    /// <summary>The group under which it is listed.</summary>
    public int mType;

    public string? mTypeName;
    public bool mNew;

    /// <summary>The name of the account's role there; empty when it has none.</summary>
    public string mRoleName = "";

    public int mIconID;
    public EnumRoleStatus mRoleStatus;

    public int Id
    {
        get => string.IsNullOrEmpty(mId) ? 0 : int.Parse(mId);
        set => mId = $"{value}";
    }
}
