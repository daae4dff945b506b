using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>The base of the host's reply records.</summary>
public abstract class NetValue
{
    /// <summary>The code of the made-up reply to a request that failed or timed out.</summary>
    public const int RequestFailed = -404;

    /// <summary>0 for success, a positive code of the server, or <see cref="RequestFailed"/>.</summary>
    [JsonPropertyName("mError")] public int Error { get; set; }
}

/// <summary>A record of one value, which travels as "mValue" under the new key set and as "value" under the legacy one.</summary>
public abstract class NetValue<T> : NetValue
{
    protected NetValue(T value) => Value = value;

    public T? Value
    {
        get => NetData.IsNewCommand ? Current : Legacy;
        set
        {
            if (NetData.IsNewCommand) Current = value;
            else Legacy = value;
        }
    }

    [JsonInclude, JsonPropertyName("value")] internal T? Legacy { get; set; }
    [JsonInclude, JsonPropertyName("mValue")] internal T? Current { get; set; }
}

/// <summary>A whole number, with a second one whose meaning belongs to the command.</summary>
public sealed class NetIntValue(int value, int type = 0) : NetValue<int>(value)
{
    [JsonPropertyName("mType")] public int Type { get; set; } = type;
}

/// <summary>A fraction, with a whole number whose meaning belongs to the command.</summary>
public sealed class NetFloatValue(float value, int type = 0) : NetValue<float>(value)
{
    [JsonPropertyName("mType")] public int Type { get; set; } = type;
}

/// <summary>One text.</summary>
public sealed class NetStringValue(string value) : NetValue<string>(value);

/// <summary>A list of its own, copied from the given items. A reply without the list leaves it absent.</summary>
public sealed class NetArray<T>(IEnumerable<T>? array) : NetValue<List<T>>([.. array ?? []])
{
    [JsonPropertyName("mType")] public int Type { get; set; }

    public int Count => Value?.Count ?? 0;

    public T this[int index] => (Value ?? [])[index];
}

/// <summary>A key and its value.</summary>
public sealed class NetKeyValue<TKey, TValue>(TKey key, TValue value) : NetValue
{
    [JsonPropertyName("mKey")] public TKey Key { get; set; } = key;
    [JsonPropertyName("mValue")] public TValue Value { get; set; } = value;
}

/// <summary>Data of any shape.</summary>
public sealed class NetFindValue : NetValue
{
    [JsonPropertyName("mData")] public object? Data { get; set; }
}
