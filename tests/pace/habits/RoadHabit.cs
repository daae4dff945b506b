/*
 * Sends one claim for each milestone whose state is Claimable when Act looks, and leaves the
 * timing of the looks to Habit.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Claims the quests along the road of layers.</summary>
sealed class RoadHabit() : Habit(EnumSystemId.AlluviumFloatingBallForm, Seldom)
{
    protected override void Act() => DoEach(
        AlluviumDao.Instance.Milestones.Where(milestone => milestone.mAllowGetEventReward == AlluviumGuideInfo.Claimable),
        milestone => AlluviumDao.Instance.SendData(AlluviumDao.ClaimQuest, milestone.mId));
}
