namespace Tavoro.Server;

/// <summary>
/// Raised inside a relive, when hero, gold and map level have been reset and before the answer is put together:
/// a feature whose progress belongs to one run resets it here.
/// </summary>
/// <param name="FromLevel">The map level at which the run ended.</param>
/// <param name="EntersLeague">Whether the player asks to enter the league with this relive.</param>
sealed record Relived(int FromLevel, bool EntersLeague);
