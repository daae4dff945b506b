namespace Tavoro.Framework;

/// <summary>Names that are put together many times a second, each made only once. For a bounded set of keys, on the main thread.</summary>
public sealed class Memo<TKey>(Func<TKey, string> make) where TKey : notnull
{
    readonly Dictionary<TKey, string> made = [];

    public string this[TKey key] => made.TryGetValue(key, out var name) ? name : made[key] = make(key);
}
