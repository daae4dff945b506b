/*
 * Checks the gold that lies on the battle field: when it pays, how it flies to the counter, how
 * its amounts are shown, and that none is lost or paid twice. Coins come either from a real kill
 * or from Drop, which fills a pooled record with a chosen amount and level. They are collected by
 * a near tap, by the EventId_FieldDropGoldShow call, by waiting or by leaving the game. The player
 * starts without money, so Money is the sum of what has been paid.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;

public sealed class GoldOnFieldTests : IDisposable
{
    const int CoinType = 4001;
    /// <summary>
    /// In canvas units. The taps below probe it 2 units outside and 2 units inside.
    /// </summary>
    const float TapRadius = 200;

    readonly Battlefield scene = new();

    static BigNum Money => UserDao.Instance.Money;

    Game Game => scene.Game;

    [Fact]
    public void A_kill_drops_gold_that_a_near_tap_pays_and_sends_to_the_counter()
    {
        var arrivals = scene.Hear<object?>(HomeFlyGodEnd);
        scene.Kill();
        // Keeps the next enemy alive, so the taps on the gold cannot cause a second drop.
        scene.Toughen();
        var drop = Assert.Single(scene.All<DropGold>());
        var amount = drop.Data.GoldNum;

        // Too early: even a tap right on the coin pays nothing yet.
        TapAt(drop.Node.Position);
        Game.Wait(1.2);
        // Points towards the middle of the canvas, so that a tap up to 202 units away stays clear
        // of the nearer edge.
        var inwards = drop.Node.Position.X > 0 ? -Vector2.UnitX : Vector2.UnitX;
        TapAt(drop.Node.Position + inwards * (TapRadius + 2));
        Assert.Equal(BigNum.zero, Money);

        TapAt(drop.Node.Position + inwards * (TapRadius - 2));
        Game.Settle();
        Assert.Equal(amount, Money);
        Assert.Equal(amount.Show(isCurrency: true), Assert.Single(scene.Floating("GoldNumNode")).Value);

        Game.Until(() => arrivals.Count == 1, seconds: 1.5);
        var counter = Game.Form(UIFormId.HomeForm)["TopNode/TopBattleNode/MoneyBg/MoneyText"];
        Assert.InRange(Vector2.Distance(drop.Node.Position, counter["GoldImage"].Node.Position), 0, 60);
        Assert.Equal(amount.Show(isCurrency: true), counter.Text());
        Assert.Empty(scene.All<DropGold>());
        Assert.Empty(scene.Floating("GoldNumNode"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gold_that_lies_on_the_field_is_saved_when_the_player_leaves(bool quits)
    {
        scene.Kill();
        scene.Toughen();
        var amount = Assert.Single(scene.All<DropGold>()).Data.GoldNum;

        if (quits) Game.Quit();
        else Game.Relogin();

        // Asked of the server, so the gold must have been paid and also sent before the session
        // ended.
        Assert.Equal(amount, Game.Server.For(Game.Role, Tavoro.Server.Heroes.Gold));
    }

    [Fact]
    public void Gold_left_alone_pays_after_five_seconds_unless_it_fell_before_a_relive()
    {
        // Only the 7 may be paid. The 1000 carry a different level from the battle's and so count
        // as fallen before a relive.
        Drop(7, level: 1);
        Drop(1000, level: 2);
        Game.Wait(4.9);
        Assert.Equal(BigNum.zero, Money);
        Game.Wait(2);
        BareBattle.Near(7, Money);

        // Both records are back in the pool; a fill without a level must not inherit one.
        for (var coin = 0; coin < 2; coin++)
        {
            var data = ReferencePool.Acquire<DropGoldData>();
            GameEntry.Entity.ShowDropGold(data.Fill(CoinType, 10, EnumMoneySource.FieldBossMoney, Vector2.Zero, 0, 600, 30502));
        }
        Game.Wait(5.2);
        // The 7 from before and two coins of 10. A record that had kept its level 2 would lose its
        // 10 and leave 17.
        BareBattle.Near(27, Money);
        Assert.Equal(2, scene.Floating("FieldBossGoldNumNode").Count);
    }

    [Fact]
    public void Gold_called_in_at_once_pays_once_and_its_amounts_keep_apart()
    {
        for (var coin = 0; coin < 6; coin++) Drop(5, level: 1);
        // The second call comes two steps after the first, while the coins are already on their
        // way, and must not pay them again.
        for (var call = 0; call < 2; call++)
        {
            Game.Step(2);
            GMNotification.Push(this, EventId_FieldDropGoldShow);
        }
        Game.Settle();

        var places = scene.Floating("GoldNumNode").ConvertAll(text => text.Node.Parent!.Position);
        Assert.Equal(6, places.Count);
        // Each place finds itself at distance 0, so a second one nearer than 50 breaks the Single.
        Assert.All(places, place => Assert.Single(places, other => Vector2.Distance(place, other) < 50));
        // Longer than the five seconds after which gold pays by itself, so that a second payment
        // would show as more than 30.
        Game.Wait(6);
        BareBattle.Near(30, Money);
    }

    [Fact]
    public void A_flood_of_gold_is_drawn_thinly_and_paid_in_full()
    {
        const int Drops = 30;
        for (var coin = 0; coin < Drops; coin++) Drop(5, level: 1);
        Game.Wait(1);
        var coins = scene.All<DropGold>().Sum(drop => drop.Node.Find("Coins").Children.Count(coin => coin.Active));
        // Between one and two visible coins for each drop on average, however much gold it stands
        // for.
        Assert.InRange(coins, Drops, 2 * Drops);

        GMNotification.Push(this, EventId_FieldDropGoldShow);
        Game.Settle();
        Assert.InRange(scene.Floating("GoldNumNode").Count, 1, 6);
        BareBattle.Near(150, Money);
    }

    [Fact]
    public void The_goods_of_a_box_lie_as_one_icon_until_their_claim_is_answered()
    {
        var home = Game.Form(UIFormId.HomeForm);
        // Asks again until two goods have dropped. The count only bounds the loop.
        for (var box = 0; box < 2000 && scene.Dao.hasDrop < 2; box++)
        {
            scene.Dao.ReqKillBoxEnemy(EnemyType.BoxEnemy);
            Game.Step();
        }
        Game.Settle();
        Assert.Single(home.Node.Children, child => child.Name == "DropGoods");

        home.Tap("DropGoods");

        Assert.False(home.Shows("DropGoods"));
        Assert.Equal(0, scene.Dao.hasDrop);
    }

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// The record may come back from the pool with old values, so Fill has to set all that matters,
    /// the level included.
    /// </summary>
    static void Drop(BigNum amount, int level) =>
        GameEntry.Entity.ShowDropGold(ReferencePool.Acquire<DropGoldData>().Fill(CoinType, amount, level, EnumMoneySource.MonsterMoney));

    /// <summary>
    /// Node positions are in canvas units, while the device takes screen points.
    /// </summary>
    void TapAt(Vector2 canvasPoint) => Game.Device.Tap(Canvas.ToScreen(canvasPoint));
}
