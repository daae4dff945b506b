/*
 * Tests merge-fruit in a running game, on the real box with its falling fruits. The constructor
 * pays for a round and waits until the first fruit can be aimed, so each test begins in play.
 * Tests either put fruits of a chosen level into the box with Place, or drop the one that the game
 * has dealt with Drop, and then read the box and the page's score.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class MergeFruitTests : IDisposable
{
    const string Points = "Content/BattleNode/ResultNode/FlagContent/ResultPointContent/ResultPoint";

    readonly Game game = Game.As(PreparedPlayer.Week);
    readonly MergeFruitBattleForm page;

    public MergeFruitTests()
    {
        page = game.Play<MergeFruitBattleForm>(UIFormId.MergeFruitForm);
        game.Until(() => page.State == MergeFruitState.Aiming);
    }

    /// <summary>
    /// Relies on the order of FruitState: a fruit counts from Falling onwards, so the one still
    /// held is left out.
    /// </summary>
    IEnumerable<MergeFruitEntity> Loose => page.Box.Fruits.AttachEntity.Where(fruit => fruit.State >= FruitState.Falling);

    float Floor => -page.Box.Node.Height / 2;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(2, 6, new[] { 2, 3 })]
    [InlineData(10, 0, new[] { 10, 10, 10 })]
    public void A_fruit_that_falls_on_two_of_its_like_merges_with_one_unless_it_is_the_largest(int level, int score, int[] left)
    {
        // At level 2 the radius is 100: two fruits lie at -110 and 110 with a gap of 20, and the
        // third falls into the middle, where it meets both.
        var radius = 50 + 25 * level;
        game.Place(page.Box, level, -radius - 10, Floor + radius + 5);
        game.Place(page.Box, level, radius + 10, Floor + radius + 5);
        game.Wait(1);
        game.Place(page.Box, level, 0, Floor + 3 * radius + 30);
        game.Wait(2);
        Assert.Equal(score, page.Score);
        Assert.Equal(left, Loose.Select(fruit => fruit.Level).Order());
    }

    [Fact]
    [Trait("kind", "slow")]
    public void A_whole_game_loses_no_fruit_keeps_all_in_the_box_and_lets_the_heap_come_to_rest()
    {
        var (dropped, dice) = (0, new Random(7));
        // Doubles with each level, so a merge keeps the sum: two fruits of level 2 are worth 4 + 4
        // = 8, as is one of level 3. A lost fruit would lower it.
        static int Worth(MergeFruitEntity fruit) => 1 << fruit.Level;
        while (game.Within(6, () => page.State is MergeFruitState.Aiming or MergeFruitState.Over) && page.State != MergeFruitState.Over)
        {
            dropped += Worth(page.ControlFruit!);
            game.Drop(page, dice.Next(-700, 700));
            // About one drop in eight is followed by a long pause, which gives the heap time to
            // settle; the others go on at once.
            if (game.Within(dice.Next(8) == 0 ? 12 : 0, () => page.State == MergeFruitState.Over)) break;

            var resting = Loose.Where(fruit => fruit.State == FruitState.Landed).ToList();
            Assert.Equal(dropped, Loose.Sum(Worth));
            Assert.All(resting, fruit => Assert.InRange(Math.Abs(fruit.Node.AnchoredPosition.X), 0, page.Box.Node.Width / 2));
            Assert.All(resting, fruit => Assert.True(fruit.Node.AnchoredPosition.Y > Floor));
            if (page.State == MergeFruitState.Aiming) AssertStill(resting);
        }

        game.Wait(0.9);
        // Reckoned before the leftovers are cashed in: each landed fruit should add its own score
        // to the page and vanish from the box.
        var expected = page.Score + Loose.Where(fruit => fruit.State >= FruitState.Landed).Sum(fruit => fruit.Info.Score);
        game.Until(() => game.Sent.Exists(request => request.Command == Command_PushMiniGameScore));
        Assert.Equal((expected, 0), (page.Score, page.Box.Fruits.AttachEntity.Count));
    }

    [Fact]
    public void A_result_whose_points_never_come_can_be_skipped_and_shows_none()
    {
        // The round's one score is spent, so the real one will be refused.
        game.Ask(Command_PushMiniGameScore, new IntKeyIntValue(GameCenterDao.MergeFruit, 0));
        // Fruits of the largest level do not merge, so five of them pile up on alternate sides
        // until the round is over.
        foreach (var x in (float[])[-330, 330, -330, 330, -330])
        {
            game.Place(page.Box, 10, x, 1400);
            game.Wait(1);
        }

        var form = game.Form(UIFormId.MergeFruitForm);
        game.Until(() => form.Shows(Points) && form.Text(Points) == "正在获取");
        game.Touch();
        game.Agree();
        Assert.Equal("0", form.Text(Points));
        game.Touch();
        Assert.True(form.Shows("Content/MenuNode"));
    }

    [Fact]
    public void Fruits_dropped_on_one_spot_build_no_tower_and_a_lost_boss_does_not_get_in_the_way()
    {
        BattleDao.Instance.ShowBattleFailForm();
        // Three different levels, so that no two can merge and each must find its own place on the
        // floor.
        foreach (var level in (int[])[1, 2, 3]) game.Place(page.Box, level, -100, 0);
        game.Wait(6);
        Assert.All(Loose, fruit => Assert.Equal(Floor + fruit.Radius, fruit.Node.AnchoredPosition.Y, 40f));
        Assert.False(game.IsOpen(UIFormId.BattleFailForm));
    }

    [Fact]
    public void The_first_three_fruits_are_the_smallest_and_none_is_above_the_sixth()
    {
        var dealer = new FruitDealer();
        var levels = Enumerable.Range(0, 300).Select(_ => dealer.Next()).ToList();
        Assert.Equal([0, 0, 0], levels[..3]);
        // Levels count from 0, so 5 is the sixth.
        Assert.Equal(5, levels.Max());
    }

    void AssertStill(List<MergeFruitEntity> fruits)
    {
        var places = fruits.ConvertAll(fruit => fruit.Node.AnchoredPosition);
        game.Step(4);
        // Compares the places exactly: even a slight tremble within four steps fails.
        Assert.Equal(places, fruits.ConvertAll(fruit => fruit.Node.AnchoredPosition));
    }
}
