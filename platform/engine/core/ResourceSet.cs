namespace Tavoro.Engine;

/// <summary>One version of the resources. It never changes, and is safe on any thread.</summary>
/// <param name="replacements">By their names, the full paths of the files that differ from those that came with the program.</param>
public sealed class ResourceSet(IReadOnlyDictionary<string, string> replacements)
{
    /// <summary>The full path of a resource. A path that would leave the folder is refused.</summary>
    public string PathOf(string relativePath)
    {
        if (replacements.TryGetValue(relativePath, out var replacement)) return replacement;

        var path = Path.GetFullPath(relativePath, ResourceFiles.Root);
        return path.StartsWith(ResourceFiles.Root + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"'{relativePath}' lies outside the resources", nameof(relativePath));
    }
}
