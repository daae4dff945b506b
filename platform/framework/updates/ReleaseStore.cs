using System.IO.Compression;

namespace Tavoro.Framework;

/// <summary>
/// The folder of fetched resources. Files lie under their hashes and change nothing by arriving; a list beside them, named after its
/// server, says which release is in force there. The methods read and hash whole files, so they belong on another thread than the game's.
/// </summary>
public sealed class ReleaseStore
{
    const int ChunkBytes = 64 << 10;

    readonly string listFile, filesFolder;
    readonly ReleaseTrust trust;
    readonly ReleaseTrials trials;
    readonly FileHashes packagedHashes, fetchedHashes = new();

    /// <param name="server">Whose releases to install; those of other servers stay out of sight.</param>
    public ReleaseStore(string folder, string server, ReleaseTrust trust)
    {
        var name = Uri.EscapeDataString(server);
        listFile = Path.Combine(folder, $"{name}.list");
        trials = new(Path.Combine(folder, $"{name}.failed"));
        filesFolder = Path.Combine(folder, "files");
        this.trust = trust;
        packagedHashes = new(Path.Combine(folder, "hashes.json"));
        Installed = ReadInstalled();
    }

    /// <summary>The release that was last committed; null while there are only the resources that came with the program.</summary>
    public ReleaseList? Installed { get; private set; }

    public int InstalledVersion => Installed?.Version ?? trust.PackagedVersion;

    internal int PackagedVersion => trust.PackagedVersion;

    /// <summary>Whether this program has the members that a release was built against.</summary>
    internal bool Fits(string? builtAgainst) => builtAgainst == trust.ProgramApi;

    /// <inheritdoc cref="ResourceUpdater.SetAside"/>
    internal void SetAside() => trials.Begin(InstalledVersion);

    /// <inheritdoc cref="ResourceUpdater.GiveUp"/>
    internal void GiveUp() => trials.Fail(InstalledVersion);

    /// <inheritdoc cref="ResourceUpdater.Readmit"/>
    internal void Readmit() => trials.Pass();

    /// <exception cref="InvalidDataException">It is not signed, not for this program, or no newer than what is installed.</exception>
    internal ReleaseList Accept(byte[] signedList)
    {
        var list = ReleaseList.Read(signedList, trust.PublicKey);
        if (!Fits(list.BuiltAgainst)) throw new InvalidDataException($"The release is for another program, a build of {list.GameVersion}");
        if (list.Version <= InstalledVersion)
            throw new InvalidDataException($"The release has version {list.Version}, and {InstalledVersion} is installed");
        return list;
    }

    /// <summary>The files of a release that are neither in the package nor here, each content once.</summary>
    internal List<ReleaseFile> Lacking(ReleaseList list) =>
        [.. Locate(list).Where(place => place.Path is null).Select(place => place.File).DistinctBy(file => file.Hash)];

    /// <summary>Where a compressed file may lie until it is checked.</summary>
    /// <exception cref="IOException">There is no room for so many bytes.</exception>
    internal string DownloadPath(string name, long bytes)
    {
        var path = Path.Combine(Directory.CreateDirectory(filesFolder).FullName, name);
        File.Open(path, new FileStreamOptions
        {
            Mode = FileMode.Create, Access = FileAccess.Write, PreallocationSize = bytes, Options = FileOptions.DeleteOnClose,
        }).Dispose();
        return path;
    }

    /// <summary>Unpacks a download and keeps it if it is that resource.</summary>
    /// <exception cref="InvalidDataException">It is something else.</exception>
    internal void Take(string download, ReleaseFile file)
    {
        var draft = $"{download}.part";
        try
        {
            using (var unpacked = File.Create(draft))
            {
                Unpack(download, unpacked, file.Length);
                unpacked.Flush(flushToDisk: true);
                unpacked.Position = 0;
                if (ReleaseFile.HashOf(unpacked) != file.Hash) throw new InvalidDataException("Its hash is not the listed one");
            }
            File.Move(draft, PathOf(file), overwrite: true);
        }
        finally
        {
            File.Delete(draft);
            File.Delete(download);
        }
    }

