namespace Tavoro;

/// <summary>Places in the profile folder, the only folder that the game writes. A name that leads out of it is refused.</summary>
public static class FileUtils
{
    static readonly string[] Leftovers = [".gitkeep", "all-wcprops", "entries", "format"];

    static string ReadWriteFolder => GameEntryBase.GmConfig.ProfileFolder;

    /// <summary>A folder of the profile, created if need be. The result ends with "/".</summary>
    public static string GetReadWritePath(string path) => Created(GetFileInReadWritePath(path));

    /// <summary>The full path of a file of the profile; creates nothing.</summary>
    public static string GetFileInReadWritePath(string fileName) => Inside(ReadWriteFolder, fileName);

    /// <summary>A folder for files that are meant for the player, created if need be. The result ends with "/".</summary>
    public static string GetCustomPath(string path) => Created(Inside(GetFileInReadWritePath("Files"), path));

    /// <summary>The full path of <paramref name="name"/> in <paramref name="folder"/>.</summary>
    /// <exception cref="ArgumentException">The name leads out of the folder.</exception>
    public static string Inside(string folder, string name)
    {
        var root = AsFolder(folder);
        var path = Path.GetFullPath(EnginePathExtension.Combine(root, name));
        return path.StartsWith(root, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"'{name}' lies outside {root}", nameof(name));
    }

    public static bool IsExists(string fileName) => File.Exists(fileName);

    /// <summary>Creates a folder unless it exists.</summary>
    public static void IsNotExistsToCreateDirectory(string filePath)
    {
        try { Directory.CreateDirectory(filePath); }
        catch (Exception exception) when (IsFileFailure(exception)) { throw new IOException($"创建目标目录失败：{exception.Message}", exception); }
    }

    /// <summary>Deletes a folder with all in it; with <paramref name="isReadWritePath"/> it lies in the profile.</summary>
    /// <exception cref="ArgumentException">The profile itself would go, and the keys to the player's roles with it.</exception>
    public static void DeleteDirectory(string path, bool isReadWritePath)
    {
        var folder = isReadWritePath ? GetFileInReadWritePath(path) : path;
        if (AsFolder(ReadWriteFolder).StartsWith(AsFolder(folder), StringComparison.Ordinal))
            throw new ArgumentException($"'{path}' holds the whole profile", nameof(path));
        if (!Directory.Exists(folder)) return;

        Directory.Delete(folder, recursive: true);
        GMDebug.Log($"Remove:{folder}");
    }

    /// <summary>Deletes what version control left below a folder, then the empty folders below it. Links are not followed.</summary>
    public static void RemoveEmptyDirectory(string sourcePath)
    {
        if (!Directory.Exists(sourcePath)) return;

        foreach (var file in Directory.GetFiles(sourcePath).Where(file => Leftovers.Contains(Path.GetFileName(file))))
        {
            File.Delete(file);
            GMDebug.Log($"Remove:{file}");
        }
        foreach (var folder in Directory.GetDirectories(sourcePath).Where(folder => new DirectoryInfo(folder).LinkTarget is null))
        {
            RemoveEmptyDirectory(folder);
            if (!Directory.EnumerateFileSystemEntries(folder).Any()) Directory.Delete(folder);
        }
    }

    /// <summary>The full path of every packaged file below "Assets/GameMain/" + <paramref name="path"/>.</summary>
    public static List<string> GetFiles(string path)
    {
        var folder = EnginePathExtension.Assets2SystemPath($"Assets/GameMain/{path}");
        var all = Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [];
        var files = all.Where(file => Path.GetExtension(file) != ".meta").ToList();
        GMDebug.Log(files.Count);
        return files;
    }

    /// <summary>The name under which the update server keeps the resources of the desktop build.</summary>
    public static string GetPlatformPath() => "Windows64";

    /// <summary>Whether the file system refused, as opposed to the program being wrong.</summary>
    public static bool IsFileFailure(Exception exception) => exception is IOException or UnauthorizedAccessException;

    static string AsFolder(string path) => Path.GetFullPath(path + Path.DirectorySeparatorChar);

    static string Created(string folder) => Path.TrimEndingDirectorySeparator(Directory.CreateDirectory(folder).FullName) + "/";
}
