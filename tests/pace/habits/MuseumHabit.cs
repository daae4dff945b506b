namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Builds the sets of the museum in turn, and takes a copy of an exhibit where that beats the worn piece by far.</summary>
sealed class MuseumHabit() : Habit(EnumSystemId.Museum, Seldom)
{
    const int WorthACopy = 4;

    static MuseumDao Store => MuseumDao.Instance;

    static MuseumItemData? Unfinished => Store.Record.mMuseumItemData.Find(set => set.Info.IsBuildable && !set.IsComplete);

    protected override int[] Deeds => [TaskEvent.RelicsRestored];

    protected override void Act()
    {
        if (!IsAskedFor(TaskEvent.RelicsRestored)) TakeCopies();
        DoWhile(
            () => Unfinished is { } set && Held(ArticleType.Gouyu) >= set.Info.BuildPrice(set.GetCount()),
            () => Store.BulidEquip(Unfinished!.mId));
    }

    void TakeCopies()
    {
        if (Store.Record.mMuseumItemData.FindLast(set => set.Info.IsBuildable && set.IsComplete) is not { } set) return;

        foreach (var index in Enumerable.Range(0, MuseumRules.PieceCount))
        {
            var copy = Store.AsGear(set.Info, index);
            var isBetter = GearHabit.Grade(copy) > WorthACopy * GearHabit.Grade(EquipDao.Instance.GetEquipByPart(copy.Part));
            if (isBetter && Held(ArticleType.Gouyu) >= set.Info.Cost) Do(() => Store.Forge(set.mId, index));
        }
    }
}
