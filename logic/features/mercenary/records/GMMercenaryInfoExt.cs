namespace Tavoro.Hotfix;

/// <summary>A mercenary's row with its texts read as numbers, each when it is first needed.</summary>
public sealed class GMMercenaryInfoExt(GMMercenaryInfo parent)
{
    public GMMercenaryInfo Parent => parent;

    /// <summary>The attack at level 1 of each tier.</summary>
    public BigNum[] BasicAttacks => field ??= [.. parent.BasicAttacks.Select(BigNum.Parse)];

    /// <summary>The price of entering each tier.</summary>
    public BigNum[] BasicCosts => field ??= [.. parent.BasicCosts.Select(BigNum.Parse)];

    public List<RewardData> StoryReward => field ??= Tool.GetRewards(parent.StoryReward);
}
