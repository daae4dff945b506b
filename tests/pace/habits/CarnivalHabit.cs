/*
 * Refreshes the seven-day data, then claims tasks ahead of boxes, so that box states are read
 * after the task claims.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Claims the tasks and boxes of the first seven days.</summary>
sealed class CarnivalHabit() : Habit(EnumSystemId.SevenDay, Seldom)
{
    protected override void Act()
    {
        var store = SevenDayTargetDao.Instance;
        Do(() => store.SevenDaySend(SevenDayTargetDao.AskForAll));
        // This query runs when DoEach walks it. Tasks of days that are not open yet are left out,
        // even claimable ones.
        var tasks = store.GetSevenDayTargetDatas().Where(day => day.IsOpen).SelectMany(day => day.mSevenDayTaskDataList);
        DoEach(tasks.Where(task => task.State == ClaimState.Claimable), task => store.SevenDaySend(SevenDayTargetDao.ClaimTask, task.mId));
        DoEach(
            store.SevenDayAllData.mSevenBoxList.Where(box => box.State == ClaimState.Claimable),
            box => store.SevenDaySend(SevenDayTargetDao.ClaimBox, box.mId));
    }
}
