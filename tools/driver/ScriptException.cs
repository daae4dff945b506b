namespace Tavoro.Driver;

/// <summary>A command of a script can't be carried out.</summary>
sealed class ScriptException(string message) : Exception(message);
