namespace Tavoro.Hotfix;

/// <summary>The switches that the client acts on.</summary>
public enum SwitchType
{
    Unknown = 0,
    DebugLog = 100001,
}

/// <summary>The switches of an account: all of them in the login snapshot, the changed ones in a push.</summary>
public sealed class SwitchData
{
    public List<SwitchItemData>? mSwitchItemData;
}

/// <summary>One switch; the value 0 is off.</summary>
public sealed class SwitchItemData
{
    public int mId;
    public int mValue;
}
