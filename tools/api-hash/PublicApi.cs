/*
 * Reduces assemblies to one hash of what callers can see, by reading metadata without loading any
 * code. HashOf gathers text lines from LinesOf, which keeps the visible types and has Describe
 * spell each type and its visible members. TypeNames turns the types in signatures into text.
 * Whatever enters a line changes the hash, and whatever is left out can change unnoticed.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Security.Cryptography;
using System.Text;

namespace Tavoro.ApiHash;

/// <summary>
/// What other assemblies can use of one: its visible types and members, and the values of constants, which the compiler copies into
/// its callers. Code, private members and build ids don't count.
/// </summary>
sealed class PublicApi(MetadataReader metadata)
{
    /// <summary>
    /// One instance can serve all assemblies, because it holds no state and is handed the reader
    /// where it needs one.
    /// </summary>
    static readonly TypeNames Names = new();

    /// <summary>The same on every machine, whatever the order of assemblies and members.</summary>
    public static string HashOf(IEnumerable<Stream> assemblies)
    {
        // Ordinal order ignores the culture of the machine, and sorting whole lines removes the
        // order of the input.
        var lines = assemblies.SelectMany(LinesOf).Order(StringComparer.Ordinal);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
    }

    static List<string> LinesOf(Stream assembly)
    {
        using var file = new PEReader(assembly);
        var metadata = file.GetMetadataReader();
        var api = new PublicApi(metadata);
        var name = metadata.GetString(metadata.GetAssemblyDefinition().Name);
        // The list must be filled here: the queries are lazy and would otherwise read metadata
        // after the reader is disposed.
        return [.. metadata.TypeDefinitions.Where(api.IsVisible).SelectMany(api.Describe).Select(line => $"{name} {line}")];
    }

    /// <summary>
    /// A nested type counts only if each type around it does too, so a public type inside an
    /// internal one is left out. Protected ones count, as a subclass elsewhere can reach them.
    /// </summary>
    bool IsVisible(TypeDefinitionHandle handle)
    {
        var type = metadata.GetTypeDefinition(handle);
        return (type.Attributes & TypeAttributes.VisibilityMask) switch
        {
            TypeAttributes.Public => true,
            TypeAttributes.NestedPublic or TypeAttributes.NestedFamily or TypeAttributes.NestedFamORAssem =>
                IsVisible(type.GetDeclaringType()),
            _ => false,
        };
    }

    // Fields and methods number their visibilities alike.
    static bool IsVisible(MethodAttributes member) =>
        (member & MethodAttributes.MemberAccessMask) is MethodAttributes.Public or MethodAttributes.Family or MethodAttributes.FamORAssem;

    IEnumerable<string> Describe(TypeDefinitionHandle handle)
    {
        var type = metadata.GetTypeDefinition(handle);
        var name = Names.GetTypeFromDefinition(metadata, handle, 0);
        // An interface defined in this assembly is dropped if it is not visible. One from another
        // assembly is only a reference here, without visibility to check, and stays. The base type
        // is not filtered.
        var bases = type.GetInterfaceImplementations().Select(each => metadata.GetInterfaceImplementation(each).Interface)
            .Where(each => each.Kind != HandleKind.TypeDefinition || IsVisible((TypeDefinitionHandle)each))
            .Prepend(type.BaseType).Select(NameOf).Order(StringComparer.Ordinal);

        // Whether a type has a static constructor is its own affair.
        var attributes = type.Attributes & ~TypeAttributes.BeforeFieldInit;
        // The type's name goes before each member, so that equal members of two types remain
        // distinct after the lines are sorted.
        return type.GetFields().Select(metadata.GetFieldDefinition)
            .Where(field => IsVisible((MethodAttributes)field.Attributes)).Select(Describe)
            .Concat(type.GetMethods().Select(metadata.GetMethodDefinition).Where(method => IsVisible(method.Attributes)).Select(Describe))
            .Select(member => $"{name} {member}")
            .Prepend($"{name}{Describe(type.GetGenericParameters())}: {string.Join(", ", bases)} ({attributes})");
    }

    /// <summary>
    /// For example, a constant Max of type int with the value 5 gives "Max: Int32 = Int32
    /// 05000000", followed by its attributes.
    /// </summary>
    string Describe(FieldDefinition field) =>
        $"{metadata.GetString(field.Name)}: {field.DecodeSignature(Names, null)}{ValueOf(field.GetDefaultValue())} ({field.Attributes})";

    string Describe(MethodDefinition method)
    {
        var signature = method.DecodeSignature(Names, null);
        var defaults = method.GetParameters().Select(metadata.GetParameter).Select(each => ValueOf(each.GetDefaultValue()));
        return $"{metadata.GetString(method.Name)}{Describe(method.GetGenericParameters())}({string.Join(", ", signature.ParameterTypes)})"
            + $": {signature.ReturnType}{string.Concat(defaults)} ({method.Attributes})";
    }

    /// <summary>
    /// Parameter names are left out, so renaming T changes nothing, while a new constraint does.
    /// Without generic parameters the result is empty.
    /// </summary>
    string Describe(GenericParameterHandleCollection parameters)
    {
        return string.Concat(parameters.Select(metadata.GetGenericParameter).Select(each => $"<{each.Attributes} {ConstraintsOf(each)}>"));

        string ConstraintsOf(GenericParameter parameter) =>
            string.Join(", ", parameter.GetConstraints().Select(each => NameOf(metadata.GetGenericParameterConstraint(each).Type)));
    }

    string ValueOf(ConstantHandle handle)
    {
        if (handle.IsNil) return "";

        var constant = metadata.GetConstant(handle);
        // The type code separates values with equal bytes: the int 0 and a null reference are both
        // stored as four zero bytes.
        return $" = {constant.TypeCode} {Convert.ToHexString(metadata.GetBlobBytes(constant.Value))}";
    }

    /// <summary>
    /// Nil comes first, as interfaces have no base type. The last case is for constructed types
    /// such as a generic base with its arguments; a handle of another kind would fail the cast.
    /// </summary>
    string NameOf(EntityHandle type) => type switch
    {
        { IsNil: true } => "",
        { Kind: HandleKind.TypeDefinition } => Names.GetTypeFromDefinition(metadata, (TypeDefinitionHandle)type, 0),
        { Kind: HandleKind.TypeReference } => Names.GetTypeFromReference(metadata, (TypeReferenceHandle)type, 0),
        _ => Names.GetTypeFromSpecification(metadata, null, (TypeSpecificationHandle)type, 0),
    };
}
