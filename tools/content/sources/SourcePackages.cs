using System.Collections.Concurrent;

namespace Tavoro.Content;

/// <summary>The packages that <c>tools/fetch-sources</c> unpacked, one folder each.</summary>
sealed class SourcePackages(string root)
{
    /// <summary>The file that marks a package as another release than the one that the recipes were written for.</summary>
    const string OtherRelease = ".other-release";

    static readonly string[][] KindsOfFile = [[".png", ".webp", ".jpg"], [".ogg", ".wav"]];

    readonly ConcurrentDictionary<string, ILookup<string, string>> filesByName = [];

    /// <summary>The folder that all working copies of this user share.</summary>
    public static string UserCache => Path.Combine(
        Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } cache
            ? cache
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache"),
        "tavoro");

    public static SourcePackages OfUser() => new(Path.Combine(UserCache, "sources"));

    /// <summary>The file of a row's columns "package" and "path".</summary>
    public FileInfo Find(RecipeRow row) => Find(row.Line, row["package"], row["path"]);

    /// <summary>A file of a package. Another release may have moved, converted or dropped it: then its nearest kin serves.</summary>
    public FileInfo Find(RecipeLine asker, string package, string path)
    {
        var folder = Path.Combine(root, package);
        var file = new FileInfo(Path.Combine(folder, path));
        if (file.Exists) return file;
        if (!Directory.Exists(folder)) throw asker.Mistake($"the package {package} is not fetched: run tools/fetch-sources");
        var isOtherRelease = File.Exists(Path.Combine(folder, OtherRelease));
        var kin = isOtherRelease ? FindMoved(folder, file.FullName) ?? FindStandIn(folder, file.FullName) : null;
        return kin != null ? new FileInfo(kin) : throw asker.Mistake($"the package {package} has no file {path}");
    }

    string? FindMoved(string folder, string wanted) => Nearest(FilesOf(folder)[Path.GetFileNameWithoutExtension(wanted)], wanted);

    string? FindStandIn(string folder, string wanted)
    {
        var standIn = Nearest(FilesOf(folder).SelectMany(files => files), wanted);
        if (standIn != null)
            Console.WriteLine($"This release lacks {Path.GetRelativePath(root, wanted)}: using {Path.GetFileName(standIn)}");
        return standIn;
    }

    ILookup<string, string> FilesOf(string folder) => filesByName.GetOrAdd(folder, _ =>
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .ToLookup(file => Path.GetFileNameWithoutExtension(file)));

    static string? Nearest(IEnumerable<string> files, string wanted)
    {
        var extensions = Array.Find(KindsOfFile, kind => kind.Contains(Path.GetExtension(wanted))) ?? [];
        return files.Where(file => extensions.Contains(Path.GetExtension(file))).MaxBy(file => file.AsSpan().CommonPrefixLength(wanted));
    }
}
