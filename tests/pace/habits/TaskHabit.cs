namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Claims the tasks and boxes of the day and the week, and watches the adverts that the first one asks for.</summary>
sealed class TaskHabit() : Habit(EnumSystemId.ActiveTaskForm, seconds: 580)
{
    static ActiveTaskDao Store => ActiveTaskDao.Instance;

    protected override void Act()
    {
        DoWhile(() => Store.GetActivetaskData(ActiveTaskDao.AdvertTask) is { mIsReward: false }, Store.CountAdvert, most: 3);
        foreach (var list in new[] { ActiveTaskDao.Day, ActiveTaskDao.Week })
        {
            Do(() => Store.ActiveTaskSend(ActiveTaskDao.AskForList, list));
            DoEach(
                Store.ListOf(list)?.mTaskList.Where(task => task.State == ClaimState.Claimable),
                task => Store.ActiveTaskSend(ActiveTaskDao.ClaimTask, task.mId));
            DoEach(
                Store.ListOf(list)?.mBoxList.Where(box => box.State == ClaimState.Claimable),
                box => Store.ActiveTaskSend(ActiveTaskDao.ClaimBox, box.mId));
        }
    }
}
