using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Tavoro.Framework;

/// <summary>
/// The JSON form of stored objects and of the host's records: public fields under their own names, and the properties
/// that name their key with <see cref="JsonPropertyNameAttribute"/>. Unknown keys are skipped; missing ones leave the default.
/// </summary>
public static class FieldJson
{
    static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        // These texts never stand inside a web page, so Chinese needs no escaping.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { JsonConversions.Characters },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { JsonConversions.NameAxes, MapStoredMembers } },
    };

    /// <summary>The compact JSON text of a value, by its type at run time.</summary>
    public static string Write(object? value) => JsonSerializer.Serialize(value, Options);

    /// <exception cref="JsonException">The text is not well formed or does not fit <typeparamref name="T"/>.</exception>
    public static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options);

    static void MapStoredMembers(JsonTypeInfo record)
    {
        if (record.Kind != JsonTypeInfoKind.Object) return;

        foreach (var view in record.Properties.Where(IsView).ToList()) record.Properties.Remove(view);
        if (!record.Type.IsAbstract) record.CreateObject ??= () => RuntimeHelpers.GetUninitializedObject(record.Type);
    }

    static bool IsView(JsonPropertyInfo member) =>
        member.AttributeProvider is System.Reflection.PropertyInfo property && !property.IsDefined(typeof(JsonPropertyNameAttribute), true);
}
