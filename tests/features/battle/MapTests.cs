/*
 * Checks how levels are assigned to maps, before a first relive and after one. A BareBattle sets
 * up the level and the record, and the MapDao singleton, reached through Maps, then gives the map
 * and its range. That state is shared, so a test builds its battle or logic first and reads Maps
 * only afterwards.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class MapTests
{
    static MapDao Maps => MapDao.Instance;

    [Theory]
    [InlineData(1, 0, 1, 20)]
    [InlineData(20, 0, 1, 20)]
    [InlineData(21, 1, 21, 40)]
    [InlineData(200, 9, 181, 200)]
    [InlineData(201, 10, 201, 240)]
    public void Before_any_relive_the_maps_are_the_tables(int level, int map, int first, int last)
    {
        using var battle = new BareBattle(level);

        Assert.Equal((map, new LevelRange(first, last)), (Maps.MapId, Maps.CurRange));
        Assert.Equal(last - first + 1, battle.Dao.BossforecastNum(level));
        Assert.DoesNotContain(battle.Logic.Log.Lines, line => line.Contains("CurMapRangeError"));
    }

    /// <summary>
    /// Climbing from level 1 to 90 enters maps at 21, 41, 61 and 81, hence four backgrounds. The
    /// request counter is read before and after each step, so a reward request is tied to the level
    /// that caused it: 41 and 81.
    /// </summary>
    [Fact]
    public void Each_new_map_is_announced_and_every_second_one_asks_for_its_reward()
    {
        using var battle = new BareBattle();
        var backgrounds = battle.Hear<object?>(EventId_Home, ChangeBgImage);
        List<int> askedAt = [];

        while (battle.Position.Level < 90)
        {
            var asked = battle.Sent<object?>(Command_CheckMapReward).Count;
            battle.Dao.NextLevel();
            battle.Wait(0.1);
            if (battle.Sent<object?>(Command_CheckMapReward).Count > asked) askedAt.Add(battle.Position.Level);
        }

        Assert.Equal(4, backgrounds.Count);
        Assert.Equal([41, 81], askedAt);
    }

    [Theory]
    [InlineData(100, 12)]
    [InlineData(555, 66)]
    [InlineData(3000, 360)]
    [InlineData(9000, 1080)]
    [InlineData(20000, 9000)]
    public void After_a_relive_the_maps_follow_each_other_without_a_gap(int reliveLevel, int restart)
    {
        using var battle = new BareBattle(restart, record: reliveLevel);
        UserDao.Instance.UserData.mReliveLevel = reliveLevel;
        Maps.SetReliveLevel(restart);
        var progress = battle.Dao.mBattleData;

        // The level is raised directly, so only RefreshMap moves the map. Going 700 levels past
        // the relive level also crosses from the maps below it to those above.
        for (; progress.mMapLevel < reliveLevel + 700; progress.mMapLevel++)
        {
            var (formerMap, formerRange) = (Maps.MapId, Maps.CurRange);
            Maps.RefreshMap(isInit: false);
            Assert.InRange(progress.mMapLevel, Maps.CurRange.x, Maps.CurRange.y);
            if (Maps.MapId != formerMap) Assert.Equal((formerMap + 1, formerRange.y + 1), (Maps.MapId, Maps.CurRange.x));
        }

        Assert.Equal(Maps.GetNewMapRange(Maps.MapId), Maps.CurRange);
    }

    [Fact]
    public void The_levels_below_a_restart_are_shared_out_among_three_maps()
    {
        using var battle = new BareBattle(level: 1000, record: 8000);
        UserDao.Instance.UserData.mReliveLevel = 8000;

        Maps.SetReliveLevel(1000);

        // The restart level 1000 lies on the same map as 801. Levels 401 to 800 are one map back,
        // and 400 is two back.
        Assert.Equal([0, 1, 1, 2], new[] { 801, 800, 401, 400 }.Select(level => Maps.MapId - Maps.LevelToMap(level)));
    }

    [Fact]
    public void Maps_go_through_the_rows_again_under_new_names()
    {
        using var logic = new BareLogic();
        var names = Maps.GetConfig(2).Name;

        // Ids start at 0 but rows at 1, so id 1 uses row 2, and so does the id one full round
        // later. Each round takes the row's next name, and after the last name the first returns.
        Assert.Equal(2, Maps.IdToIndex(Maps.MapCount + 1));
        Assert.Equal([.. names, names[0]], Enumerable.Range(0, names.Length + 1).Select(pass => Maps.IdToName(pass * Maps.MapCount + 1)));
    }
}
