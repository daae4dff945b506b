namespace Tavoro.Hotfix;

/// <summary>The answer to the claim of one reward; its value is -1 for a refusal.</summary>
public sealed record GetAward(int mValue, int mId);
