namespace Tavoro.Hotfix;

/// <summary>Asks the hero's parts to play an animation.</summary>
/// <param name="Name">The animation.</param>
/// <param name="Must">Passed on to each part that plays it.</param>
/// <param name="IsShadow">Whether the shadow's parts are meant, and not the hero's own.</param>
public sealed record AnimationData(string Name, bool Must, bool IsShadow);
