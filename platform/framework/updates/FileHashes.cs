using System.Collections.Concurrent;
using System.Text.Json;

namespace Tavoro.Framework;

/// <summary>The hashes of files, remembered from one start to the next for as long as a file keeps its length and date.</summary>
sealed class FileHashes(string memoryFile)
{
    readonly ConcurrentDictionary<string, Entry> known = Recall(memoryFile);
    bool hasLearnt;

    /// <summary>Whether the file at a path is that resource. Safe on any thread.</summary>
    public bool Holds(string path, ReleaseFile resource)
    {
        var file = new FileInfo(path);
        if (!file.Exists || file.Length != resource.Length) return false;

        if (known.GetValueOrDefault(path) is not { } entry || (entry.Length, entry.Written) != (file.Length, file.LastWriteTimeUtc))
        {
            using var bytes = file.OpenRead();
            known[path] = entry = new(file.Length, file.LastWriteTimeUtc, ReleaseFile.HashOf(bytes));
            hasLearnt = true;
        }
        return entry.Hash == resource.Hash;
    }

    public void Save()
    {
        if (!hasLearnt) return;
        hasLearnt = false;
        try { SafeFile.Write(memoryFile, JsonSerializer.SerializeToUtf8Bytes(known.Where(pair => File.Exists(pair.Key)).ToDictionary())); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{memoryFile} can not be written: {fault.Message}");
        }
    }

    static ConcurrentDictionary<string, Entry> Recall(string memoryFile)
    {
        try { return JsonSerializer.Deserialize<ConcurrentDictionary<string, Entry>>(File.ReadAllBytes(memoryFile)) ?? []; }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException) { return []; }
    }

    sealed record Entry(long Length, DateTime Written, string Hash);
}
