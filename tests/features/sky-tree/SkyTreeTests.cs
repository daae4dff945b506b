/*
 * Grows the sky tree step by step on a test server and checks what steps cost, what the tree
 * gathers over time and how a harvest is paid. Most tests set the stage with At, then talk to the
 * server through Step and Claim and let hours pass with Device.Sleep. The others work through the
 * forms or SkyTreeDao, some over a slowed link, to see that the client offers nothing twice while
 * an answer is on its way.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The steps of the sky tree and its harvests. At stage 600 its root yields 13.5 stones an hour.</summary>
public sealed class SkyTreeTests
{
    /// <summary>
    /// Node ids as the server takes them. NotGrownYet is its error both for a stage that is too low
    /// and for a node whose lower neighbour is missing.
    /// </summary>
    const int Root = 1, Trunk = 2, Pickaxes = 3, Shards = 5, Crown = 6, NotGrownYet = 51901;

    static SkyTreeDao Store => SkyTreeDao.Instance;

    /// <summary>
    /// The first step of the Root is free and needs stage 400; the second costs 100 and needs 600.
    /// The Trunk costs 50 and the Pickaxes 100. In the last case 150 of the 300 diamonds are left,
    /// which is too little for the Crown.
    /// </summary>
    [Theory]
    [InlineData(399, NotGrownYet, 0, Root)]
    [InlineData(400, 0, 0, Root)]
    [InlineData(600, NotGrownYet, 0, Trunk)]
    [InlineData(599, NotGrownYet, 0, Root, Root)]
    [InlineData(600, 0, 100, Root, Root)]
    [InlineData(800, NotGrownYet, 50, Root, Trunk, Trunk)]
    [InlineData(600, ErrorCode.HighestLevel, 150, Root, Trunk, Pickaxes, Pickaxes)]
    [InlineData(700, ErrorCode.NotEnoughDiamonds, 150, Root, Trunk, Pickaxes, Crown)]
    public void A_step_needs_its_stage_the_node_below_and_its_diamonds(int stage, int lastError, int spent, params int[] nodes)
    {
        using var game = At(stage, Game.Connected());
        // ToList takes the steps now and in order, before the diamonds are counted.
        var errors = nodes.Select(node => Step(game, node)).ToList();

        // Only the last step may fail; the new array stands for the zeros of those before it.
        Assert.Equal([.. new int[nodes.Length - 1], lastError], errors);
        Assert.Equal(300 - spent, ArticleDao.Instance.Diamond);
    }

    [Fact]
    public void The_tree_gathers_twelve_hours_at_the_rates_of_their_time_and_pays_once_after_a_restart()
    {
        using var game = At(600, Game.Connected());
        // These three hours yield nothing and are not counted, since the Root has not grown yet.
        game.Device.Sleep(TimeSpan.FromHours(3));
        Step(game, Root);
        game.Device.Sleep(TimeSpan.FromHours(3));
        Step(game, Root);
        game.Device.Sleep(TimeSpan.FromHours(4));
        game.SaveLevel(750);
        // Three and four hours are already gathered, so only five of these two days still fit into
        // the twelve.
        game.Device.Sleep(TimeSpan.FromDays(2));
        game.Server.Restart();
        game.Reconnect();

        Assert.Equal(TimeSpan.FromHours(12).TotalMilliseconds, game.Ask(Command_SkyTreeData).Read<SkyTreeData>().mOfflineDuration);
        Assert.Equal((1, -1), (Claim(game), Claim(game)));
        // 40.5 + 64.8 + 88.5 make 193.8, of which 193 whole stones are paid. Each stretch keeps
        // the rate it was gathered at, so neither the step nor the higher stage changes earlier
        // hours.
        Assert.Equal(Math.Floor(3 * 13.5 + 4 * 13.5 * 1.2 + 5 * 14.75 * 1.2), Held(ArticleType.StrengthenStone));
    }

    [Fact]
    public void Only_the_chosen_branch_yields_and_a_part_of_a_piece_waits_for_the_next_harvest()
    {
        using var game = At(600, Game.Connected());
        foreach (var node in (int[])[Root, Trunk, Shards, Pickaxes]) Step(game, node);
        // Node 4 has not grown: the switch is refused with -1 and the Pickaxes stay chosen. The
        // second switch succeeds with 1.
        Assert.Equal((new(-1, Pickaxes), new(1, Shards)), (Switch(4), Switch(Shards)));

        // Ten hours give less than one piece. The first harvest pays 0 and keeps the part, the
        // second completes it to 1. The 5 pickaxes do not change, as their branch is not the
        // chosen one.
        foreach (var shards in (int[])[0, 1])
        {
            game.Device.Sleep(TimeSpan.FromHours(10));
            Claim(game);
            Assert.Equal((shards, 5), (Held(ArticleType.Relics), Held(ArticleType.Pickaxe)));
        }

        ChangeSelectReward Switch(int node) => game.Ask(Command_SkyTreeSwitch, new NetIntValue(node)).Read<ChangeSelectReward>();
    }

    [Fact]
    public void The_dot_counts_each_step_of_use_that_can_be_paid_for_and_a_tree_that_is_half_full()
    {
        using var game = At(600, Game.Connected());
        var dots = new List<int>();
        foreach (var node in (int[])[Root, Trunk, Shards, Root])
        {
            Step(game, node);
            dots.Add(Dot());
        }
        foreach (var hours in (int[])[5, 1])
        {
            game.Device.Sleep(TimeSpan.FromHours(hours));
            dots.Add(Dot());
        }
        Claim(game);

        // After the first step the Trunk and the second step of the Root can be paid for, hence 2.
        // After the last no step is left to pay for. Five hours show nothing, the sixth fills half
        // of the twelve and gives 1, and the harvest takes it away.
        Assert.Equal([2, 4, 1, 0, 0, 1, 0], [.. dots, Dot()]);

        int Dot() => game.Ask(Command_PullRedDot).Read<RedDotData>().mRedDotItemDatas.Find(dot => dot.mId == (int)EnumSystemId.SkyTree)!.mCount;
    }

    [Fact]
    public void An_unlock_is_celebrated_and_an_advert_doubles_the_harvest()
    {
        using var game = Game.LoggedIn();
        // The stage was changed on the server alone, so the client has to log in again to see it.
        At(600, game).Relogin();
        game.Until(() => RedDotDao.Instance.RedDotCount((int)EnumSystemId.SkyTree) == 1);
        var tree = game.Open(UIFormId.SkyTreeForm).Tap("ContentNode/ItemNode/Item1");
        game.Form(UIFormId.SkyTreeUnLockForm).Tap("ContentNode/ProfitInfoNode/LockNode/AllowUnLockNode/Button_Upgrade");
        game.Form(UIFormId.SkyTreeUpgradeForm).Tap("CommonBg");
        Assert.False(game.IsOpen(UIFormId.SkyTreeUnLockForm));

        game.Device.Sleep(TimeSpan.FromHours(2));
        tree.Tap("ContentNode/Button_ShowProfit");
        game.Wait(3.1);
        game.Form(UIFormId.SkyTreeProfitForm).Tap("ContentNode/BottomNode/Button_Ad");
        game.Until(() => !Store.GetButtonState());
        // Two hours at 13.5 make 27 stones, doubled by the advert. Once they are taken, another
        // advert is refused.
        Assert.Equal((2 * 27, 51902), (Held(ArticleType.StrengthenStone), game.Ask(Command_AdStart, new NetIntValue(1017)).Error));
    }

    [Fact]
    public void The_harvest_waits_for_an_advert_that_is_about_to_double_it()
    {
        using var game = At(600, Game.LoggedIn());
        Step(game, Root);
        game.Device.Sleep(TimeSpan.FromHours(2));
        SlowLink.Lay(new(500, 500));
        var form = game.Open(UIFormId.SkyTreeProfitForm);
        game.Wait(3.1);

        // The plain button is tapped while the advert's request is still under way. If it were
        // served first, only 27 stones would come.
        foreach (var button in (string[])["Button_Ad", "Button_Get"]) form.Tap($"ContentNode/BottomNode/{button}");
        game.Until(() => !Store.GetButtonState());

        Assert.Equal(2 * 27, Held(ArticleType.StrengthenStone));
    }

    [Fact]
    public void No_step_and_no_harvest_is_offered_once_more_while_the_new_record_is_on_its_way()
    {
        using var game = At(600, Game.Connected());
        game.Until(() => Store.SkyTreeData != null);
        SlowLink.Lay(new(500, 500));

        Store.SendData(SkyTreeDao.Step, Root);
        game.Until(() => game.IsOpen(UIFormId.SkyTreeUpgradeForm));
        // The form opens with the answer to the step. The new grade has to be known by then, or
        // the same step would be offered again.
        Assert.Equal(1, Store.GetLockInfo(Root)!.mGrade);

        game.Device.Sleep(TimeSpan.FromHours(3));
        Store.SendData(SkyTreeDao.AskTree);
        game.Until(Store.GetButtonState);
        Store.SendData(SkyTreeDao.Claim);
        // The stones may arrive before the new record of the tree, and just in that gap the button
        // must already be off.
        game.Until(() => Held(ArticleType.StrengthenStone) > 0);
        game.Step();
        Assert.False(Store.GetButtonState());
    }

    static Game At(int stage, Game game)
    {
        // Sets the highest stage on the server without playing; the client is not told by this.
        game.Server.For(game.Role, player => Battle.Record(player).mMaxMapLevel = stage);
        return game;
    }

    static int Step(Game game, int node) => game.Ask(Command_SkyTreeUnLock, new NetIntValue(node)).Error;

    /// <summary>
    /// Gives 1 when a harvest was paid and -1 when there was nothing to take.
    /// </summary>
    static int Claim(Game game) => game.Ask(Command_SkyTreeGetReward).Read<NetIntValue>().Value;
}
