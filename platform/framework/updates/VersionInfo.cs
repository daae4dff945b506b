namespace Tavoro.Framework;

/// <summary>The version file: which release is the newest, and how to fetch its list. Nobody signs it, so it only points the way.</summary>
public sealed class VersionInfo
{
    public bool ForceGameUpdate;
    public string? LatestGameVersion;

    /// <summary>What the release was built against, as its list says too: a program that it doesn't fit need not fetch that.</summary>
    public string? BuiltAgainst;

    public int InternalGameVersion;
    public int InternalResourceVersion;

    /// <summary>Where the releases lie; a relative address counts from the version file.</summary>
    public string? GameUpdateUrl;

    public int VersionListLength;
    public int VersionListHashCode;
    public int VersionListZipLength;
    public int VersionListZipHashCode;

    /// <summary>The name under which the compressed list is served.</summary>
    public string VersionListName => $"list-{VersionListZipHashCode:x8}.dat";

    public static int HashCodeOf(ReadOnlySpan<byte> bytes) => (int)Crc32.Of(bytes);
}
