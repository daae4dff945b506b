namespace Tavoro.Hotfix;

/// <summary>What an <see cref="Unveiling"/> shows.</summary>
/// <param name="Quality">From 1 to 5: it colours the light, and the rarer a thing, the longer its moment.</param>
public sealed record PreciousFind(string Name, string Picture, int Quality)
{
    /// <summary>It comes out of an egg.</summary>
    public bool IsHatched { get; init; }
}
