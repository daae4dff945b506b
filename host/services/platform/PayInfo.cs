/*
 * Holds an order's fields under the payment JSON's names. DesktopPlatform.ToPay reads one from its
 * payData text and uses only the order id; a field that the text lacks stays null, or 0 for the
 * amount.
 */
using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>An order as the platform's payment knows it. The amount is the price times 100.</summary>
public sealed class PayInfo
{
    /// <summary>
    /// Must hold no "#", because ToPay puts it into a message that NormalJniMethod splits there:
    /// "A#7" would pass on "S|A" and lose the status.
    /// </summary>
    [JsonPropertyName("cpOrderId")] public string? CpOrderId { get; set; }
    [JsonPropertyName("productName")] public string? ProductName { get; set; }
    [JsonPropertyName("productId")] public string? ProductId { get; set; }
    [JsonPropertyName("productDesc")] public string? ProductDesc { get; set; }
    [JsonPropertyName("uid")] public string? Uid { get; set; }
    [JsonPropertyName("roleId")] public string? RoleId { get; set; }
    [JsonPropertyName("roleName")] public string? RoleName { get; set; }
    [JsonPropertyName("serverId")] public string? ServerId { get; set; }
    [JsonPropertyName("serverName")] public string? ServerName { get; set; }
    [JsonPropertyName("ext")] public string? Ext { get; set; }
    [JsonPropertyName("amount")] public int Amount { get; set; }
}
