using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Tavoro.Framework;

/// <summary>The forms that every JSON mapping of the game gives to vectors and characters.</summary>
public static class JsonConversions
{
    static readonly Type[] Vectors = [typeof(Vector2), typeof(Vector3), typeof(Quaternion)];

    /// <summary>Writes a character as its code, and reads it from that or from a text of one letter.</summary>
    public static JsonConverter Characters { get; } = new CharacterConverter();

    /// <summary>Makes a vector an object of "x", "y", "z" and "w".</summary>
    public static void NameAxes(JsonTypeInfo contract)
    {
        if (!Vectors.Contains(contract.Type)) return;

        foreach (var member in contract.Properties.ToList())
        {
            if (member.AttributeProvider is FieldInfo) member.Name = member.Name.ToLowerInvariant();
            else contract.Properties.Remove(member);
        }
    }

    sealed class CharacterConverter : JsonConverter<char>
    {
        public override char Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.Number) return (char)reader.GetUInt16();

            return reader.GetString() is [var letter] ? letter : throw new JsonException("A character is a text of exactly one letter.");
        }

        public override void Write(Utf8JsonWriter writer, char value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }
}
