namespace Tavoro.Content;

/// <summary>One run of the content build: where it reads and writes, and the faults it found.</summary>
sealed class ContentBuild : IDisposable
{
    readonly IDisposable turn;
    readonly List<string> faults = [];

    public ContentBuild(string content, string resources)
    {
        Content = Path.GetFullPath(content);
        Resources = Directory.CreateDirectory(resources).FullName;
        // A shell and an editor may build at the same time: the second waits, then finds all done.
        turn = Engine.LockFile.Take(Path.Combine(Resources, ".lock"), TimeSpan.MaxValue);
    }

    /// <summary>The folder of the sources, <c>content/</c>.</summary>
    public string Content { get; }

    /// <summary>The folder of the results, <c>build/resources/</c>.</summary>
    public string Resources { get; }

    /// <summary>The faults so far, each in the form that compilers use.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>Fails the build; <paramref name="file"/> is relative to <see cref="Content"/>. Safe on any thread.</summary>
    public void Fault(string file, int line, string text)
    {
        lock (faults) faults.Add($"{Path.Combine(Content, file)}({line}): error CONTENT: {text}");
    }

    /// <summary>Writes a result unless it is there already, so that nothing downstream sees a change that is none.</summary>
    public void Write(string file, ReadOnlySpan<byte> bytes)
    {
        var path = Path.Combine(Resources, file);
        if (File.Exists(path) && bytes.SequenceEqual(File.ReadAllBytes(path))) return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".part", bytes);
        File.Move(path + ".part", path, overwrite: true);
    }

    /// <summary>Prints the faults and returns the exit code.</summary>
    public int Finish()
    {
        foreach (var fault in faults.Distinct()) Console.WriteLine(fault);
        return faults.Count == 0 ? 0 : 1;
    }

    public void Dispose() => turn.Dispose();
}
