namespace Tavoro.Hotfix;

/// <summary>How far the board of the pin game has come.</summary>
public enum PullStickStep { LoadingMap, Spawning, WaitingForPieces, Playing, Over }
