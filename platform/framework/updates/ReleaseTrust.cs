namespace Tavoro.Framework;

/// <summary>What a release must be to be run by this program.</summary>
/// <param name="PublicKey">The key that has signed its list.</param>
/// <param name="GameVersion">The program that it was made for.</param>
/// <param name="PackagedVersion">The number of the resources that came with the program, which it must exceed.</param>
public sealed record ReleaseTrust(string PublicKey, string GameVersion, int PackagedVersion)
{
    /// <summary>The resource that holds code, and the one that must hold the same key's signature of it.</summary>
    public (string Name, string SignatureName)? SignedFile { get; init; }
}
