/*
 * Carries account data as JSON, together with the error code that both records inherit from
 * NetValue. PlatformInterface.Login fills a NetLoginData with the device id and an empty name, and
 * hands its text to the bridge's LoginData. DesktopPlatform overrides that step and sends a map
 * with keys of its own instead, such as "mUid".
 */
using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>A player's account summary.</summary>
public sealed class NetPlayerData : NetValue
{
    [JsonPropertyName("mPlayerId")] public string? PlayerId { get; set; }
    [JsonPropertyName("mDailyReward")] public int DailyReward { get; set; }
    [JsonPropertyName("mLastLoginTime")] public int LastLoginTime { get; set; }
    [JsonPropertyName("mNewUser")] public bool NewUser { get; set; }
    [JsonPropertyName("mMoney")] public int Money { get; set; }
    [JsonPropertyName("mOpenId")] public string? OpenId { get; set; }
    [JsonPropertyName("mNewPlayerReward")] public int NewPlayerReward { get; set; }
    [JsonPropertyName("mPassLevelBonus")] public int PassLevelBonus { get; set; }
    [JsonPropertyName("mScore")] public int Score { get; set; }
    [JsonPropertyName("mLevel")] public int Level { get; set; }
    [JsonPropertyName("mNickName")] public string? NickName { get; set; }
    [JsonPropertyName("mIconUrl")] public string? IconUrl { get; set; }
}

/// <summary>The account that a platform has signed in.</summary>
public sealed class NetLoginData(string openId, string nickName) : NetValue
{
    [JsonPropertyName("openid")] public string? OpenId { get; set; } = openId;
    [JsonPropertyName("name")] public string? NickName { get; set; } = nickName;
    /// <summary>
    /// No constructor parameter sets it, so it is null in the record that PlatformInterface.Login
    /// makes.
    /// </summary>
    [JsonPropertyName("iconurl")] public string? Icon { get; set; }
}
