namespace Tavoro.Server;

/// <summary>Names a type in the save. The name holds for good: the type itself may then be renamed or moved.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class SavedAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The type that is named, where it is not the one that bears the mark.</summary>
    internal virtual Type? Record => null;
}

/// <summary>Names a record of the client in the save. It stands on the feature that keeps such records.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class SavedAttribute<T>(string name) : SavedAttribute(name) where T : class
{
    internal override Type Record => typeof(T);
}
