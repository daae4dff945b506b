/*
 * Carries the version service's data as plain JSON properties, with no logic or checks of its own.
 * System.Text.Json matches each property by the exact string in its attribute, so the C# names may
 * change but those strings may not.
 */
using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>What the version service says about the newest build, and where its version file is.</summary>
public sealed class BuildInfo
{
    [JsonPropertyName("mGameVersion")] public string? GameVersion { get; set; }
    /// <summary>
    /// A key missing from the JSON leaves 0 here, indistinguishable from a 0 that was sent.
    /// </summary>
    [JsonPropertyName("mInternalGameVersion")] public int InternalGameVersion { get; set; }
    [JsonPropertyName("mResourceVersionName")] public string? ResourceVersionName { get; set; }
    [JsonPropertyName("mCheckVersionUrl")] public string? CheckVersionUrl { get; set; }
    [JsonPropertyName("mCheckVersionIosUrl")] public string? CheckVersionIosUrl { get; set; }
    [JsonPropertyName("mCheckVersionAndroidUrl")] public string? CheckVersionAndroidUrl { get; set; }
    [JsonPropertyName("mStandaloneAppUrl")] public string? StandaloneAppUrl { get; set; }
    [JsonPropertyName("mIosAppUrl")] public string? IosAppUrl { get; set; }
    [JsonPropertyName("mAndroidAppUrl")] public string? AndroidAppUrl { get; set; }
    [JsonPropertyName("mStronger")] public int Stronger { get; set; }
    [JsonPropertyName("mShenhe")] public int Shenhe { get; set; }
}
