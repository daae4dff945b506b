namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Spends its stamina on the tower: a floor that quick fingers cannot clear in time still pays for the attempt.</summary>
sealed class TowerHabit() : Habit(EnumSystemId.DragonTower)
{
    /// <summary>Nobody keeps this up for longer than a fight.</summary>
    public const int FightTapsPerSecond = 5;

    static DragonTowerDao Store => DragonTowerDao.Instance;

    static double SecondsNeeded => Math.Ceiling((double)Store.Hp / HighestStage) / FightTapsPerSecond;

    protected override int[] Deeds => [TaskEvent.TowerFights, TaskEvent.TowerFloor];

    protected override void Act()
    {
        Do(Store.ReqInfo);
        DoWhile(() => Held(ArticleType.DragonTowerPower) > 0 && !Store.IsMax, Fight);
    }

    void Fight()
    {
        var seconds = Math.Min(SecondsNeeded, Store.GetConfig().BScoreTime);
        Store.ReqStart();
        Game.Wait(seconds);
        Store.ClearClick();
        for (var tap = 0; tap < Math.Round(seconds * FightTapsPerSecond); tap++) Store.Click();
        Do(() => Store.ReqStop((float)seconds));
        Store.ReqGetReward();
    }
}
