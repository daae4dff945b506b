/*
 * Maps the entries of listed replies by their attribute names, which must stay as they are in the
 * JSON even if a property is renamed. The entries do not derive from NetValue, so they have no
 * error code of their own. A key that the reply lacks leaves 0 or null, so a 0 may also mean a
 * missing number.
 */
using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>One entry of the "findCondition" reply.</summary>
public sealed class HostCondition
{
    [JsonPropertyName("mId")] public int Id { get; set; }
    [JsonPropertyName("mValue")] public int Value { get; set; }
}

/// <summary>One entry of the "findNotice" reply.</summary>
public sealed class NoticeData
{
    [JsonPropertyName("mId")] public string? Id { get; set; }
    [JsonPropertyName("mContent")] public string? Content { get; set; }
    [JsonPropertyName("mReward")] public string? Reward { get; set; }
    [JsonPropertyName("mDate")] public long Date { get; set; }
    [JsonPropertyName("mIsReceive")] public int IsReceive { get; set; }
    [JsonPropertyName("mSignature")] public string? Signature { get; set; }
}

/// <summary>One entry of the "findMail" reply.</summary>
public sealed class HostMail
{
    [JsonPropertyName("mId")] public string? Id { get; set; }
    [JsonPropertyName("mType")] public int Type { get; set; }
    [JsonPropertyName("mContent")] public string? Content { get; set; }
    [JsonPropertyName("mTitle")] public string? Title { get; set; }
    [JsonPropertyName("mReward")] public string? Reward { get; set; }
    /// <summary>
    /// A text, whereas NoticeData.Date is a number, so code written for one cannot take the other
    /// unconverted.
    /// </summary>
    [JsonPropertyName("mDate")] public string? Date { get; set; }
    [JsonPropertyName("mReceive")] public int Receive { get; set; }
}

/// <summary>One row of a leaderboard.</summary>
public sealed class HostRankingData
{
    [JsonPropertyName("mId")] public string? Id { get; set; }
    [JsonPropertyName("mOrder")] public int Order { get; set; }
    [JsonPropertyName("mIcon")] public string? Icon { get; set; }
    /// <summary>
    /// Travels as "mName", while NetPlayerData has its NickName under "mNickName".
    /// </summary>
    [JsonPropertyName("mName")] public string? NickName { get; set; }
    [JsonPropertyName("mScore")] public int Score { get; set; }
    [JsonPropertyName("mCrossId")] public int CrossId { get; set; }
}
