namespace Tavoro.Engine;

/// <summary>Writes a player's files.</summary>
public static class SafeFile
{
    /// <summary>Replaces a file in one move, so that it is either old or new and never half written. Only its user can read it.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);

        // Two copies of the program may share a profile: neither may move the other's half-written draft into place.
        var part = $"{path}.{Environment.ProcessId}.part";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(part, options))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(part, path, overwrite: true);
        }
        finally
        {
            // Still there only after a failure, and on a full disk every byte counts.
            File.Delete(part);
        }
    }

    /// <summary>The path of a file's companion: "game.db" has "game-copy.db" beside it.</summary>
    public static string Beside(string path, string role) => $"{Path.ChangeExtension(path, null)}-{role}{Path.GetExtension(path)}";

    /// <summary>As <see cref="Beside"/>, with the first number that makes it a new file.</summary>
    public static string FreeNameBeside(string path, string role)
    {
        for (var number = 1; ; number++)
        {
            if (Beside(path, $"{role}-{number}") is var name && !File.Exists(name)) return name;
        }
    }
}
