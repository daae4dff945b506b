using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>A score to be entered in a leaderboard.</summary>
public sealed class UploadScoreData(int score, int crossId, int type)
{
    [JsonPropertyName("mScore")] public int Score { get; set; } = score;
    [JsonPropertyName("mCrossId")] public int CrossId { get; set; } = crossId;
    [JsonPropertyName("mType")] public int Type { get; set; } = type;
}

/// <summary>Any record to be uploaded, with the number of its kind.</summary>
public sealed class UploadData<T>(int type, T data)
{
    [JsonPropertyName("mType")] public int Type { get; set; } = type;
    [JsonPropertyName("mData")] public T Data { get; set; } = data;
}
