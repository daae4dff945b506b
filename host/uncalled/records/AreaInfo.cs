using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>Whether a role may be played.</summary>
public enum EnumRoleStatus { Unknown, Normal, Ban, Abnormal }

/// <summary>One server area as the host would read it; the game logic has a record of its own, whose id is a text.</summary>
public sealed class AreaInfo
{
    [JsonPropertyName("mId")] public int Id { get; set; }
    [JsonPropertyName("mName")] public string? Name { get; set; }
    [JsonPropertyName("mStatus")] public int Status { get; set; }
    [JsonPropertyName("mUrl")] public string? Url { get; set; }
    [JsonPropertyName("mType")] public int Type { get; set; }
    [JsonPropertyName("mTypeName")] public string? TypeName { get; set; }
    [JsonPropertyName("mNew")] public bool New { get; set; }
    [JsonPropertyName("mRoleName")] public string? RoleName { get; set; }
    [JsonPropertyName("mIconID")] public int IconID { get; set; }
    [JsonPropertyName("mRoleStatus")] public EnumRoleStatus RoleStatus { get; set; }
}
