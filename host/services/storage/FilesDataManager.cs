namespace Tavoro;

/// <summary>Plain text files, written line by line. A name that leads out of its folder is refused.</summary>
public sealed class FilesDataManager : ServiceInstance<FilesDataManager>
{
    /// <summary>Appends a line to a file of the profile.</summary>
    public void CreateFile(string name, string info) => CreateFile(GameEntryBase.GmConfig.ProfileFolder, name, info);

    /// <summary>Appends a line to a file, which is created if need be.</summary>
    public void CreateFile(string path, string name, string info)
    {
        GMDebug.Log(path);
        File.AppendAllLines(FileUtils.Inside(path, name), [info]);
    }

    /// <summary>The lines of a file; null when it cannot be read.</summary>
    public List<string>? LoadFile(string path, string name)
    {
        try { return [.. File.ReadLines(FileUtils.Inside(path, name))]; }
        catch (Exception exception) when (FileUtils.IsFileFailure(exception)) { return null; }
    }

    public void DeleteFile(string path, string name) => File.Delete(FileUtils.Inside(path, name));
}
