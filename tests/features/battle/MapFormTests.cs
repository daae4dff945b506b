/*
 * Checks the level strip on the home form, the world map with its rewards, and the forecast form,
 * in a full game with its server. StartAt puts the player at a level, OpenMap goes from the strip
 * to the map form, and the tests compare what the nodes show. A map covers twenty levels, so 20 is
 * the last of map 1 and 21 the first of map 2.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class MapFormTests : IDisposable
{
    const string Claim = "Content/ButtonNode/RewardNode";

    /// <summary>
    /// xUnit creates the class anew for each test, so each gets its own game.
    /// </summary>
    readonly Game game = Game.LoggedIn();

    View Strip => game.Form(UIFormId.HomeForm)["TopNode/TopBattleNode/BattleMap"];

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_strip_follows_the_levels_each_on_the_picture_of_its_map()
    {
        // The current level takes the middle slot; at level 1 nothing precedes it, so the first
        // two slots stay hidden.
        Assert.Equal("- - 1 2 3", StripLevels());

        StartAt(19);
        Assert.Equal("17 18 19 20 21", StripLevels());
        Assert.Equal(MapPictures(1, 1, 1, 1, 2), StripPictures());

        BattleDao.Instance.NextLevel();
        BattleDao.Instance.NextLevel();
        game.Settle();
        Assert.Equal("19 20 21 22 23", StripLevels());
        Assert.Equal(MapPictures(1, 1, 2, 2, 2), StripPictures());

        static IEnumerable<Sprite?> MapPictures(params int[] numbers) => numbers.Select(n => Sprites.Find($"HomePedestal/home_map{n}"));
    }

    /// <summary>
    /// Rows run from the highest map down. Level 101 lies in map 6, so maps 8 to 4 show. The window
    /// never goes below map 1, so levels 1 and 21 both have map 5 on top, locked until level 80 is
    /// passed.
    /// </summary>
    [Theory]
    [InlineData(1, "81 - 100", "Lock Lock Lock Lock Cur", 0)]
    [InlineData(21, "81 - 100", "Lock Lock Lock Cur Pass", 1)]
    [InlineData(101, "141 - 160", "Lock Lock Cur Pass Pass", 5)]
    public void The_world_map_shows_five_maps_around_the_current_one(int level, string topRange, string states, int passed)
    {
        StartAt(level);
        var form = OpenMap();
        var rows = Enumerable.Range(0, 5).Select(place => form[$"Content/Scroll View/Viewport/Content/{place}"]).ToList();

        Assert.Equal(states, string.Join(' ', rows.Select(row => "Lock Cur Pass".Split().Single(state => row.Shows($"{state}Node")))));
        Assert.Equal(topRange, rows[0].Text("BottomNode/MapRange"));
        Assert.Equal($"通过第{int.Parse(topRange.Split()[0]) - 1}层解锁", rows[0].Text("LockNode/UnlockHintText"));
        Assert.Equal($"已走过 {passed} 个地图", form.Text("Content/ButtonNode/PassNum"));
        Assert.Equal(passed > 0, form.Shows(Claim));
    }

    [Fact]
    public void The_rewards_of_the_maps_reached_are_claimed_once()
    {
        StartAt(41);
        var (form, before) = (OpenMap(), Diamonds);
        Assert.Equal("x20", form.Text($"{Claim}/Goods/0/RewardNum"));

        form.Node.Find<Button>(Claim).Click();
        // The second click follows with no game step between, and must still not send a second
        // request.
        form.Node.Find<Button>(Claim).Click();
        game.Settle();
        Assert.Single(game.Sent, request => request.Command == Constant.SocketKey.Command_GetMapReward);
        Assert.Equal((before + 20, false), (Diamonds, form.Shows(Claim)));

        game.Relogin();
        Assert.Equal((before + 20, false), (Diamonds, OpenMap().Shows(Claim)));
    }

    /// <summary>
    /// The step to level 17 or 197 brings up the forecast within maps 1 and 10, the ones it names.
    /// </summary>
    [Theory]
    [InlineData(16, 1, "10")]
    [InlineData(196, 10, "10")]
    public void The_forecast_promises_what_the_next_map_pays_lets_taps_through_and_leaves(int level, int mapId, string diamonds)
    {
        StartAt(level);
        BattleDao.Instance.NextLevel();
        var form = game.Form(UIFormId.BossForecastForm);
        game.Wait(1);

        Assert.Equal(MapDao.Instance.IdToName(mapId), form.Text("Content/BossForecastTxt/Text"));
        Assert.Equal(diamonds, form.Text("Content/Rewards/0/Number"));
        // A node that took the pointer would swallow taps meant for what lies beneath.
        Assert.DoesNotContain(form.Node.SelfAndDescendants(), node => node is { ActiveInTree: true, TakesPointer: true });
        game.Until(() => !game.IsOpen(UIFormId.BossForecastForm), seconds: 2);
    }

    void StartAt(int level)
    {
        // The record is changed on the server, and the client takes it over at login, so the
        // change needs the Relogin to show.
        game.Server.For(game.Role, player => Battle.Record(player).mMapLevel = Battle.Record(player).mMaxMapLevel = level);
        game.Relogin();
    }

    View OpenMap()
    {
        Strip.Tap();
        var form = game.Form(UIFormId.MapForm);
        game.Settle();
        return form;
    }

    IEnumerable<View> Slots() => Enumerable.Range(1, 5).Select(place => Strip[$"Stage{place}/WorldMapImage"]);

    string StripLevels() => string.Join(' ', Slots().Select(slot => slot.Shows() ? slot.Text() : "-"));

    IEnumerable<Sprite?> StripPictures() => Slots().Select(slot => slot.Node.Find<Image>("").Sprite);
}
