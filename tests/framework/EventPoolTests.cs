/*
 * Checks how events reach their handlers, both queued with Fire until Update and delivered at once
 * with FireNow. The handlers write into the shared list heard, whose order is the evidence, and
 * some fire events or change the subscriptions in the middle of a delivery.
 */
namespace Tavoro.Tests;

public sealed class EventPoolTests
{
    const int Id = 7;

    readonly EventComponent events = new();
    readonly List<string> heard = [];

    [Fact]
    public void Events_queued_during_a_drain_join_it_and_immediate_ones_jump_ahead()
    {
        events.Subscribe(Id, (_, e) =>
        {
            var word = ((Word)e).Text;
            if (word == "first")
            {
                events.Fire(this, Word.Of("queued"));
                events.FireNow(this, Word.Of("now"));
            }
            // The word is noted after the nested calls, so "now" stands before "first": FireNow
            // has run this handler to its end in between. "queued" waits behind "second", but
            // still within the same Update.
            heard.Add(word);
        });
        events.Fire(this, Word.Of("first"));
        events.Fire(this, Word.Of("second"));

        events.Update(0, 0);

        Assert.Equal(["now", "first", "second", "queued"], heard);
    }

    [Fact]
    public void Handlers_may_come_and_go_during_a_delivery()
    {
        void Removed(object? sender, GameEventArgs e) => heard.Add("removed");
        void AddedByLast(object? sender, GameEventArgs e) => heard.Add("added by the last");
        void Added(object? sender, GameEventArgs e)
        {
            heard.Add("added");
            events.Unsubscribe(Id, Added);
            events.Subscribe(Id, AddedByLast);
        }
        void First(object? sender, GameEventArgs e)
        {
            events.Unsubscribe(Id, First);
            events.Unsubscribe(Id, Removed);
            events.Subscribe(Id, Added);
        }
        events.Subscribe(Id, First);
        events.Subscribe(Id, Removed);
        events.Subscribe(Id, (_, _) => heard.Add("steady"));

        events.FireNow(this, Word.Of(""));
        events.FireNow(this, Word.Of(""));

        // The first delivery gives "steady" and "added": Removed is dropped before its turn, and
        // Added joins while another handler is still to come. AddedByLast is subscribed by the
        // last handler and is first heard in the second delivery.
        Assert.Equal(["steady", "added", "steady", "added by the last"], heard);
    }

    [Fact]
    public void A_failing_handler_does_not_silence_the_next()
    {
        using var log = new LogWatch();
        events.Subscribe(Id, (_, _) => throw new InvalidOperationException("meant to fail"));
        events.Subscribe(Id, (_, _) => heard.Add("next"));

        events.FireNow(this, Word.Of(""));

        Assert.Equal(["next"], heard);
        // The failure must not vanish either: it is expected in the log.
        log.ExpectDefect("meant to fail");
    }

    [Fact]
    public void The_strict_forms_refuse_a_second_subscription_and_an_unknown_handler()
    {
        void Handler(object? sender, GameEventArgs e) => heard.Add("once");
        Assert.Equal("Event '7' not exists any handler.", Assert.Throws<FrameworkException>(() => events.Unsubscribe(Id, Handler)).Message);
        events.Subscribe(Id, Handler);
        var duplicate = Assert.Throws<FrameworkException>(() => events.Subscribe(Id, Handler));
        Assert.Equal("Event '7' not allow duplicate handler.", duplicate.Message);
    }

    sealed class Word : GameEventArgs
    {
        public string Text { get; private set; } = "";

        /// <summary>
        /// The class name is needed, since a plain Id would mean this property and call itself
        /// without end.
        /// </summary>
        public override int Id => EventPoolTests.Id;

        public static Word Of(string text)
        {
            // The instance comes from a pool and may have been used before, so the text is set on
            // every call.
            var word = ReferencePool.Acquire<Word>();
            word.Text = text;
            return word;
        }
    }
}
