namespace Tavoro.Framework;

/// <summary>A rule of the framework was broken by its caller.</summary>
public sealed class FrameworkException(string message, Exception? cause = null) : Exception(message, cause);
