namespace Tavoro.Hotfix;

/// <summary>What one use of an active skill costs, and the seconds that it works and then cools down.</summary>
public readonly record struct HeroSkillLaunchData(int MPCost, float HoldTime, float CDTime);

/// <summary>Tells the server that an active skill has started or stopped.</summary>
public sealed record PushSkillStatusData(int mId, bool mStatus);
