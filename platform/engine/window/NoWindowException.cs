namespace Tavoro.Engine;

/// <summary>This machine can't show a window. The message is one line for the player.</summary>
public sealed class NoWindowException(string message, Exception? cause = null) : Exception(message, cause);
