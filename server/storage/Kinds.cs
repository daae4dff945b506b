/*
 * Fills two opposite tables from the marks on the given types, once, in the constructor. Nothing
 * changes them afterwards, so Save.Check can look names up from several threads.
 */
using System.Reflection;

namespace Tavoro.Server;

/// <summary>The types that may be saved, with their names. A name or a type that is claimed twice stops the start.</summary>
sealed class Kinds
{
    readonly Dictionary<Type, string> names = [];
    readonly Dictionary<string, Type> types = [];

    public Kinds(IEnumerable<Type> marked)
    {
        foreach (var bearer in marked)
        {
            // A plain mark has a null Record and names its bearer; Saved<T> names T, and one
            // feature may bear several.
            foreach (var mark in bearer.GetCustomAttributes<SavedAttribute>(inherit: false)) Add(mark.Record ?? bearer, mark.Name);
        }
    }

    public string NameOf(Type type) => names.GetValueOrDefault(type) ?? throw new InvalidOperationException(
        $"{type} has no name in the save: mark it [Saved(\"name\")], or its feature [Saved<{type.Name}>(\"name\")].");

    /// <summary>
    /// Null for an unclaimed name, which Save.Check reports as a fault.
    /// </summary>
    public Type? TypeOf(string name) => types.GetValueOrDefault(name);

    void Add(Type type, string name)
    {
        if (!types.TryAdd(name, type)) throw new InvalidOperationException($"{types[name]} and {type} are both saved as \"{name}\".");
        if (!names.TryAdd(type, name)) throw new InvalidOperationException($"{type} is saved as \"{names[type]}\" and as \"{name}\".");
    }
}
