namespace Tavoro.Hotfix;

/// <summary>An order as the platform's payment is told it.</summary>
/// <param name="ext">The mall type of the goods.</param>
/// <param name="amount">In hundredths of a yuan.</param>
public sealed record ChargePayData(
    string? cpOrderId, string ext, int amount, string? uid, string serverId, string? serverName, string? roleId, string? roleName,
    string productId, string productName, string productDesc, string? orderSign);
