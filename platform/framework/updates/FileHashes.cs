using System.Collections.Concurrent;
using System.Text.Json;

namespace Tavoro.Framework;

/// <summary>The hashes of files, each read again when its length or date has changed.</summary>
/// <param name="memoryFile">Remembers them from one start to the next; without one, each start reads every file anew.</param>
sealed class FileHashes(string? memoryFile = null)
{
    readonly ConcurrentDictionary<string, Entry> known = memoryFile is null ? [] : Recall(memoryFile);
    bool hasLearnt;

    /// <summary>Whether the file at a path is that resource. One that can't be read is not. Safe on any thread.</summary>
    public bool Holds(string path, ReleaseFile resource)
    {
        try
        {
            var file = new FileInfo(path);
            return file.Exists && file.Length == resource.Length && HashOf(file) == resource.Hash;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can not be read: {fault.Message}");
            return false;
        }
    }

    string HashOf(FileInfo file)
    {
        var path = file.FullName;
        if (known.GetValueOrDefault(path) is not { } entry || (entry.Length, entry.Written) != (file.Length, file.LastWriteTimeUtc))
        {
            using var bytes = file.OpenRead();
            known[path] = entry = new(file.Length, file.LastWriteTimeUtc, ReleaseFile.HashOf(bytes));
            hasLearnt = true;
        }
        return entry.Hash;
    }

    public void Save()
    {
        if (memoryFile is null || !hasLearnt) return;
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
