/*
 * Asks for the achievement data, then claims achievements before star boxes, so that a box whose
 * last stars come from those claims is found in the same visit.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Claims achievements and the boxes that their stars open.</summary>
sealed class AchievementHabit() : Habit(EnumSystemId.ActiveTaskAchieve, Seldom)
{
    protected override void Act()
    {
        var store = AchievementDao.Instance;
        Do(store.GetAllData);
        DoEach(store.ShowAchData.Where(task => task.State == ClaimState.Claimable), task => store.AchieveReward(task.mId));
        DoEach(store.StarDatas.Where(box => box.State == ClaimState.Claimable), box => store.StarReward(box.mId));
    }
}
