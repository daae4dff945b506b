/*
 * Checks how the hotfix event bus delivers: Push queues an event until logic.Update drains it,
 * while PushNow and FireNow reach the handlers before they return. Handlers registered through
 * events, or HearSender directly, append to heard, and each test compares that list, so order and
 * repeats both count. xUnit builds the class anew for each test, so the list and the subscriptions
 * start empty.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class EventBusTests : IDisposable
{
    readonly BareLogic logic = new();
    readonly Subscriptions events = new();
    readonly List<object?> heard = [];

    public void Dispose() => logic.Dispose();

    [Fact]
    public void Queued_events_keep_their_order_and_immediate_ones_jump_ahead()
    {
        events.On<string>(2, heard.Add);
        events.On(1, () =>
        {
            // Runs inside the drain: the queued text lands behind "queued before", the immediate
            // one overtakes both, and one Update still delivers all three.
            GMNotification.Push(this, 2, userData: "queued in the drain");
            GMNotification.PushNow(this, 2, userData: "at once");
        });
        GMNotification.Push(this, 1);
        GMNotification.Push(this, 2, userData: "queued before");
        Assert.Empty(heard);

        logic.Update();

        Assert.Equal(["at once", "queued before", "queued in the drain"], heard);
    }

    [Fact]
    public void A_handler_added_twice_is_called_once_and_only_a_queued_event_gets_the_bus_as_sender()
    {
        // Removing a handler that was not yet added must pass without an error.
        GMNotification.RemoveNotification(1, HearSender);
        GMNotification.AddNotification(1, HearSender);
        GMNotification.SubscribeNotification(1, HearSender);

        GMNotification.PushNow(null, 1);
        GMNotification.Push(null, 1);
        logic.Update();

        Assert.Equal([null, HotfixGameEntry.Event], heard);
    }

    [Fact]
    public void Subscriptions_pick_their_key_or_kind_and_end_together()
    {
        events.On<int>(1, "mine", level => heard.Add(level));
        events.On(LoginEventType.LoginIn, () => heard.Add("login"));

        PublishAll();
        events.Clear();
        PublishAll();

        Assert.Equal([7, "login"], heard);

        void PublishAll()
        {
            GMNotification.PushNow(this, 1, "other", "no number");
            GMNotification.PushNow(this, 1, "mine", 7);
            GMNotification.FireNow(this, LoginEventArgs.Create(LoginEventType.LoginOut));
            // Carries the same number as LoginIn in another enum; matching by number alone would
            // add a second "login".
            GMNotification.FireNow(this, PreloadEventArgs.Create((PreloadEventType)LoginEventType.LoginIn));
            GMNotification.FireNow(this, LoginEventArgs.Create(LoginEventType.LoginIn));
        }
    }

    [Fact]
    public void Subscriptions_that_end_during_a_delivery_hear_no_more_of_it_and_others_still_do()
    {
        // The first handler ends its own group mid-delivery, so "closed" stays silent while the
        // separate Subscriptions still hears.
        events.On(1, events.Clear);
        events.On(1, () => heard.Add("closed"));
        new Subscriptions().On(1, () => heard.Add("open"));

        GMNotification.PushNow(this, 1);

        Assert.Equal(["open"], heard);
    }

    void HearSender(object? sender, HotfixGameEventArgs e) => heard.Add(sender);
}
