namespace Tavoro.Framework;

/// <summary>A key made of a type and a name that is mostly empty.</summary>
public readonly record struct TypeNamePair(Type Type, string Name = "")
{
    public override string ToString() => Name.Length == 0 ? $"{Type.FullName}" : $"{Type.FullName}.{Name}";
}
