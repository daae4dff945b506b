namespace Tavoro.Engine;

/// <summary>The folder that the content build fills.</summary>
public static class ResourceFiles
{
    /// <summary>The folder "resources" beside the program, or in the nearest folder above it.</summary>
    public static string Root => field ??= Locate();

    /// <summary>The full path of a resource. A path that would leave the folder is refused.</summary>
    public static string PathOf(string relativePath)
    {
        var path = Path.GetFullPath(relativePath, Root);
        return path.StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"'{relativePath}' lies outside the resources", nameof(relativePath));
    }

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
