namespace Tavoro;

/// <summary>Joins the parts of asset names and file paths.</summary>
public static class EnginePathExtension
{
    /// <summary>The parts in order, with one "/" at each seam.</summary>
    public static string Combine(params string[] paths) => paths.Aggregate((head, tail) => (head.EndsWith('/'), tail.StartsWith('/')) switch
    {
        (true, true) => head + tail[1..],
        (false, false) => $"{head}/{tail}",
        _ => head + tail,
    });

    /// <summary>The full path of the packaged file whose name begins with "Assets/".</summary>
    public static string Assets2SystemPath(string assetPath) => ResourceFiles.Packaged.PathOf(assetPath);

    /// <summary>The inverse of <see cref="Assets2SystemPath"/>.</summary>
    public static string System2AssetsPath(string systemPath) => Path.GetRelativePath(ResourceFiles.Root, systemPath).Replace('\\', '/');
}
