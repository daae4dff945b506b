namespace Tavoro.Hotfix;

/// <summary>A row of the table GMInfo for the server to run, and its argument as it was typed.</summary>
public sealed record GMRequestData(int mId, string? mArgs);
