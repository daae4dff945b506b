using System.Text.Json.Serialization;

namespace Tavoro.Hotfix;

/// <summary>A list, and an integer whose meaning belongs to the command.</summary>
public class NetArray<T> : NetScalar<List<T>>
{
    public int mType;

    public NetArray() { }

    /// <summary>Holds a copy of <paramref name="array"/>; none gives an empty list.</summary>
    public NetArray(IEnumerable<T>? array) => Hold([.. array ?? []]);

    public int Count => Items.Count;

    public int Type => mType;

    /// <summary>The items; empty where the sender left the list out.</summary>
    [JsonIgnore]
    public IReadOnlyList<T> Items => (IReadOnlyList<T>?)Value ?? [];

    public T Item(int index) => Items[index];
}
