/*
 * Checks when an exchange code is granted and when it is refused. The rules about days, channels
 * and numbers are tested inside the server through Redeem, which asks a player directly; the limit
 * on guesses goes through a real client connection. A TestClock sets the time, so no test waits.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.ExchangeCodeResult;

public sealed class ExchangeCodeTests
{
    /// <summary>
    /// The holiday code holds from the start of 25 December to the end of 28 February. Before that
    /// it is Wrong, as if unknown, and only afterwards Expired. Spaces around it and lower case do
    /// no harm.
    /// </summary>
    [Theory]
    [InlineData("NEWYEAR", "2026-12-24T23:59+08:00", "", Wrong)]
    [InlineData(" newyear ", "2026-12-25T00:00+08:00", "", Granted)]
    [InlineData("NEWYEAR", "2027-02-28T23:59+08:00", "", Granted)]
    [InlineData("NEWYEAR", "2027-03-01T00:00+08:00", "", Expired)]
    [InlineData("PARTNER", "2027-01-01T12:00+08:00", "2", Granted)]
    [InlineData("PARTNER", "2027-01-01T12:00+08:00", "default", Wrong)]
    [InlineData("", "2027-01-01T12:00+08:00", "", Wrong)]
    public void A_code_holds_on_its_days_and_in_its_channel(string code, string now, string channel, ExchangeCodeResult expected)
    {
        using var server = new TestServer(new TestClock { Now = DateTimeOffset.Parse(now) });

        Assert.Equal(expected, server.Run(world => Redeem(new(world, world.CreatePlayer(1).RoleId) { Channel = channel }, code)));
    }

    [Theory]
    [InlineData("Bytes/ExchangeCodeInfo.bytes")]
    [InlineData("Txt/ExchangeCodeInfo.txt")]
    public void The_package_gives_no_code_away(string file) => Assert.DoesNotContain(
        "SUNRISE", File.ReadAllText(ResourceFiles.Packaged.PathOf($"Assets/GameMain/GMResources/DataTables/{file}")));

    [Fact]
    public void A_code_for_the_first_hundred_is_used_up_after_them()
    {
        using var server = new TestServer();

        // 101 different players try the code, so the last refusal is due to the total and not to a
        // player's own claim.
        var results = server.Run(world => Enumerable.Range(0, 101).Select(_ => Redeem(world.CreatePlayer(1), "FIRSTHUNDRED")).ToList());

        Assert.Equal([.. Enumerable.Repeat(Granted, 100), UsedUp], results);
    }

    [Fact]
    public async Task After_ten_guesses_no_code_is_looked_at_for_ten_minutes()
    {
        var clock = new TestClock();
        using var server = new TestServer(clock);
        using var client = await ProtocolClient.Entered(server.Address);
        // 33 letters are refused for their length and do not count as a guess: ten more are still
        // answered below.
        Assert.Equal(ErrorCode.TextTooLong, (await Try(new string('A', 33))).Error);

        for (var guess = 0; guess < 10; guess++) Assert.Equal(Wrong, (await Try($"GUESS{guess}")).mResult);
        // A valid code is refused here just like a wrong one, so the answer tells nothing about
        // it. The same code goes through once ten minutes have passed.
        Assert.Equal(ErrorCode.TooFrequent, (await Try("SUNRISE")).Error);

        clock.Now += TimeSpan.FromMinutes(10);
        Assert.Equal(1, (await Try("SUNRISE")).mValue);

        async Task<GetExchangeCode> Try(string code) =>
            (await client.Ask(Command_WelfareExchangeCodeReward, new NetStringValue(code))).Read<GetExchangeCode>();
    }

    static ExchangeCodeResult Redeem(Player player, string code) =>
        ((GetExchangeCode)player.Ask(Command_WelfareExchangeCodeReward, new NetStringValue(code))!).mResult;
}
