using System.Text.RegularExpressions;

namespace Tavoro.Server;

using Tavoro.Framework;

/// <summary>The one folder of the server's data that anybody may read: the version file, and the lists and files of all releases.</summary>
sealed partial class ReleaseFolder(string dataFolder)
{
    /// <summary>Where the version file is served.</summary>
    public const string VersionUrlPath = $"/{Name}/{VersionFileName}";

    const string Name = "releases", VersionFileName = "version.json";

    public string VersionFile => PathOf(VersionFileName);

    /// <summary>The version file; null while nothing is published.</summary>
    public VersionInfo? Newest => File.Exists(VersionFile) ? FieldJson.Read<VersionInfo>(File.ReadAllText(VersionFile)) : null;

    // Releases share their files, so the release and the platform that an address names make no difference.
    [GeneratedRegex($@"\A/{Name}/(?:(?<file>version\.json)|[\w/]*/(?<file>(?:list-)?[0-9a-f]+\.dat))\z")]
    private static partial Regex Address { get; }

    public string PathOf(string fileName) => Path.GetFullPath(Path.Combine(dataFolder, Name, fileName));

    /// <summary>The file that a request's path names; null for anything else.</summary>
    public string? FileAt(string urlPath) =>
        Address.Match(urlPath).Groups["file"] is { Success: true, Value: var name } && File.Exists(PathOf(name)) ? PathOf(name) : null;
}
