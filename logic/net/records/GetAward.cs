namespace Tavoro.Hotfix;

/// <summary>The answer to the claim of one reward; its value may be <see cref="NetValue.Refused"/>.</summary>
public sealed record GetAward(int mValue, int mId);
