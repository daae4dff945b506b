/*
 * Checks the counts that RedDotDao keeps per feature, the widgets that show them and the way they
 * come from the server. Tests of the client alone call Started, which feeds the counts in through
 * InitData; the others run a Game and change the player's records on its server. Counts reads
 * pairs such as "31001=2 31002=0" into points. Dots is a singleton, so each test first sets up its
 * own StagedLogic or Game and disposes of it at the end.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.Notification;

public sealed class RedDotTests
{
    const string MapDot = "TopNode/TopBattleNode/BattleMap/RedDotNode/RedDot";

    /// <summary>Ids without a row of their own are always open.</summary>
    const int Mail = 50701;

    static RedDotDao Dots => RedDotDao.Instance;

    /// <summary>
    /// An id listens to one side only: 31001 ignores the server and 51900 the client. A parent sums
    /// its children, so 31000 is 2 + 0 + 4 and leaves 30801 out. For 40800 the server's own count
    /// wins if it isn't zero, giving 4 and not 5; at zero the point 408001 counts, but without an
    /// entry for 40800 it doesn't. With the pet feature locked, 10002 comes to 5 although 10501
    /// holds 2.
    /// </summary>
    [Theory]
    [InlineData("50701=3", "", Mail, 3)]
    [InlineData("31001=3", "", 31001, 0)]
    [InlineData("", "31001=2 31002=0 31003=4 30801=9", 31000, 6)]
    [InlineData("", "32100=1 50012=2", 32100, 3)]
    [InlineData("", "51900=1", 51900, 0)]
    [InlineData("40800=0 408001=1", "", 40800, 1)]
    [InlineData("40800=4 408001=1", "", 40800, 4)]
    [InlineData("408001=1", "", 40800, 0)]
    [InlineData("10501=2 20101=0 20501=5 51900=7", "", 10002, 5)]
    public void A_dot_counts_on_the_side_that_keeps_its_id(string server, string client, int id, int expected)
    {
        using var staged = Started(server);
        SystemDao.Instance.SetLock(EnumSystemId.Pet, true);
        foreach (var point in Counts(client)) Dots.RefreshRedDotData(point.mId, point.mCount);
        Assert.Equal(expected, Dots.RedDotCount(id));

        // A reset must forget the counts of both sides.
        Dots.RstData();
        Assert.Equal(0, Dots.RedDotCount(id));
    }

    /// <summary>
    /// The second, equal count changes nothing and stays silent. The point is announced before its
    /// parent 31000, while the guide point 408031 is announced only as 40803.
    /// </summary>
    [Fact]
    public void A_change_is_announced_once_for_the_point_and_for_its_parent()
    {
        using var staged = Started();
        List<int> announced = [];
        new Subscriptions().On<int>(EventId_RedDot, PullRedDotData, announced.Add);

        Dots.RefreshRedDotData(31001, 3);
        Dots.RefreshRedDotData(31001, 3);
        Dots.RefreshGuideRedData(408031, 1);
        // The announcements are delivered with the step, not within the calls above.
        staged.Wait(0);
        Assert.Equal([31001, 31000, 40803], announced);
    }

    /// <summary>
    /// Both features start locked, which hides the dot of 10501 but not that of 40100. Afterwards
    /// the pet's dot appears with the unlocking, the card's goes with its count, and the named one
    /// goes by its name.
    /// </summary>
    [Fact]
    public void A_widget_follows_its_count_and_the_lock_of_its_feature()
    {
        using var staged = Started("10501=1 40100=1");
        var (pet, card, named) = (new Node("Pet", Stage.Root), new Node("Card", Stage.Root), new Node("Named", Stage.Root));
        SystemDao.Instance.SetLock(10501, true);
        SystemDao.Instance.SetLock(40100, true);
        _ = (new RedDotUtil(pet, 10501), new RedDotUtil(card, 40100));
        // A dot by name has no count and shows from the start until its name is removed.
        new RedDotUtil(named).InitByName("members", Vector2.One, default);
        Assert.Equal((false, true, true), Shown());

        SystemDao.Instance.SetLock(10501, false);
        GMNotification.Push(this, EventId_RedDot, RemoveRedDotName, "members");
        Dots.RecRedDot(Counts("40100=0"));
        staged.Wait(0);
        Assert.Equal((true, false, false), Shown());

        (bool, bool, bool) Shown() => (HasDot(pet), HasDot(card), HasDot(named));
        static bool HasDot(Node node) => node.Children.Any(child => child.Active);
    }

    [Fact]
    public void The_map_strip_has_a_dot_from_the_next_pull_until_the_reward_is_claimed()
    {
        using var game = Game.LoggedIn();
        var home = game.Form(UIFormId.HomeForm);
        Assert.False(home.Shows(MapDot));

        game.Server.For(game.Role, player => Battle.Record(player).mMaxMapLevel = 100);
        // The record was changed without telling the client, which learns of it when it next asks,
        // within about a minute.
        game.Until(() => home.Shows(MapDot), seconds: 61);
        game.Relogin();
        // The form is fetched again, as the login has built a new home screen.
        Assert.True(game.Form(UIFormId.HomeForm).Shows(MapDot));

        MapDao.Instance.GetMapReward();
        game.Settle();
        Assert.False(game.Form(UIFormId.HomeForm).Shows(MapDot));
    }

    [Theory]
    [InlineData(ArticleType.Gouyu, EnumSystemId.Museum)]
    [InlineData(ArticleType.PegEgg, EnumSystemId.Pet)]
    [InlineData(ArticleType.FieldBossCallNum, EnumSystemId.FieldBoss)]
    public void A_gift_shows_at_once_where_it_can_be_used_and_no_longer_than_it_is_held(ArticleType article, EnumSystemId feature)
    {
        const int Plenty = 9999, FoldingButton = 32300;
        using var game = Game.Connected();
        game.OnServer(player =>
        {
            // Progress far enough to open the features; a locked one would show no dot.
            Battle.Record(player).mMaxMapLevel = 5000;
            // Empties what the player starts with, so that the first count is 0.
            Inventory.Take(player, article, Inventory.Count(player, article));
        });
        Assert.Equal(0, Dots.RedDotCount((int)feature));

        // With nothing to claim, the home screen stays calm.
        game.OnServer(player => Inventory.Give(player, article, Plenty));
        // The dot is a flag here: 9999 pieces still count as 1.
        Assert.Equal((1, 0), (Dots.RedDotCount((int)feature), Dots.RedDotCount(FoldingButton)));

        game.OnServer(player => Inventory.Take(player, article, Plenty));
        Assert.Equal(0, Dots.RedDotCount((int)feature));
    }

    [Fact]
    public void News_are_lowered_by_what_was_seen_and_outlast_a_dead_link()
    {
        using var game = Game.LoggedIn();
        const int Gear = (int)EnumSystemId.Equip;
        // The news is added while the link is down, so the count of 5 can only arrive after the
        // client has connected again.
        game.Server.CutLink(game.Role);
        game.Server.For(game.Role, player => RedDots.AddNews(player, EnumSystemId.Equip, 5));
        game.Until(() => Dots.RedDotCount(Gear) == 5, seconds: 20);

        Dots.ClearRedDot(Gear, 2);
        // A negative amount must not raise the count: 5 - 2 leaves 3, and -9 changes nothing.
        Dots.ClearRedDot(Gear, -9);
        game.Settle();
        Assert.Equal(3, Dots.RedDotCount(Gear));

        Dots.RedClaer(Gear);
        game.Settle();
        Assert.Equal(0, Dots.RedDotCount(Gear));
    }

    [Fact]
    public void What_waits_in_the_folding_bar_or_in_the_city_shows_on_the_button_that_leads_there()
    {
        const int FoldingButton = 32300, Tower = 20401, Talent = 20201;
        using var game = Game.Connected();
        Assert.Equal((0, 0), (Dots.RedDotCount(FoldingButton), Dots.RedDotCount(Talent)));

        game.OnServer(player =>
        {
            Talents.Record(player).mTalentPoint = 1;
            RedDots.AddNews(player, (EnumSystemId)Tower);
        });
        Assert.Equal((1, 1), (Dots.RedDotCount(FoldingButton), Dots.RedDotCount(Talent)));

        // Clears the tower alone, which was all that the folding button stood for.
        Dots.RedClaer(Tower);
        game.Settle();
        Assert.Equal(0, Dots.RedDotCount(FoldingButton));
    }

    static StagedLogic Started(string server = "")
    {
        var staged = new StagedLogic();
        // Set before the counts come in, so that no feature is closed for want of progress.
        BattleDao.Instance.mBattleData.mMaxMapLevel = 9999;
        Dots.InitData(new RedDotData { mRedDotItemDatas = Counts(server) });
        return staged;
    }

    /// <summary>
    /// An empty text gives an empty list; a pair without a number on both sides of "=" throws.
    /// </summary>
    static List<RedDotItemData> Counts(string pairs) =>
    [
        .. pairs.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.Split('='))
            .Select(pair => new RedDotItemData { mId = int.Parse(pair[0]), mCount = int.Parse(pair[1]) }),
    ];
}
