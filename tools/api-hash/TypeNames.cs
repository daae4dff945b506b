/*
 * Spells types as text for PublicApi. The metadata library decodes a signature from the inside out
 * and calls these methods with the parts already spelled, so each adds only its own layer.
 * Definitions and references go through Join, which gives both the same form.
 */
using System.Collections.Immutable;
using System.Reflection.Metadata;

namespace Tavoro.ApiHash;

/// <summary>Spells the types of signatures.</summary>
sealed class TypeNames : ISignatureTypeProvider<string, object?>
{
    /// <summary>
    /// A nested type takes its owner's full name in place of a namespace: C inside A.B becomes
    /// "A.B.C". The recursion ends at the outermost type.
    /// </summary>
    public string GetTypeFromDefinition(MetadataReader reader, TypeDefinitionHandle handle, byte rawTypeKind)
    {
        var type = reader.GetTypeDefinition(handle);
        var owner = type.GetDeclaringType();
        return Join(reader, owner.IsNil ? null : GetTypeFromDefinition(reader, owner, 0), type.Namespace, type.Name);
    }

    public string GetTypeFromReference(MetadataReader reader, TypeReferenceHandle handle, byte rawTypeKind)
    {
        var type = reader.GetTypeReference(handle);
        // The scope of a nested type's reference is the type around it. Other scopes, such as an
        // assembly, do not enter the name.
        var isNested = type.ResolutionScope.Kind == HandleKind.TypeReference;
        var owner = isNested ? GetTypeFromReference(reader, (TypeReferenceHandle)type.ResolutionScope, 0) : null;
        return Join(reader, owner, type.Namespace, type.Name);
    }

    public string GetTypeFromSpecification(MetadataReader reader, object? context, TypeSpecificationHandle handle, byte rawTypeKind) =>
        reader.GetTypeSpecification(handle).DecodeSignature(this, context);

    public string GetPrimitiveType(PrimitiveTypeCode typeCode) => $"{typeCode}";

    public string GetGenericInstantiation(string genericType, ImmutableArray<string> typeArguments) =>
        $"{genericType}<{string.Join(", ", typeArguments)}>";

    /// <summary>
    /// Parameters are spelled by position, so their names don't matter; one mark stands for the
    /// type's own, two for the method's.
    /// </summary>
    public string GetGenericTypeParameter(object? context, int index) => $"!{index}";

    public string GetGenericMethodParameter(object? context, int index) => $"!!{index}";

    /// <summary>
    /// The rank keeps int[,], spelled "Int32[2]", apart from the plain array "Int32[]".
    /// </summary>
    public string GetArrayType(string elementType, ArrayShape shape) => $"{elementType}[{shape.Rank}]";

    public string GetSZArrayType(string elementType) => $"{elementType}[]";

    public string GetByReferenceType(string elementType) => $"{elementType}&";

    public string GetPointerType(string elementType) => $"{elementType}*";

    /// <summary>
    /// Pinning occurs only on local variables, which are no part of a member's signature.
    /// </summary>
    public string GetPinnedType(string elementType) => elementType;

    /// <summary>Modifiers belong to a signature: they set an init accessor apart from a set accessor.</summary>
    public string GetModifiedType(string modifier, string unmodifiedType, bool isRequired) => $"{unmodifiedType} {modifier}";

    public string GetFunctionPointerType(MethodSignature<string> signature) =>
        $"({string.Join(", ", signature.ParameterTypes)}) -> {signature.ReturnType}";

    static string Join(MetadataReader reader, string? owner, StringHandle space, StringHandle name) =>
        $"{owner ?? reader.GetString(space)}.{reader.GetString(name)}";
}
