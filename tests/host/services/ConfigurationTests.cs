/*
 * Checks how GMConfigComponent settles its values from the environment, the player's config.json
 * and the local server's address. Each test goes through Load, which writes the file into a
 * temporary profile and passes the environment as a dictionary lookup in place of the process's
 * own variables. Complaints are read back from the LogWatch.
 */
namespace Tavoro.Tests;

public sealed class ConfigurationTests : IDisposable
{
    const string Local = "http://127.0.0.1:5000/";

    readonly TempFolder profile = new();
    readonly LogWatch log = new();

    public void Dispose()
    {
        profile.Dispose();
        log.Dispose();
    }

    [Fact]
    public void The_environment_goes_before_the_players_file_and_that_before_the_local_server()
    {
        // TestServerUrl stands in both sources and the environment's wins, while StatisticsUrl
        // comes from the file alone. An address that already ends in http/ does not get it twice,
        // whereas Local has it appended.
        var config = Load(
            """{ "TestServerUrl": "http://file/", "StatisticsUrl": "https://file/log", "IsDebugCheat": true, "FormalUrlCode": "" /* off */ }""",
            new() { ["TAVORO_TEST_SERVER_URL"] = "http://environment/http/" });

        Assert.Equal("http://environment/http/", config.CommandUrl);
        Assert.Equal("https://file/log/errorLog.action", config.ErrorLogUrl);
        Assert.Equal(Local + "http/", config.ReleaseTestUrl);
        Assert.Equal((true, ""), (config.IsDebugCheat, config.FormalUrlCode));
    }

    /// <summary>
    /// The bad settings in turn: an address that is not HTTP, a word for a flag, a file cut short,
    /// and a root that is no object.
    /// </summary>
    [Theory]
    [InlineData("""{"TestServerUrl":"file:///etc/passwd"}""", "\"TestServerUrl\" in")]
    [InlineData("""{"IsDebugCheat":"perhaps"}""", "\"IsDebugCheat\" in")]
    [InlineData("""{"IsDebugCheat":true""", "config.json")]
    [InlineData("[]", "config.json")]
    public void A_bad_setting_is_named_and_ignored(string file, string complaint)
    {
        var config = Load(file, []);

        Assert.Equal((Local + "http/", false), (config.CommandUrl, config.IsDebugCheat));
        Assert.Contains(complaint, Assert.Single(log.Lines));
    }

    [Theory]
    [InlineData(false, GameTypeId.Brastel_AS_Morlet, "AS_TEST_URL")]
    [InlineData(true, GameTypeId.Brastel_AS_Morlet, "AS_ALT_URL")]
    [InlineData(true, GameTypeId.ALT_none_logo_AS, "AS_ALT_EXT1_URL")]
    [InlineData(true, GameTypeId.Kolvane_IOS, "AS_URL")]
    public void The_package_chooses_its_server_and_keeps_the_last_when_the_key_is_missing(bool online, GameTypeId type, string key)
    {
        var config = Load("{}", new() { [$"TAVORO_{key}"] = "http://chosen/" });
        config.IsOnlineUrl = online;
        config.GameType = type;

        config.ChooseServerUrl();
        // With NetConfigs empty the second call finds no address for the key, so it must keep the
        // first one and log one line that names the key.
        config.NetConfigs.Clear();
        config.ChooseServerUrl();

        Assert.Equal("http://chosen/", config.ServerUrl);
        Assert.Contains(key, Assert.Single(log.Lines));
    }

    GMConfigComponent Load(string file, Dictionary<string, string> environment)
    {
        File.WriteAllText(profile["config.json"], file);
        return GMConfigComponent.Load(profile.Path, Local, new ConfigOverrides(profile.Path, environment.GetValueOrDefault));
    }
}
