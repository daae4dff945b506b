namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Claims the main task as soon as it is done.</summary>
sealed class MainTaskHabit() : Habit(seconds: 4)
{
    protected override void Act() =>
        DoWhile(() => TaskDao.Instance.Record.mTaskItemData is { State: ClaimState.Claimable }, TaskDao.Instance.TaskReward);
}
