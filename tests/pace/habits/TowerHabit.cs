namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Climbs every floor that quick fingers can clear in time, and makes the attempts that the tasks ask for.</summary>
sealed class TowerHabit() : Habit(EnumSystemId.DragonTower)
{
    /// <summary>Nobody keeps this up for longer than a fight.</summary>
    public const int FightTapsPerSecond = 5;

    const int FightsADay = 2;

    int fightsToday;

    static DragonTowerDao Store => DragonTowerDao.Instance;

    static double SecondsNeeded => Math.Ceiling((double)Store.Hp / HighestStage) / FightTapsPerSecond;

    protected override int[] Deeds => [TaskEvent.TowerFights, TaskEvent.TowerFloor];

    public override void Wake()
    {
        base.Wake();
        fightsToday = 0;
    }

    protected override void Act()
    {
        Do(Store.ReqInfo);
        DoWhile(() => Held(ArticleType.DragonTowerPower) > 0 && !Store.IsMax && IsWorthIt(), Fight);
    }

    bool IsWorthIt() => SecondsNeeded <= Store.GetConfig().SScoreTime || fightsToday < FightsADay || IsAskedFor(TaskEvent.TowerFights);

    void Fight()
    {
        var seconds = Math.Min(SecondsNeeded, Store.GetConfig().BScoreTime);
        fightsToday++;
        Store.ReqStart();
        Game.Wait(seconds);
        Store.ClearClick();
        for (var tap = 0; tap < Math.Round(seconds * FightTapsPerSecond); tap++) Store.Click();
        Do(Store.ReqStop);
        Store.ReqGetReward();
    }
}
