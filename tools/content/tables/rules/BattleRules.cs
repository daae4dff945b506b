/*
 * Checks that battles find their enemies, maps and bosses, and that stored numbers agree with the
 * formula and the parameters they follow. References are followed with RowIn from cell to row, as
 * from a forecast over its enemy to the enemy's picture. Ranges of stages are walked in table
 * order, since each row must take up where the one before stopped. Hit points are compared as
 * logarithms, and ExpectNear turns the difference back into a ratio.
 */
namespace Tavoro.Content;

/// <summary>Enemies, maps, hit points, the tower and the bosses.</summary>
sealed class BattleRules : RuleSet
{
    const int Minion = 1, Boss = 10, Regions = 10;

    SourceTable Enemies => Tables["EnemyInfo"];

    // The last row of a kind is never drawn, so each kind needs two.
    [Rule]
    void ThereAreEnemiesToDrawFrom()
    {
        // Types 2 to 5 are counted over the whole table, but minions and bosses in each region
        // from 1 to 10.
        foreach (var kind in Ids("2-5"))
            Enemies.Expect(Enemies.Where("EnemyType", kind).Count >= 2, "EnemyType", $"two rows or more of type {kind}");
        foreach (var kind in new[] { Minion, Boss })
        {
            // A lookup gives an empty group for a region without enemies, so that region is
            // reported with a count of 0.
            var byRegion = Enemies.Where("EnemyType", kind).ToLookup(enemy => enemy["MapType"].Int);
            for (var region = 1; region <= Regions; region++)
                Enemies.Expect(byRegion[region].Count() >= 2, "MapType", $"two rows or more of type {kind} in region {region}");
        }
        Enemies.Row(2012)["EnemyType"].ExpectInt(Boss, "the boss of stage 1");
    }

    [Rule]
    void EachRangeOfStagesGoesOnWhereTheLastEnds()
    {
        // The first range must start at stage 0 and map 0. If it runs to stage 100 with an
        // interval of 5, it holds 20 maps, and the next row needs Min 100 and StartId 20.
        var (stage, map) = (0, 0);
        foreach (var range in Tables["BossForecastLayInfo"].Rows)
        {
            range["Min"].ExpectInt(stage, "where the range before ends");
            range["StartId"].ExpectInt(map, "the last map of the range before");
            var (stages, interval) = (range["Max"].Int - range["Min"].Int, range["Interval"].Int);
            // The interval is tested before the remainder is taken, as 0 cannot divide. The walk
            // stops here, because the next start could not be worked out.
            if (stages <= 0 || interval <= 0 || stages % interval != 0) throw range["Interval"].Stop("whole maps between Min and Max");
            stage = range["Max"].Int;
            map = range["StartId"].Int + stages / interval;
        }
    }

    [Rule("MapInfo")]
    void EachPassThroughTheMapsHasItsNames(SourceRow map) =>
        map["Name"].Expect(map["Name"].Pieces.Length == map.Table.Row(1)["Name"].Pieces.Length, "as many names as the first map has");

    [Rule]
    void EachMapHasItsBoss() => ExpectSameIds("BossForecastIdInfo", "MapInfo");

    [Rule("BossForecastIdInfo")]
    void AForecastLooksLikeItsBoss(SourceRow forecast)
    {
        var enemy = forecast["BossId"].RowIn(Enemies);
        var picture = enemy["AssetsId"].RowIn(Tables["EntityInfo"])["AssetName"].Text;
        forecast["BossId"].Expect(enemy["EnemyType"].Int == Boss, $"an enemy of type {Boss}");
        forecast["BossResources"].Expect(forecast["BossResources"].Text == picture, $"{picture}, the picture of enemy {enemy.Id}");
    }

    // In decimal logarithms, as the numbers outgrow every built-in type.
    [Rule("MonsterHpInfo")]
    void HitPointsFollowTheBattlesFormula(SourceRow row)
    {
        var level = row["Level"].Int;
        // Up to level 110 the first factor is 5 x 1, so level 1 gives 5 x 1.37 = 6.85. The power
        // of 1.37 stops growing at level 200, while those of Beyond set in after their start.
        var minion = Math.Log10(5.0 * Math.Max(20 * (level - 110), 1)) + Math.Min(level, 200) * Math.Log10(1.37)
            + Beyond(115, 1.2) + Beyond(5000, 1.17) + Beyond(70000, 1.3);
        ExpectNear(row["Dogface"], minion);
        // Dividing whole numbers makes the boss's factor rise in steps of 200 levels. 1.1 to the
        // power of 10 is about 2.59, so the cap of 2.5 holds from level 2000 on.
        ExpectNear(row["Boss"], minion + Math.Log10(4.4 * Math.Min(2.5, Math.Pow(1.1, level / 200))));

        double Beyond(int start, double growth) => Math.Max(level - start, 0) * Math.Log10(growth);
    }

    [Rule("DragonTowerInfo")]
    void BetterGradesOfTheTowerNeedLessTime(SourceRow band)
    {
        new[] { band["SScoreTime"], band["AScoreTime"], band["BScoreTime"] }.ExpectRising();
        // The time for grade B may equal the whole time, while S, A and B must differ.
        new[] { band["BScoreTime"], band["SumTime"] }.ExpectNotFalling();
    }

    [Rule]
    void TheTowerEndsAtItsHighestLevel()
    {
        var (tower, highest) = (Tables["DragonTowerInfo"], Param(66).Int);
        tower.Expect(tower.Rows is [.., var top] && top["Level"].Int == highest, "Level", $"{highest} last, as ParamInfo 66 says");
    }

    static void ExpectNear(Cell cell, double log10)
    {
        // A difference of logarithms is a ratio, so the tolerance is 0.1 percent at any size. The
        // message splits the expected logarithm: 14.371 becomes about 2.35e14.
        if (Math.Abs(Math.Pow(10, cell.Log10 - log10) - 1) >= 0.001) cell.Fault($"{Math.Pow(10, log10 % 1):0.#####}e{(int)log10}");
    }
}
