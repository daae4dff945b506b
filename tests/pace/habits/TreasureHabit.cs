namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Raises the treasure whose next level is cheapest, unless the main task wants the jade for the museum.</summary>
sealed class TreasureHabit() : Habit(EnumSystemId.Artifact, Seldom)
{
    static ArtifactData? Next =>
        ArtifactDao.Instance.ArtifactDataList.Where(one => Price(one) is [_, ..] price && Holds(price)).MinBy(one => Price(one)[0].nums);

    protected override void Act() =>
        DoWhile(() => !IsAskedFor(TaskEvent.RelicsRestored) && Next is not null, () => ArtifactDao.Instance.UpgradeArtifact(Next!.mId));

    static List<RewardData> Price(ArtifactData one) => [.. ArtifactLevels.PriceAbove(HotfixGameEntry.DataTable, one.mId, one.mLevel)];
}
