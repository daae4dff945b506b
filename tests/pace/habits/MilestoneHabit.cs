/*
 * Claims each chapter's tasks before its box, because the box state is read again after those
 * claims. The map reward is asked for when the highest stage has reached a later map than at the
 * last visit.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Claims the tasks and boxes of the chapters, and what new maps pay.</summary>
sealed class MilestoneHabit() : Habit(EnumSystemId.MilepostForm, Seldom)
{
    int paidMap;

    protected override void Act()
    {
        var store = MilepostDao.Instance;
        Do(() => store.SendData(MilepostDao.AskForAll));
        // ConvertAll copies the ids, so claims that replace the chapter data do not upset the
        // loop.
        foreach (var id in store.NewMilepostData.mMilepostItemDataList.ConvertAll(chapter => chapter.mId))
        {
            var tasks = store.GetShowData(id)!.mTaskList.Where(task => MilepostDao.StateOf(task) == ClaimState.Claimable);
            DoEach(tasks, task => store.SendData(MilepostDao.ClaimTask, id, task.mId));
            if (store.GetShowData(id)!.mMilepostBoxData is { State: ClaimState.Claimable } box)
            {
                Do(() => store.SendData(MilepostDao.ClaimBox, box.mId));
            }
        }

        var map = MapDao.Instance.LevelToMap(HighestStage);
        // After a visit at map 3 the next request waits for map 4. The field starts at zero, so a
        // new habit asks once for any map above that.
        if (map > paidMap) Do(MapDao.Instance.GetMapReward);
        paidMap = map;
    }
}