    /// <exception cref="InvalidDataException">It is no GZip file, or holds more than so many bytes.</exception>
    internal static void Unpack(string download, Stream into, long mostBytes)
    {
        using var packed = new GZipStream(File.OpenRead(download), CompressionMode.Decompress);
        var chunk = new byte[ChunkBytes];
        for (int length; (length = packed.Read(chunk)) > 0; into.Write(chunk, 0, length))
        {
            if (into.Position + length > mostBytes) throw new InvalidDataException($"It unpacks to more than {mostBytes} bytes");
        }
    }

    /// <summary>Puts a release in force, in one move.</summary>
    /// <exception cref="InvalidDataException">A file is lacking, or its code is not signed; nothing has changed then.</exception>
    internal void Commit(byte[] signedList)
    {
        var list = Accept(signedList);
        CheckCode(list, Open(list) ?? throw new InvalidDataException("The release is not complete"));
        SafeFile.Write(listFile, signedList);
        Installed = list;
    }

    /// <summary>The resources of the installed release; null when there is none, when it is set aside, or when a file is lacking.</summary>
    internal ResourceSet? OpenInstalled()
    {
        if (Installed is null) return null;
        if (trials.Admits(InstalledVersion)) return Open(Installed);

        Log.Warning($"Release {InstalledVersion} is set aside: a start on it has failed or was cut off.");
        return null;
    }

    /// <summary>The resources of a release; null when one of its files is lacking.</summary>
    internal ResourceSet? Open(ReleaseList list)
    {
        Dictionary<string, string> replacements = [];
        foreach (var (file, path) in Locate(list))
        {
            if (path is null)
            {
                Log.Warning($"Release {list.Version} can not be opened: '{file.Name}' is lacking or damaged.");
                return null;
            }
            replacements[file.Name] = path;
        }
        return new(replacements);
    }

    /// <summary>Deletes what broken downloads have left, and the files that neither this release nor the installed one has.</summary>
    internal int Sweep(ReleaseList wanted)
    {
        if (!Directory.Exists(filesFolder)) return 0;

        var stale = Directory.GetFiles(filesFolder).Except(wanted.Files.Concat(Installed?.Files ?? []).Select(PathOf)).ToList();
        return stale.Count(path => TryChange(path, File.Delete));
    }

    /// <summary>Makes a change that the game can do without. If that fails, the log tells of it.</summary>
    internal static bool TryChange(string path, Action<string> change)
    {
        try
        {
            change(path);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can not be changed: {fault.Message}");
            return false;
        }
    }

    string PathOf(ReleaseFile file) => Path.Combine(filesFolder, file.Hash);

    /// <summary>Where the files of a release lie, in their order; null for one that is neither in the package nor here.</summary>
    List<(ReleaseFile File, string? Path)> Locate(ReleaseList list)
    {
        List<(ReleaseFile, string?)> places = [.. list.Files.AsParallel().AsOrdered().Select(file => (file, Locate(file)))];
        packagedHashes.Save();
        return places;
    }

    // Fetched files are few, so each start can afford to find a damage that has left length and date alone.
    string? Locate(ReleaseFile file)
    {
        var (packaged, fetched) = (ResourceFiles.Packaged.PathOf(file.Name), PathOf(file));
        if (packagedHashes.Holds(packaged, file)) return packaged;
        return fetchedHashes.Holds(fetched, file) ? fetched : null;
    }

    void CheckCode(ReleaseList list, ResourceSet files)
    {
        if (trust.SignedFile is not var (code, signatureName) || !list.Files.Any(file => file.Name == code)) return;

        var signature = File.Exists(files.PathOf(signatureName)) ? File.ReadAllBytes(files.PathOf(signatureName)) : null;
        if (!Signatures.IsValid(File.ReadAllBytes(files.PathOf(code)), signature, trust.PublicKey))
            throw new InvalidDataException($"{code} has no valid signature");
    }

    ReleaseList? ReadInstalled()
    {
        try { return File.Exists(listFile) ? Accept(File.ReadAllBytes(listFile)) : null; }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{listFile} is set aside: {fault.Message}");
            return null;
        }
    }
}
