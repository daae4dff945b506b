/*
 * Claims the ready boxes before it looks for one to open, and ends with at most one advert for
 * more boxes.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Collects what box enemies drop, keeps a battle box opening, and takes the advert's boxes.</summary>
sealed class BoxHabit() : Habit(EnumSystemId.BattleBox)
{
    static BattleBoxDao Store => BattleBoxDao.Instance;

    protected override void Act()
    {
        Do(Battle.ReqGetDropReward);
        Store.OpenedBoxNum();
        DoEach(
            Store.Slots.Where(slot => slot is { HoldsBox: true, mBoxStatus: BattleBoxSlotItemData.Ready }),
            slot => Store.ReqGetReward(slot.mId));
        // Nothing is started while another box is opening. Otherwise the first filled slot in list
        // order is taken, and with none filled the pattern fails.
        if (!Store.CheckHaveOpeningBox() && Store.Slots.FirstOrDefault(slot => slot.HoldsBox) is { } next)
        {
            Do(() => Store.ReqOpenBox(next.mId));
        }
        if (IsOpen(EnumSystemId.BattleBoxAdForm)) WatchAdverts(BattleBoxDao.AdvertBoxPlace, most: 1);
    }
}
