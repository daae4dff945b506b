using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>The state of a player's bonus wallet.</summary>
public sealed class NetBonusValue : NetValue
{
    [JsonPropertyName("mMoney")] public int Money { get; set; }
    [JsonPropertyName("mPassLevelBonus")] public int PassLevelBonus { get; set; }
    [JsonPropertyName("mWalletId")] public string? WalletId { get; set; }
}

/// <summary>The outcome of a draw, with the code that redeems it.</summary>
public sealed class NetLotteryValue(int value) : NetValue
{
    [JsonPropertyName("mValue")] public int Value { get; init; } = value;
    [JsonPropertyName("mCode")] public string? Code { get; set; }
    [JsonPropertyName("mSecretKey")] public string? SecretKey { get; set; }
}

/// <summary>One reward that was paid out.</summary>
public sealed class NetRewardLog(int money, int type, string outTime) : NetValue
{
    [JsonPropertyName("mMoney")] public int Money { get; set; } = money;
    [JsonPropertyName("mType")] public int Type { get; set; } = type;
    [JsonPropertyName("mOutTime")] public string? OutTime { get; set; } = outTime;
}
