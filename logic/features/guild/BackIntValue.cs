namespace Tavoro.Hotfix;

/// <summary>A result whose meaning belongs to its command.</summary>
public sealed record BackIntValue(int mValue = 0, long mUnionId = 0, int mStatus = 0);
