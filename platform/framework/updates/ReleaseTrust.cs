namespace Tavoro.Framework;

/// <summary>What a release must be to be run by this program.</summary>
/// <param name="PublicKey">The key that has signed its list.</param>
/// <param name="ProgramApi">The hash of this program's public members, which it must have been built against.</param>
/// <param name="PackagedVersion">The number of the resources that came with the program, which it must exceed.</param>
public sealed record ReleaseTrust(string PublicKey, string ProgramApi, int PackagedVersion)
{
    /// <summary>The resource that holds code, and the one that must hold the same key's signature of it.</summary>
    public (string Name, string SignatureName)? SignedFile { get; init; }
}
