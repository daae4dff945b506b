using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Tavoro.Hotfix;

/// <summary>
/// The JSON mapping of the game logic and its server. The public fields of a record are its keys, letter for letter; unknown keys
/// are skipped and missing ones leave the default. A type without public fields (anonymous, positional) goes by its properties.
/// </summary>
public static class RecordJson
{
    /// <summary>Reads and writes the fields alone: no accessor of a record runs, so none can reach a store.</summary>
    public static JsonSerializerOptions Options { get; } = Create(writeProperties: false);

    /// <summary>The same, but a record's public properties are written too, ahead of its fields: the form of a request's payload.</summary>
    public static JsonSerializerOptions PayloadOptions { get; } = Create(writeProperties: true);

    static JsonSerializerOptions Create(bool writeProperties) => new()
    {
        IncludeFields = true,
        // The texts are never embedded in a web page, and Chinese would double in size.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { JsonConversions.Characters },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver
        {
            Modifiers = { JsonConversions.NameAxes, contract => MapByFields(contract, writeProperties) },
        },
    };

    static void MapByFields(JsonTypeInfo contract, bool writeProperties)
    {
        if (!contract.Properties.Any(member => member.AttributeProvider is FieldInfo)) return;

        foreach (var property in contract.Properties.Where(member => member.AttributeProvider is not FieldInfo).ToList())
        {
            if (writeProperties) property.Set = null;
            else contract.Properties.Remove(property);
        }

        // A record needs no constructor for the reader's sake.
        var type = contract.Type;
        if (!type.IsAbstract) contract.CreateObject ??= () => RuntimeHelpers.GetUninitializedObject(type);
    }
}
