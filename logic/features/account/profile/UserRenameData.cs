namespace Tavoro.Hotfix;

/// <summary>A change of the player's name, head or both, and the server's answer to it.</summary>
public sealed class UserRenameData : NetValue
{
    /// <summary>Empty to keep the name.</summary>
    public string? mNewName;

    /// <summary>0 to keep the head.</summary>
    public int mNewIconId;

    public int mValue;
}
