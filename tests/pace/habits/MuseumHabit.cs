/*
 * Spends Gouyu in order of use: copies of complete sets, then pieces of the first unfinished set,
 * then levels. While the main task asks for restored relics, copies and levels are passed over so
 * that the currency goes to building.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Builds the sets of the museum in turn, raises them a little, and takes a copy where that beats the worn piece by far.</summary>
sealed class MuseumHabit() : Habit(EnumSystemId.Museum, Seldom)
{
    const int RaisedLevels = 2;
    const double DecadesWorthACopy = 0.5;

    static MuseumDao Store => MuseumDao.Instance;

    static MuseumItemData? Unfinished => Store.Record.mMuseumItemData.Find(set => set.Info.IsBuildable && !set.IsComplete);

    protected override int[] Deeds => [TaskEvent.RelicsRestored];

    protected override void Act()
    {
        if (!IsAskedFor(TaskEvent.RelicsRestored)) TakeCopies();
        // The price depends on how many pieces the set has, so both set and price are read again
        // after every piece. When one set is complete, the loop goes on to the next.
        DoWhile(
            () => Unfinished is { } set && Held(ArticleType.Gouyu) >= set.Info.BuildPrice(set.GetCount()),
            () => Store.BulidEquip(Unfinished!.mId));
        if (!IsAskedFor(TaskEvent.RelicsRestored) && Store.Record.mMuseumItemData.Find(IsWorthRaising) is { } complete)
        {
            Do(() => Store.UpgradeSet(complete.mId));
        }
    }

    static bool IsWorthRaising(MuseumItemData set) =>
        set is { IsComplete: true, mLevel: < RaisedLevels } && Held(ArticleType.Gouyu) >= set.Info.UpgradePrice(set.mLevel);

    void TakeCopies()
    {
        // The last complete set in the list is the one copied; with none there is nothing to do.
        if (Store.Record.mMuseumItemData.FindLast(set => set.Info.IsBuildable && set.IsComplete) is not { } set) return;

        foreach (var index in Enumerable.Range(0, MuseumRules.PieceCount))
        {
            var copy = Store.AsGear(set.Info, index);
            // Grades are in decades, so half a decade means the copy must be worth about 3.2 times
            // the worn piece. An empty part grades as 0.
            var isBetter = GearHabit.Grade(copy) > DecadesWorthACopy + GearHabit.Grade(EquipDao.Instance.GetEquipByPart(copy.Part));
            if (isBetter && Held(ArticleType.Gouyu) >= set.Info.Cost) Do(() => Store.Forge(set.mId, index));
        }
    }
}
