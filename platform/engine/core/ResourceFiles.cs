namespace Tavoro.Engine;

/// <summary>The folder that the content build fills, and the updates that lie over it.</summary>
public static class ResourceFiles
{
    /// <summary>The folder "resources" beside the program, or in the nearest folder above it.</summary>
    public static string Root => field ??= Locate();

    /// <summary>The files that came with the program, whatever has been fetched since.</summary>
    public static ResourceSet Packaged { get; } = new(new Dictionary<string, string>());

    /// <summary>The files in use. What was read from the former ones is read anew when it is next asked for.</summary>
    public static ResourceSet Current { get; set; } = Packaged;

    /// <inheritdoc cref="ResourceSet.PathOf"/>
    public static string PathOf(string relativePath) => Current.PathOf(relativePath);

    static string Locate()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var resources = Path.Combine(folder.FullName, "resources");
            if (Directory.Exists(resources)) return resources;
        }
        throw new DirectoryNotFoundException($"No folder 'resources' in or above {AppContext.BaseDirectory}: build the content first");
    }
}
