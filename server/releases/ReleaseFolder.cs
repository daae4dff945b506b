using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tavoro.Server;

using Tavoro.Framework;

/// <summary>The one folder of the server's data that anybody may read: the version file, and the lists and files of all releases.</summary>
sealed partial class ReleaseFolder(string dataFolder)
{
    /// <summary>Where the version file is served.</summary>
    public const string VersionUrlPath = $"/{Name}/{VersionFileName}";

    const string Name = "releases", VersionFileName = "version.json";

    DateTime lastDamage;

    public string VersionFile => PathOf(VersionFileName);

    /// <summary>The newest release, if any. A version file that makes no sense counts as none, and is logged once.</summary>
    public VersionInfo? Newest
    {
        get
        {
            try { return ReadVersionFile(); }
            catch (InvalidDataException fault)
            {
                var damage = File.GetLastWriteTimeUtc(VersionFile);
                if (damage != lastDamage) Log.Error($"Server: no release is offered: {fault.Message}");
                lastDamage = damage;
                return null;
            }
        }
    }

    // Releases share their files, so the release and the platform that an address names make no difference.
    [GeneratedRegex($@"\A/{Name}/(?:(?<file>version\.json)|[\w/]*/(?<file>(?:list-)?[0-9a-f]+\.dat))\z")]
    private static partial Regex Address { get; }

    /// <summary>The version file; null while nothing is published.</summary>
    /// <exception cref="InvalidDataException">It makes no sense.</exception>
    public VersionInfo? ReadVersionFile()
    {
        try { return File.Exists(VersionFile) ? FieldJson.Read<VersionInfo>(File.ReadAllText(VersionFile)) : null; }
        catch (JsonException fault) { throw new InvalidDataException($"{VersionFile} can not be read: {fault.Message}", fault); }
    }

    public string PathOf(string fileName) => Path.GetFullPath(Path.Combine(dataFolder, Name, fileName));

    /// <summary>The file that a request's path names; null for anything else.</summary>
    public string? FileAt(string urlPath) =>
        Address.Match(urlPath).Groups["file"] is { Success: true, Value: var name } && File.Exists(PathOf(name)) ? PathOf(name) : null;
}
