/*
 * Spends talent points one level at a time, and looks again at what is open after each request.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Spends each point on the open talent that multiplies damage or gold the most.</summary>
sealed class TalentHabit() : Habit(EnumSystemId.Talent, seconds: 60)
{
    static readonly EnumPropertyType[] Wanted =
    [
        EnumPropertyType.AllAttack, EnumPropertyType.AllMercenaryAttack, EnumPropertyType.AllGoldAdd, EnumPropertyType.ClickAttack,
    ];

    static TalentDao Store => TalentDao.Instance;

    static IEnumerable<TalentData.TalentItemData> Open =>
        HotfixGameEntry.DataTable.All<GMTalentInfo>().Select(row => Store.GetTalent(row.Id)).Where(Store.CanAdd);

    protected override void Act() => DoWhile(() => Open.Any(), () =>
    {
        Open.MaxBy(Worth)!.mAddLevel++;
        Store.ReqUpgrade();
    });

    /// <summary>
    /// Adding logarithms ranks by the product of the factors, per point: a factor of 2 for 1 point
    /// (0.69) beats 3 for 2 points (0.55). A talent without a wanted property counts 0.
    /// </summary>
    static double Worth(TalentData.TalentItemData talent) =>
        talent.ValuesAt(1).Where(value => Wanted.Contains((EnumPropertyType)value.PropertyId)).Sum(value => Math.Log((double)value.Value))
        / talent.NextPrice;
}
