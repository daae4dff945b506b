namespace Tavoro.Hotfix;

/// <summary>What an entry of a reward is worth to this player.</summary>
public static class RewardWorth
{
    /// <summary>The amount: for goods that grow with the player's progress what they are worth now, else the count.</summary>
    public static BigNum GetBigNum(this RewardData reward) =>
        HotfixGameEntry.Belongings.WorthOf(reward.gid, reward.nums) is var worth && worth != BigNum.zero
            ? worth
            : new(reward.nums);

    /// <summary>The amount as icons show it.</summary>
    public static string GetStringNum(this RewardData reward) => reward.GetBigNum().Show(isCurrency: true);
}
