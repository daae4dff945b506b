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
}
