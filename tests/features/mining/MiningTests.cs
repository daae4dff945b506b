/*
 * Plays the mining feature through the client's forms and through direct requests, with neighbours
 * created on the same server. The constructor equips the player once the second day has begun, and
 * the tests build on that state: ten usable mercenaries, nine pickaxes and a found mine in queue
 * 1. Helpers at the end send one request each and return its error code, where 0 means success.
 * Expected yields and times come from the game's tables, while diamond prices are written out and
 * count down from a starting 300.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.MiningData;

/// <summary>A player, a neighbour and the server: digs, assists and pillages.</summary>
public sealed class MiningTests : IDisposable
{
    /// <summary>Mine 7 takes 6,600 s and six pickaxes, and yields 300.</summary>
    const int Mine = 7, MineSeconds = 6600, MineStones = 300;

    const string Page = "Main/Pillage/", Slot = Page + "Now/Pillage/Item1/Root/";

    static readonly int[] Team = [1, 2, 3, 4, 5];

    /// <summary>
    /// xUnit builds a new instance of the class for each test, so no test sees another's digs,
    /// diamonds or clock.
    /// </summary>
    readonly Game game = Game.LoggedIn();

    public MiningTests()
    {
        // On the second day, when residents have mines.
        game.Device.Sleep(TimeSpan.FromDays(1));
        game.Server.For(game.Role, Equip);
        // Equip writes straight to the server's records, so the client has to log in again to read
        // them.
        game.Relogin();
    }

    static MiningDao Store => MiningDao.Instance;

    static int Stones => (int)ArticleDao.Instance.GetArticleCount(ArticleType.StrengthenStone);

    /// <summary>
    /// Relies on the first five rows of the table being the mercenaries named in Team.
    /// </summary>
    static IEnumerable<GMMiningStrengthenInfo> Diggers => TableSet.Shared.All<GMMiningStrengthenInfo>().Take(5);

    static int TeamStones => MineStones + Diggers.Sum(digger => digger.BattleYield[0]);

    static TimeSpan TeamTime => TimeSpan.FromSeconds(MineSeconds + Diggers.Sum(digger => digger.Time));

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_dig_yields_what_its_form_promised_and_pays_once_after_midnight_and_a_restart()
    {
        // The strengthened gear accounts for the extra 100 stones in the form and in the final
        // count; digs without it yield just TeamStones.
        game.Server.For(game.Role, player => Gear.Record(player).mPosData.ForEach(part => part.mStrengthen = 199));
        game.Relogin();
        game.Open(UIFormId.Mining).Tap("Main/Mining/Mine/Excavate/Select");
        var choice = game.Form(UIFormId.MiningSelect)["Main/Mining"];
        // Mercenary ids start at 1 and list children at 0, so mercenary 1 is child 0.
        foreach (var id in Team) choice.Tap($"MercenaryList/Viewport/Content/{id - 1}");
        Assert.Matches($@"：300<.*>\+{TeamStones - MineStones}\+100<", choice.Text("Yield"));
        choice.Tap("Battle");
        game.Until(() => Store.GetQueue(1)!.Status == EnumMiningQueueStatus.Mining);
        // The dig's clock is already running when it is read, hence the tolerance of two seconds.
        Assert.Equal(TeamTime.TotalSeconds, Store.GetQueue(1)!.LeftTime, tolerance: 2);
        Assert.Equal(10224, Ask(Command_MiningMiningGetReward, 1));

        game.Device.Sleep(TimeSpan.FromDays(1));
        game.Server.Restart();
        game.Reconnect();
        game.Form(UIFormId.Mining).Tap("Main/Mining/Mine/Unclaimed/GetReward");
        Assert.Equal(ErrorCode.Silent, Ask(Command_MiningMiningGetReward, 1));
        // Nine pickaxes less the six for this mine leave three. The refused second claim above
        // must not have added stones.
        Assert.Equal((TeamStones + 100, 3.0), (Stones, ArticleDao.Instance.GetArticleCount(ArticleType.Pickaxe)));
        Assert.False(Store.MercenaryIsBattle(1));
    }

    [Fact]
    public void A_dig_needs_five_free_hired_mercenaries_an_open_queue_and_a_friend_for_its_helper()
    {
        game.Server.For(game.Role, player => Inventory.Give(player, ArticleType.Pickaxe, 8));
        var stranger = Neighbour(player => player.Ask(Command_MiningBattle, new NetIntValue(1)));
        // Tuple elements are evaluated from left to right, so queue 3 is asked for while queue 2
        // is still locked.
        Assert.Equal((ErrorCode.PrerequisiteMissing, 0), (Ask(Command_MiningUnLock, 3), Ask(Command_MiningUnLock, 2)));
        // Starting a dig and the first draw of a mine cost no diamonds, so the 50 missing from 300
        // are the price of queue 2.
        Assert.Equal((0, 0, 250), (Start(1, Team), Ask(Command_MiningOpenOrRefresh, 2), Diamonds));

        (int Queue, int[] Team, long Helper, int Error)[] cases =
        [
            (1, [6, 7, 8, 9, 10], 0, 10223),
            (3, [6, 7, 8, 9, 10], 0, ErrorCode.BadArgument),
            (2, [5, 6, 7, 8, 9], 0, 10225),
            (2, [6, 6, 7, 8, 9], 0, ErrorCode.BadCount),
            (2, [6, 7, 8, 9, 11], 0, ErrorCode.LevelTooLow),
            (2, [6, 7, 8, 9, 12], 0, 10201),
            (2, [6, 7, 8, 9, 10], stranger, 20106),
            (2, [6, 7, 8, 9, 10], 0, 0),
        ];
        // The cases run in order against one state. Queue 1 is busy with mercenaries 1 to 5, queue
        // 3 is locked, 11 has level 0 and 12 was never placed. The last case succeeds only if the
        // refusals before it left queue 2 and its team free.
        Assert.Equal(cases.Select(each => each.Error), cases.Select(each => Start(each.Queue, each.Team, each.Helper)));
    }

    [Fact]
    public void Five_draws_a_day_are_free_and_the_page_learns_of_midnight()
    {
        var page = game.Open(UIFormId.Mining)["Main/Mining/Mine/Excavate"];
        for (var draw = 0; draw < 7; draw++)
        {
            page.Tap("Refresh");
            game.Settle();
        }
        // Draws six and seven cost 10 and 15 diamonds, which leaves 275, and the page already
        // names 20 for the eighth.
        Assert.Equal((300 - 10 - 15, "消耗 20 钻石刷新"), (Diamonds, page.Text("Tips")));

        game.Device.Sleep(TimeSpan.FromDays(1));
        game.Until(() => page.Text("Tips") == "刷新次数：5/5");
    }

    /// <summary>
    /// A minute that has begun is paid in full: 62 seconds cost 2 diamonds and 59 seconds cost 1.
    /// The advert row has price 0.
    /// </summary>
    [Theory]
    [InlineData(62, "Speed", 2)]
    [InlineData(59, "Speed", 1)]
    [InlineData(3000, "AdSpeed", 0)]
    public void Diamonds_for_each_begun_minute_or_an_advert_end_a_dig(int secondsLeft, string button, int price)
    {
        Start(1, Team);
        var page = game.Open(UIFormId.Mining)["Main/Mining/Mine"];
        // Sleeps through all but the wanted rest of the dig, whatever its full length is.
        game.Device.Sleep(TimeSpan.FromSeconds(Store.GetQueue(1)!.LeftTime - secondsLeft));
        page.Tap($"Excavate/{button}");
        // After the advert this tap must cost nothing, though 3000 seconds would otherwise be 50
        // minutes to pay for.
        if (price == 0) page.Tap("Excavate/Speed");
        game.Until(() => page.Shows("Unclaimed"), seconds: 5);

        Assert.Equal((0, 300 - price), (Ask(Command_MiningMiningGetReward, 1), Diamonds));
        Assert.NotEqual(0, Ask(Command_AdStart, 1013));
    }

    [Fact]
    public void A_friend_who_digs_with_the_lent_mercenary_earns_its_owner_rewards_up_to_the_cap_of_the_day()
    {
        Ask(Command_MiningBattle, 3);
        var friend = Neighbour(player => Friends.Join(player, player.World.Reach(game.Role)));
        for (var dig = 0; dig < 11; dig++)
        {
            game.Server.For(friend, player =>
            {
                Inventory.Give(player, ArticleType.Pickaxe, 6);
                player.Ask(Command_MiningStart, new ReqStartData(1, Team, game.Role));
                Assert.Equal(TeamStones + 5, Mines.Shafts(player)[0].Dig!.Stones);
                // Clearing the dig frees the queue and the team, so that the same friend can start
                // again in the next round.
                Mines.Shafts(player)[0].Dig = null;
            });
        }

        var page = game.Open(UIFormId.Mining, new Link(UIFormId.Mining, EnumSystemId.MercenaryMiningBattle))["Main/Battle/Record"];
        page.Tap("Button");
        game.Settle();
        // Each dig earns the owner 7 stones. The button collects ten of the eleven and the request
        // after it meets the limit; the eleventh is kept and paid on the next day.
        Assert.Equal((10 * 7, ErrorCode.DailyLimit), (Stones, Ask(Command_MiningBattleGetReward, -1)));
        // The neighbour's name contains a markup tag, so the record must show it escaped and not
        // as formatting.
        Assert.Equal(RichText.Escape("<u>邻居") + "使用了你的助战佣兵，需提高佣兵最大转生次数才可提高上限", page.Text("RecordList/Viewport/Content/0/Content"));

        game.Device.Sleep(TimeSpan.FromDays(1));
        Assert.Equal((0, 11 * 7), (Ask(Command_MiningBattleGetReward, -1), Stones));
    }

    [Fact]
    public void A_person_loses_a_fifth_of_a_dig_once_and_only_to_whom_it_was_offered()
    {
        var victim = Neighbour(player => player.Ask(Command_MiningStart, new ReqStartData(1, Team, 0)));
        // The rival asks for a list while the victim is digging. That is why the refusal at the
        // end is 10232, for a dig already robbed, and not Outdated as for the player who has no
        // list yet.
        var rival = Neighbour(player => player.Ask(Command_MiningPillageData));
        Assert.Equal(ErrorCode.Outdated, Pillage(victim, 1));

        var form = Search();
        Assert.Equal(RichText.Escape("<u>邻居"), form.Text(Slot + "Name"));
        form.Tap(Slot + "Reward");
        // The second attempt is refused before Stones is read, so the count shows that the fifth
        // was paid once.
        Assert.Equal((10233, TeamStones / 5), (Pillage(victim, 1), Stones));
        Assert.Equal(TeamStones - TeamStones / 5, game.Server.For(victim, player => Mines.Section(player).mQueueDatas[0].mCount));
        Assert.Equal(10232, game.Server.For(rival, player =>
            Assert.Throws<Refusal>(() => player.Ask(Command_MiningPillage, new NetKeyValue<long, int>(victim, 1))).Code));
    }

    [Fact]
    public void A_mine_that_was_collected_meanwhile_costs_no_pillage_and_shows_as_empty()
    {
        var owner = Neighbour(player => player.Ask(Command_MiningStart, new ReqStartData(1, Team, 0)));
        var form = Search();
        // Moving the start of the dig makes it a different dig from the one in the player's list,
        // as if the owner had collected and begun anew.
        game.Server.For(owner, player => Mines.Shafts(player)[0].Dig!.Began++);

        form.Tap(Slot + "Reward");
        game.Settle();
        Assert.Equal((0, 10), (Stones, Store.LeftPillageCount));
        Assert.True(form.Shows(Slot + "Emoji") && !form.Shows(Slot + "Reward") && !form.Shows(Slot + "RewardFx"));

        // A fresh push from the server must not bring the emptied slot back.
        game.OnServer(Mines.Tell);
        Assert.True(form.Shows(Slot + "Emoji"));
    }

    [Fact]
    public void Four_lists_and_ten_pillages_a_day_are_free_and_client_and_server_agree_on_the_prices_beyond()
    {
        int[] listPrices = [0, 0, 0, 0, 10];
        // The array is both the expected result and the source of five requests, each made when
        // Select reaches it.
        Assert.Equal(listPrices, listPrices.Select(_ => PriceOf(() => game.Ask(Command_MiningPillageData))));

        // The list is copied before any pillage, so changes to the record cannot disturb the loop.
        // It has to hold exactly twelve mines: ten free ones, then one for 10 and one for 20
        // diamonds.
        var mines = Store.Record.mPillageDatas.SelectMany(owner => owner.mMineDatas.Select(mine => (owner.mRoleId, mine.mId))).ToList();
        Assert.Equal([.. new int[10], 10, 20], mines.Select(mine => PriceOf(() => Pillage(mine.mRoleId, mine.mId))));
        Assert.Equal((0, 30), (Store.LeftPillageCount, Store.DiamondPillagCost));

        var form = game.Open(UIFormId.Mining, new Link(UIFormId.Mining, EnumSystemId.MercenaryMiningPillage));
        Assert.False(form.Shows(Page + "Start"));
        game.Device.Sleep(TimeSpan.FromDays(1));
        game.Until(() => form.Shows(Page + "Start") && Store.LeftPillageCount == 10);

        int PriceOf(Action deed)
        {
            var before = Diamonds;
            deed();
            return before - Diamonds;
        }
    }

    [Fact]
    public void Only_pillages_that_are_free_follow_each_other_without_an_answer()
    {
        Search();
        // Leaves two free pillages on the client. The third request would cost diamonds and is
        // held back until an answer has arrived.
        Store.Record.mPillageCount = Store.MaxPillageCount - 2;

        // ToList sends all three in a row, with no step of the game between them in which an
        // answer could come.
        var sent = Store.canPillageDatas.Take(3).Select(target => Store.ReqPillage(target.roleId, target.mineData.mId)).ToList();

        Assert.Equal([true, true, false], sent);
    }

    [Fact]
    public void A_list_that_comes_after_the_search_has_ended_shows_with_its_bar_and_first_mines_first()
    {
        var form = game.Open(UIFormId.Mining, new Link(UIFormId.Mining, EnumSystemId.MercenaryMiningPillage));
        // With the level lowered on the server the tap brings no list of its own, so the one
        // pushed below arrives after the search has run out.
        game.Server.For(game.Role, player => Battle.Record(player).mMaxMapLevel = 1);
        form.Tap(Page + "Start");
        game.Wait(2);

        PillageData[] owners = [Owner(1, mines: 4), Owner(2, mines: 1), Owner(3, mines: 2)];
        game.Server.For(game.Role, player => player.Push(Command_MiningPillageData, new RecPillageData { mPillageDatas = owners }));
        game.Until(() => form.Shows(Slot + "Reward") && form.Shows(Page + "Now/Info"));
        // Each number is the owner times ten plus the mine. The first mines of all owners come
        // first, then the second ones; owner 2 has a single mine, so 22 is absent.
        Assert.Equal([11, 21, 31, 12, 32, 13, 14], Store.canPillageDatas.Select(target => target.roleId * 10 + target.mineData.mId));

        static PillageData Owner(int id, int mines) => new()
        {
            mRoleId = id,
            mIcon = UserDao.Instance.UserData.mIconID,
            mMineDatas = [.. Enumerable.Range(1, mines).Select(queue => new PillageData.MineData { mId = queue, mReward = 1 })],
        };
    }

    // Ten mercenaries that can dig and one at level 0, nine pickaxes with the first five, and a mine found in the first queue.
    static void Equip(Player player)
    {
        Battle.Record(player).mMaxMapLevel = 450;
        for (var id = 1; id <= 11; id++) Mercenaries.Place(player, id, tier: 0, level: id <= 10 ? 1 : 0);
        Inventory.Give(player, ArticleType.Pickaxe, 4);
        Mines.Shafts(player)[0].Mine = Mine;
    }

    /// <summary>
    /// Creates the neighbour in the player's own area and equips it before running the given act,
    /// so the act can start a dig at once. The tag in the name tests that views escape it.
    /// </summary>
    long Neighbour(Action<Player> act) => game.Server.For(game.Role, self =>
    {
        var player = self.World.CreatePlayer(self.Role.AreaId);
        Profiles.Record(player).mRoleName = "<u>邻居";
        Equip(player);
        act(player);
        return player.RoleId;
    });

    /// <summary>
    /// Returns once a mine to rob is on show, so a test must have put a digging neighbour on the
    /// server first.
    /// </summary>
    View Search()
    {
        var form = game.Open(UIFormId.Mining, new Link(UIFormId.Mining, EnumSystemId.MercenaryMiningPillage)).Tap(Page + "Start");
        game.Until(() => form.Shows(Slot + "Reward"));
        game.Wait(0.5);
        return form;
    }

    int Ask(string command, int id) => game.Ask(command, new NetIntValue(id)).Error;

    int Start(int queue, int[] team, long helper = 0) => game.Ask(Command_MiningStart, new ReqStartData(queue, team, helper)).Error;

    /// <summary>
    /// Goes past the form, so it shows the server's own rules even where the client would hold the
    /// request back.
    /// </summary>
    int Pillage(long owner, int queue) => game.Ask(Command_MiningPillage, new NetKeyValue<long, int>(owner, queue)).Error;
}
