namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Raises the treasure whose next level is cheapest, unless the main task wants the jade for the museum.</summary>
sealed class TreasureHabit() : Habit(EnumSystemId.Artifact, Seldom)
{
    /// <summary>The advance stones that are kept for the gear.</summary>
    const int KeptStones = 10;

    static ArtifactData? Next =>
        ArtifactDao.Instance.ArtifactDataList.Where(one => Price(one) is [var price] && IsSpare(price)).MinBy(one => Price(one)[0].nums);

    protected override void Act() =>
        DoWhile(() => !IsAskedFor(TaskEvent.RelicsRestored) && Next is not null, () => ArtifactDao.Instance.UpgradeArtifact(Next!.mId));

    static bool IsSpare(RewardData price) => Held(price.gid) >= price.nums + (price.gid == (int)ArticleType.AdvancedStone ? KeptStones : 0);

    static List<RewardData> Price(ArtifactData one) => [.. ArtifactLevels.PriceAbove(HotfixGameEntry.DataTable, one.mId, one.mLevel)];
}
