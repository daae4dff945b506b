namespace Tavoro.Hotfix;

/// <summary>One game server of the login screen's list.</summary>
public sealed class AreaInfo
{
    /// <summary>The values of <see cref="mStatus"/>; any other counts as open.</summary>
    public const int Maintenance = 0, Open = 1, Busy = 2;

    public string? mId;
    public string? mName;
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

    /// <summary>Whether it may be entered.</summary>
    public bool IsOpen => mStatus != Maintenance;

    /// <summary>The sprite that shows <see cref="mStatus"/>.</summary>
    public string StateIcon => mStatus switch
    {
        Maintenance => "Login/loading_function_disabled",
        Busy => "Login/loading_function_Hot",
        _ => "Login/loading_function_highlight",
    };
}
