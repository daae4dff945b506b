using System.Diagnostics.CodeAnalysis;

namespace Tavoro.Hotfix;

/// <summary>A record of one value, which travels under its current key or, for an older server, under its legacy key.</summary>
[SuppressMessage("Naming", "CA1708", Justification = "The keys \"value\" and \"Value\" are both part of the wire format.")]
public abstract class NetScalar<T> : NetValue
{
    public T? value;
    public T? mValue;

    /// <summary>The value under the key that is in use.</summary>
    public T? Value => HotfixNetData.IsNewCommand ? mValue : value;

    private protected void Hold(T held)
    {
        if (HotfixNetData.IsNewCommand) mValue = held;
        else value = held;
    }
}

/// <summary>An integer, and a second one whose meaning belongs to the command.</summary>
public class NetIntValue : NetScalar<int>
{
    public int mType;

    public NetIntValue() { }

    public NetIntValue(int value, int type = 0)
    {
        Hold(value);
        mType = type;
    }

    public int Type => mType;
}

/// <summary>A fraction, and an integer whose meaning belongs to the command.</summary>
public class NetFloatValue : NetScalar<float>
{
    public int mType;

    public NetFloatValue() { }

    public NetFloatValue(float value, int type = 0)
    {
        Hold(value);
        mType = type;
    }

    public int Type => mType;
}

/// <summary>A 64-bit integer, such as a role id or a time.</summary>
public class NetLongValue : NetScalar<long>
{
    public NetLongValue() { }

    public NetLongValue(long value) => Hold(value);
}

/// <summary>A text.</summary>
public class NetStringValue : NetScalar<string>
{
    public NetStringValue() { }

    public NetStringValue(string value) => Hold(value);
}
