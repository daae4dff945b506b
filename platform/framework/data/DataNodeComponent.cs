using System.Diagnostics.CodeAnalysis;

namespace Tavoro.Framework;

/// <summary>Named values that one part of the game publishes for others, such as the places of the battle units.</summary>
public sealed class DataNodeComponent
{
    readonly Dictionary<string, object> nodes = [];

    public void SetData<T>(string path, T value) where T : notnull => nodes[path] = value;

    /// <summary>The value of a node that must exist and hold a <typeparamref name="T"/>.</summary>
    public T GetData<T>(string path) =>
        TryGetData<T>(path, out var value) ? value : throw new FrameworkException($"Data node '{path}' holds no {typeof(T).Name}.");

    public bool TryGetData<T>(string path, [MaybeNullWhen(false)] out T value)
    {
        var stored = nodes.GetValueOrDefault(path);
        value = stored is T typed ? typed : default;
        return stored is T;
    }
}
