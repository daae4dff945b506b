using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Tavoro.Server;

using Tavoro.Framework;

/// <summary>Turns a folder of resources into the next release. Clients see nothing of it until all of it is there.</summary>
sealed class Publisher(ReleaseFolder folder, ECDsa key)
{
    // By hash: two resources with the same bytes must not write their one file at once.
    readonly ConcurrentDictionary<string, Lazy<long>> zipLengths = [];

    /// <summary>Publishes every file below <paramref name="resources"/> but the build's own, whose names begin with a dot.</summary>
    public ReleaseList Publish(string resources)
    {
        var names = Directory.EnumerateFiles(resources, "*", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(resources, path).Replace('\\', '/'))
            .Where(name => !Path.GetFileName(name).StartsWith('.') && name != GameModule.SignatureAsset)
            .Order(StringComparer.Ordinal).ToList();

        List<ReleaseFile> files = [.. names.AsParallel().AsOrdered().Select(name => Add(name, Read(name)))];
        if (names.Contains(GameModule.Asset)) files.Add(Add(GameModule.SignatureAsset, Signatures.Sign(Read(GameModule.Asset), key)));

        var version = Math.Max(folder.ReadVersionFile()?.InternalResourceVersion ?? 0, HostConstant.PackagedResourceVersion) + 1;
        var builtAgainst = names.Contains(GameModule.Asset) ? GameModule.ApiOf(Read(GameModule.Asset)) : GameModule.ProgramApi;
        var list = new ReleaseList(HostConstant.VersionName, builtAgainst, version, files);
        Announce(list);
        return list;

        byte[] Read(string name) => File.ReadAllBytes(Path.Combine(resources, name));
    }

    /// <summary>Stores one resource, unless an earlier release has the same bytes.</summary>
    internal ReleaseFile Add(string name, byte[] bytes)
    {
        var hash = ReleaseFile.HashOf(new MemoryStream(bytes));
        return new(name, bytes.Length, hash, zipLengths.GetOrAdd(hash, new Lazy<long>(Store)).Value);

        long Store()
        {
            var stored = folder.PathOf(ReleaseFile.ZipNameOf(hash));
            if (!File.Exists(stored)) SafeFile.Write(stored, Zip(bytes));
            return new FileInfo(stored).Length;
        }
    }

    /// <summary>Stores a list and makes it the newest.</summary>
    internal void Announce(ReleaseList list)
    {
        var signed = list.Sign(key);
        var zipped = Zip(signed);
        var version = new VersionInfo
        {
            LatestGameVersion = list.GameVersion,
            BuiltAgainst = list.BuiltAgainst,
            InternalGameVersion = list.Version,
            InternalResourceVersion = list.Version,
            GameUpdateUrl = "./",
            VersionListLength = signed.Length,
            VersionListHashCode = VersionInfo.HashCodeOf(signed),
            VersionListZipLength = zipped.Length,
            VersionListZipHashCode = VersionInfo.HashCodeOf(zipped),
        };
        SafeFile.Write(folder.PathOf(version.VersionListName), zipped);
        SafeFile.Write(folder.VersionFile, Encoding.UTF8.GetBytes(FieldJson.Write(version)));
    }

    static byte[] Zip(byte[] bytes)
    {
        using var zipped = new MemoryStream();
        using (var zip = new GZipStream(zipped, CompressionLevel.Optimal)) zip.Write(bytes);
        return zipped.ToArray();
    }
}
