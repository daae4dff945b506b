using Tavoro.Framework;

namespace Tavoro.Driver;

/// <summary>
/// Gives the game a link as long as a player's: each message takes its time on the game's clock, either way, and none overtakes
/// another. A stage that starts anew has to be given it again.
/// </summary>
static class SlowLink
{
    static Lane toServer = new(default), fromServer = new(default);

    /// <summary>The seconds that a question and its answer take at most.</summary>
    public static double RoundTrip { get; private set; }

    public static void Lay(Latency latency)
    {
        Lift();
        if (latency == default) return;

        RoundTrip = 2 * latency.Most / 1000d;
        (toServer, fromServer) = (new(latency), new(latency));
        (Wire.ToServer, Wire.FromServer) = (toServer.Take, fromServer.Take);
        Timers.Every(Scope.Application, 0, () => DeliverUntil(Time.Real), realTime: true);
    }

    /// <summary>Lets all that is under way arrive, and whatever follows it at once.</summary>
    public static void Lift()
    {
        RoundTrip = 0;
        Wire.ToServer = Wire.FromServer = Wire.AtOnce;
        DeliverUntil(double.MaxValue);
    }

    static void DeliverUntil(double moment)
    {
        toServer.DeliverUntil(moment);
        fromServer.DeliverUntil(moment);
    }

    /// <summary>The messages that go one way.</summary>
    sealed class Lane(Latency latency)
    {
        readonly Queue<(double Due, Action Deliver)> underWay = [];
        readonly Random luck = new(1);
        double latest;

        public void Take(Action deliver)
        {
            latest = Math.Max(latest, Time.Real + latency.Draw(luck));
            underWay.Enqueue((latest, deliver));
        }

        public void DeliverUntil(double moment)
        {
            while (underWay.TryPeek(out var next) && next.Due <= moment) underWay.Dequeue().Deliver();
        }
    }
}
