/*
 * Checks how the activity hub makes, opens, asks and closes its pages. The constructor puts Spy in
 * as the page and starts four activities; Spy reports each call as a notification, which ends up
 * in the list of calls. A test drives the hub and compares the text from TakeCalls, which also
 * empties the list, so each check covers what happened since the last.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class ActivityHubTests : HomeTest
{
    const string Tabs = "CommonBg/Bg/BottomNav/Root/Viewport/Content";
    const int Slots = 1, Snatch = 2, Pass = 3, Daily = 5;

    /// <summary>What the pages were told, in order.</summary>
    readonly List<string> calls = [];

    public ActivityHubTests()
    {
        ActivityPageCatalog.Instance.Use(typeof(Spy));
        // Subscribes before a hub is opened, so that the first init is not missed.
        new Subscriptions().On<string>(Spy.EventId, calls.Add);
        Offer(stage: 100, 31300, 31301, 31303, 31307, 31308);
        Run(Slots, Snatch, Pass, Daily);
    }

    [Fact]
    public void Each_page_is_made_once_and_asks_for_its_data_once_an_opening()
    {
        Home.Tap("TopNode/RightNode/ActivityButton");
        var hub = Game.Form(UIFormId.ActivityForm);
        // Four activities run but three tabs appear, as many as Spy has pages for: it names none
        // for Snatch.
        Assert.Equal((true, false), (hub.Shows($"{Tabs}/2"), hub.Shows($"{Tabs}/3")));

        hub.Tap($"{Tabs}/1").Tap($"{Tabs}/1").Tap($"{Tabs}/0");
        // The second tap on tab 1 does nothing. Going back to tab 0 opens page 3 again, but
        // without a new init or ask.
        Assert.Equal("init, open 3, ask 3, close, init, open 5, ask 5, close, open 3", TakeCalls());

        var pulls = Game.CountSent(Constant.SocketKey.Command_PullRedDot);
        hub.Tap("CloseBtn");
        Game.Open(UIFormId.ActivityForm);
        // A new opening of the hub asks for the data again and pulls the red dots once more.
        Assert.Equal(("close, open 3, ask 3", pulls + 1), (TakeCalls(), Game.CountSent(Constant.SocketKey.Command_PullRedDot)));
    }

    [Fact]
    public void The_tabs_follow_the_activities_that_end()
    {
        var hub = Game.Open(UIFormId.ActivityForm).Tap($"{Tabs}/1");
        TakeCalls();

        // What a reconnect repeats is no change.
        Announce(Daily, ActivityItemData.Open);
        // The page shown is the second tab. When the first one ends it moves to place 0 and stays
        // selected, without being closed or opened again.
        Announce(Pass, ActivityItemData.Closed);
        Assert.Equal(("", "每日充值", true), (TakeCalls(), hub.Text($"{Tabs}/0"), hub.Shows($"{Tabs}/0/Select")));

        Announce(Daily, ActivityItemData.Closed);
        Assert.Equal(("close, init, open 1, ask 1", false), (TakeCalls(), hub.Shows("Empty")));

        Announce(Slots, ActivityItemData.Closed);
        Assert.Equal(("close", true), (TakeCalls(), hub.Shows("Empty")));
    }

    [Fact]
    public void Of_two_records_the_later_holds_and_one_without_a_row_gets_no_tab()
    {
        var store = ActivityDao.Instance;
        store.InitData(new ActivityData
        {
            mActivityItemDataList = [Record(7, 2), Record(999, 2), Record(Slots, 2), Record(Pass, 2), Record(7, 4)],
        });
        // The second record of 7 replaces the first, and its status 4 keeps it off the tabs. 999
        // stays in the dictionary, sorted by id, but gets no tab.
        Assert.Equal([Slots, Pass, 7, 999], store.ActivityItemDataDict!.Keys);
        Assert.Equal([Pass, Slots], store.ClickActivityEnter(1).Select(tab => tab.Id));

        static ActivityItemData Record(int id, int status) => new() { mId = id, mEnter = 1, mStatus = status };
    }

    string TakeCalls()
    {
        var text = string.Join(", ", calls);
        calls.Clear();
        return text;
    }

    [ActivityPage("Common/RedDot", Slots, Pass, Daily)]
    sealed class Spy(Node node) : ActivityBase(node)
    {
        public const int EventId = 987_654;

        public override void OpenForm(object? userData)
        {
            base.OpenForm(userData);
            Tell($"open {userData}");
        }

        public override void RequestData(int activityId) => Tell($"ask {activityId}");

        protected override void Init() => Tell("init");

        protected override void RemoveEvent() => Tell("close");

        /// <summary>
        /// The hub makes the pages itself, so a test has no instance to look at. PushNow keeps the
        /// calls in their order.
        /// </summary>
        void Tell(string call) => GMNotification.PushNow(this, EventId, "", call);
    }
}
