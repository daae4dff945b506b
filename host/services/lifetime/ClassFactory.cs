using System.Reflection;

namespace Tavoro;

/// <summary>Creates host objects by type, by class name or from JSON.</summary>
public static class ClassFactory
{
    const BindingFlags AnyConstructor =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;

    /// <summary>A new object of the class "Tavoro." + <paramref name="generic"/>, from the host or else from any loaded assembly.</summary>
    public static object GetClassByName(string generic, params object?[] args)
    {
        var name = $"Tavoro.{generic}";
        var type = AppDomain.CurrentDomain.GetAssemblies().Prepend(typeof(ClassFactory).Assembly)
            .Select(assembly => assembly.GetType(name))
            .FirstOrDefault(found => found != null);
        return Create(type ?? throw new ArgumentException($"There is no class '{name}'", nameof(generic)), args);
    }

    /// <summary>The record that a JSON text describes.</summary>
    public static T? GetClassByName<T>(string data) => FieldJson.Read<T>(data);

    /// <summary>A new object, made by the constructor that takes <paramref name="args"/>.</summary>
    public static T GetClass<T>(params object?[] args) => (T)Create(typeof(T), args);

    static object Create(Type type, object?[] args) => Activator.CreateInstance(type, AnyConstructor, null, args, null)!;
}
