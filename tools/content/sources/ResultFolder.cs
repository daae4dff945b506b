namespace Tavoro.Content;

/// <summary>A folder of the resources that one step of the build fills alone, so that it can tell what is stale.</summary>
sealed class ResultFolder(ContentBuild build, string name)
{
    readonly string folder = Directory.CreateDirectory(Path.Combine(build.Resources, name)).FullName;
    readonly HashSet<string> current = [];

    /// <summary>Copies a file unless its copy is there already, and returns the path within the resources.</summary>
    public string Copy(FileInfo source, string file)
    {
        var target = new FileInfo(Path.Combine(folder, file));
        if (!target.Exists || target.Length != source.Length || target.LastWriteTimeUtc != source.LastWriteTimeUtc)
        {
            var part = source.CopyTo(target.FullName + ".part", overwrite: true);
            part.LastWriteTimeUtc = source.LastWriteTimeUtc;
            part.MoveTo(target.FullName, overwrite: true);
        }
        return Keep(file);
    }

    /// <summary>Writes a file unless it is there already, and returns the path within the resources.</summary>
    public string Write(string file, ReadOnlySpan<byte> bytes)
    {
        build.Write(Path.Combine(name, file), bytes);
        return Keep(file);
    }

    /// <summary>Deletes every file that this run neither copied nor wrote.</summary>
    public void RemoveStale()
    {
        foreach (var file in Directory.GetFiles(folder).Where(file => !current.Contains(Path.GetFileName(file)))) File.Delete(file);
    }

    string Keep(string file)
    {
        current.Add(file);
        return $"{name}/{file}";
    }
}
