/*
 * Checks that ParamDao turns the text cells of the parameter table into usable values. The first
 * and last tests go through the game's own tables, the others through small ones filled with
 * hand-written rows, where the text after the id is the cell. BareLogic is needed wherever a
 * lookup goes through ParamDao.Instance or other stores.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public class ParameterTests
{
    [Fact]
    public void Every_parameter_can_be_read_from_the_games_tables()
    {
        using var logic = new BareLogic();
        // Reflection finds the lookups, property getters included, so a new one is covered without
        // a change here; generic methods and names ending in "Value" are left out.
        var lookups = typeof(ParamDao).GetMethods().Where(method => method.DeclaringType == typeof(ParamDao) && !method.IsGenericMethod)
            .Where(method => !method.Name.EndsWith("Value", StringComparison.Ordinal));

        Assert.All(lookups, method =>
        {
            // Each parameter receives 1, converted to its type, so a lookup that takes an index
            // must accept 1.
            object[] arguments = [.. method.GetParameters().Select(one => Convert.ChangeType(1, one.ParameterType))];
            var value = method.Invoke(ParamDao.Instance, arguments);
            // A string is enumerable too, so an empty text fails as an empty list does.
            if (value is System.Collections.IEnumerable list) Assert.NotEmpty(list);
        });
    }

    [Fact]
    public void Lists_are_looked_up_within_their_bounds()
    {
        var game = new ParamDao(new DataTableComponent().Fill<GMParamInfo>("61 C|B", "68 4", "71 10|20|30", "501 7|8", "507 3|5"));

        // Counts the bounds that lie below the value: 10 is not above the bound 10 and gives 0, 11
        // gives 1, and 31 passes all three.
        Assert.Equal([0, 0, 1, 3], new[] { 5, 10, 11, 31 }.Select(game.CrossServerLeagueLevelIndex));
        // Indexes outside the list, -1 and 2 here, give 0 instead of an error.
        Assert.Equal([0, 7, 8, 0], new[] { -1, 0, 1, 2 }.Select(game.GetWorldBossProMin));
        Assert.Equal(["B", ""], new[] { 1, 2 }.Select(game.GetDragonTowerScoreStr));
        Assert.Equal((3, 5), (game.GetWorldBossBigChallengeCount(isFree: true), game.GetWorldBossBigChallengeCount(isFree: false)));
        // The cell holds 4, and the interval is its reciprocal.
        Assert.Equal(0.25f, game.HeroClickInterval);
    }

    [Fact]
    public void Critical_values_follow_the_battle_and_the_players_power()
    {
        using var logic = new BareLogic(
            new DataTableComponent().Fill<GMParamInfo>("407 8", "409 0.5", "410 10").Fill<GMPropertyInfo>("108 0 1 a {0} 0"));
        var game = ParamDao.Instance;
        Assert.Equal((8f, 0), (game.CriticalTime, game.CriticalIndex2));

        BattleDao.Instance.mBattleData.mMapLevel = 25;
        BattleDao.Instance.CriticalClickCount = 7;
        BattleDao.Instance.MaxCriticalClickCount = 50;
        TempPropertyDao.Instance.LoadTempData(new(HaveTempPropertySystemType.Talent, new() { [108] = new(108, 2) }));

        // The time is the 8 of row 407 plus the 2 that the talent adds to property 108.
        Assert.Equal((10f, 5f, 4), (game.CriticalTime, game.CriticalIndex1, game.CriticalIndex2));
    }

    [Fact]
    public void A_bad_or_missing_row_names_itself()
    {
        var game = new ParamDao(new DataTableComponent().Fill<GMParamInfo>("38 1||3"));

        // The empty part between the two bars cannot be read as a number, and the message must
        // lead to the row.
        Assert.Contains("Row 38", Assert.Throws<FormatException>(() => game.MiningQueueCost).Message);
        Assert.Contains("'30'", Assert.Throws<FrameworkException>(() => game.HeroMaxLevel).Message);
    }

    [Fact]
    public void The_named_ids_are_rows_of_their_tables()
    {
        Assert.Empty(WithoutRow<UIFormId, GMUIFormInfo>());
        Assert.Empty(WithoutRow<EnumPropertyType, GMPropertyInfo>());
        // Exactly one member lacks a row, the one for an unknown id; any other name here is an id
        // without table data.
        Assert.Equal([EnumSystemId.Unkown], WithoutRow<EnumSystemId, GMSystemInfo>());
        Assert.Equal([ArticleType.Unknown], WithoutRow<ArticleType, GMArticleInfo>());

        static IEnumerable<TId> WithoutRow<TId, TRow>() where TId : struct, Enum where TRow : HotfixDataTable =>
            Enum.GetValues<TId>().Where(id => TableSet.Shared.Find<TRow>(Convert.ToInt32(id)) is null);
    }
}
