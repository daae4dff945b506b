namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// Keeps the super skills running: from the bag, or else for an advert. Buys the cheapest when the main task asks for one.
/// </summary>
sealed class SuperSkillHabit() : Habit(EnumSystemId.ActiveTaskForm)
{
    const int GoldMountain = (int)ArticleType.SkillGoods2, Spring = (int)ArticleType.SkillGoods4;

    protected override int[] Deeds => [TaskEvent.AnySuperSkillUsed];

    protected override void Act()
    {
        if (IsAskedFor(TaskEvent.AnySuperSkillUsed) && Held(GoldMountain) == 0) Do(() => Battle.BuySSkill(GoldMountain));
        foreach (var row in HotfixGameEntry.DataTable.All<GMHeroSSkillInfo>().Where(row => !Battle.CheckSSkillWork(row.Id)))
        {
            var isFree = row is { Duration: > 0, VideoGet: > 0 } && User.GetGameData(EnumGameData.SSkill3AdCount) > 0;
            if (Held(row.Id) > 0) Do(() => Battle.UseSSKill(row.Id, BattleDao.UseOwned));
            else if (isFree) Do(() => Battle.AdRewardSSkill(row.Id));
        }

        // One is kept for the next evening; the others refill the MP.
        if (Held(Spring) > 1) Do(() => Battle.UseSSKill(Spring, BattleDao.UseOwned));
    }
}
