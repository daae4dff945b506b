namespace Tavoro.Hotfix;

/// <summary>A key with its value.</summary>
public class NetKeyValue<TKey, TValue> : NetValue
{
    public TKey? mKey;
    public TValue? mValue;

    public NetKeyValue() { }

    public NetKeyValue(TKey key, TValue value) => (mKey, mValue) = (key, value);

    public TKey? Key => mKey;

    public TValue? Value => mValue;
}

/// <summary>Two integers, as a payload or a reply of its own.</summary>
public class IntKeyIntValue : NetKeyValue<int, int>
{
    public IntKeyIntValue() { }

    public IntKeyIntValue(int key, int value) : base(key, value) { }
}

/// <summary>Two integers inside another record: it has no outcome code.</summary>
public class IntKeyAndIntValue
{
    public int mKey;
    public int mValue;

    public int Key => mKey;

    public int Value => mValue;
}
