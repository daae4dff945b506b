/*
 * Plays through gold, levels, articles and notices with a logged-in client and the server behind
 * it. Tests act through the client's UserDao and ArticleDao or change the player on the server.
 * Settle, Until or Wait then gives messages time to cross before both sides are compared.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The player's own data in the whole game, against the real server.</summary>
public sealed class BelongingsTests : IDisposable
{
    const int StartDiamonds = 300;

    readonly Game game = Game.LoggedIn();

    static UserDao User => UserDao.Instance;

    static ArticleDao Articles => ArticleDao.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Gold_level_name_articles_and_counters_survive_a_new_login()
    {
        User.AddMoney(new(1, 30), EnumMoneySource.GMMoney);
        // The offer holds as many levels as the gold allows, with their cost. Both are kept for
        // the comparison after the new login.
        var offer = User.CanUpgradeLevel(isAll: true);
        Assert.True(User.UpgradeLevel(offer.AddLevel));
        User.HeroRename("灯芯", 4);
        game.OnServer(player =>
        {
            Inventory.GiveRelicStone(player, new(2, 50));
            Counters.Set(player, EnumGameData.SSkill3AdCount, 3);
        });
        // Noted before the new login, which fills the client's data again from the server.
        var gold = User.Money;

        game.Relogin();

        Assert.Equal(new BigNum(1, 30) - offer.Cost, gold);
        Assert.Equal((gold, 1 + offer.AddLevel), (User.Money, User.UserData.mRoleLevel));
        Assert.Equal(("灯芯", 4, false), (User.UserData.mRoleName, User.UserData.mIconID, User.UserData.mFreeRename));
        Assert.Equal((StartDiamonds, new BigNum(2, 50)), (Articles.Diamond, Articles.GodEquipStone));
        Assert.Equal(3, User.GetGameData(EnumGameData.SSkill3AdCount));
    }

    [Fact]
    public void A_second_purchase_ahead_of_the_answer_buys_nothing_with_the_same_gold()
    {
        // Exactly the price of 100 levels, so nothing is left for another while the answer is out.
        User.SetMoney(User.UpgradeCost(100));

        Assert.True(User.UpgradeLevel(100));
        Assert.False(User.UpgradeLevel(1));
        // Goes past the client's own check to put the second request to the server. Level 101 and
        // not 201 shows that it bought nothing.
        User.UpgradeLevelToServer(100, User.UpgradeCost(100));
        game.Settle();

        Assert.Equal(101, User.UserData.mRoleLevel);
        Assert.Empty(game.Tips);
    }

    [Fact]
    public void A_level_and_a_gift_that_meet_a_dead_link_arrive_after_it_is_mended()
    {
        User.SetMoney(1000);
        // The gold must have reached the server before the link is cut, or the levels could not be
        // paid for there.
        game.Settle();
        game.LoseLink();
        game.Server.For(game.Role, player => Inventory.Give(player, ArticleType.Diamond, 5));

        User.UpgradeLevel(3);

        game.Until(() => User.UserData.mRoleLevel == 4 && Articles.Diamond == StartDiamonds + 5);
        // The client's level alone could be a guess of its own, so the server's record is read
        // too.
        Assert.Equal(4, game.Server.For(game.Role, player => Profiles.Record(player).mRoleLevel));
    }

    [Fact]
    public void The_open_bag_follows_gold_and_articles()
    {
        // Opened before the changes, so the numbers have to follow while the bag is on show.
        var bag = game.Open(UIFormId.BagForm);

        User.SetMoney(0);
        User.AddMoney(new(5, 20), EnumMoneySource.GMMoney);
        game.OnServer(player => Inventory.Take(player, ArticleType.Diamond, 1));

        Assert.Equal([User.Money.Show(isCurrency: true), "299", "5", "0"], Enumerable.Range(0, 4).Select(Count));
        bag.Tap("CommonBg/Bg/Close");
        game.Until(() => !game.IsOpen(UIFormId.BagForm));

        string Count(int cell) => bag.Text($"Main/Bag/List/Viewport/Content/{cell}/Number");
    }

    [Fact]
    public void A_shortage_shows_where_to_get_more()
    {
        // One more than the player owns. Besides the answer, the shortage opens the form that is
        // looked up next.
        Assert.False(Articles.ItemIsEnough(ArticleType.Diamond, StartDiamonds + 1));

        game.Form(UIFormId.RequireItemForm);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(7, true)]
    public void A_runtime_notice_is_shown_only_to_other_versions(int version, bool isShown)
    {
        // Adding 0 gives the client's own version, for which the notice stays hidden. Adding 7
        // gives a different one.
        var notice = new RuntimeMsg { mMsg = "即将更新", mInternalGameVersion = GameEntryBase.Setting.GetInt("ResourceVersion", 0) + version };

        game.Server.For(game.Role, player => player.Push(Command_PullRuntimeMsg, notice));
        // A fixed wait, as there is no event to wait for when the notice must not appear.
        game.Wait(0.5);

        Assert.Equal(isShown, game.IsOpen(UIFormId.TipsForm));
    }
}
