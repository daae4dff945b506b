namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

public sealed class SlowLinkTests
{
    static readonly Latency Slow = new(1500, 1500);

    [Fact]
    public void A_broken_link_is_mended_however_long_it_takes_to_open_another()
    {
        using var game = Game.LoggedIn(new() { Latency = Slow });

        game.Reconnect();

        Assert.Equal(0, game.Ask(Constant.SocketKey.Command_HeartBeat).Error);
    }
}
