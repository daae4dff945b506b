/*
 * Checks when the player's statistics are uploaded, and that local gains are added to the server's
 * totals exactly once. The bench replaces the server: Reply delivers the totals, and Uploads takes
 * out what has been sent, so a second call sees just later uploads. The shared UserDao holds the
 * counts between these steps.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class PlayerStatisticsTests : IDisposable
{
    const int ClickDamage = 1;
    const int StartLevel = 9;
    const string Totals = """{"mValueList":[{"mId":1,"mValue":"1e2"}]}""";

    readonly PlayerBench bench = new();
    readonly UserDao user = UserDao.Instance;

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Nothing_is_uploaded_before_the_totals_have_come_and_they_count_once()
    {
        user.StatisticsProperty(ClickDamage, 5);
        bench.Wait(60);
        user.InitData(user.UserData);
        Assert.Empty(Uploads());
        Assert.Equal(2, bench.TakeSent<RPPData>(Command_RequestPlayerProperty).Count);

        bench.Reply(Command_RequestPlayerProperty, Totals);
        // A second answer must not add the totals again: 100 + 5 gives 1.05e2, not 2.05e2.
        bench.Reply(Command_RequestPlayerProperty, Totals);
        bench.Wait(60.1);

        Assert.Equal("1.05e2", Assert.Single(Uploads())[ClickDamage]);
    }

    [Fact]
    public void Only_changes_are_uploaded_and_a_relive_loses_none()
    {
        bench.Reply(Command_RequestPlayerProperty, Totals);
        bench.Wait(120);
        Assert.Single(Uploads());

        user.StatisticsProperty(ClickDamage, 3);
        // Neither a negative gain nor an unknown id may count, so 100 + 3 gives 1.03e2.
        user.StatisticsProperty(ClickDamage, -50);
        user.StatisticsProperty(9999, 1);
        bench.Wear((EnumPropertyType.StartMapLevel, 20));
        user.InitData(user.UserData);

        Assert.Equal(new() { [ClickDamage] = "1.03e2", [StartLevel] = "2e1" }, Assert.Single(Uploads()));
    }

    [Fact]
    public void The_next_player_inherits_no_statistics()
    {
        user.StatisticsProperty(ClickDamage, 5);

        // Without this reset the former player's 5 would be added to the new totals.
        user.RstData();
        user.InitData(new GMUserData());
        bench.Reply(Command_RequestPlayerProperty, Totals);
        user.SendPlayerProperty();

        Assert.Equal("1e2", Assert.Single(Uploads())[ClickDamage]);
    }

    List<Dictionary<int, string>> Uploads() => bench.TakeSent<PlayerProperData>(Command_SettingStatistics)
        .ConvertAll(upload => upload.mValueList.ToDictionary(statistic => statistic.mId, statistic => statistic.mValue));
}
