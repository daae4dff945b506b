namespace Tavoro.Engine;

/// <summary>The way out to the player's browser.</summary>
public static class WebPage
{
    /// <summary>Opens an http or https address. Anything else is refused, because the system would as gladly run a local file.</summary>
    public static bool Open(string? address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https") return Stage.Device.Browse(page);
        Log.Warning($"'{address}' is not opened: it is no http or https address");
        return false;
    }
}
