namespace Tavoro;

/// <summary>The game's start-up settings: the defaults of the desktop build, under the player's overrides.</summary>
public sealed class GMConfigComponent : GMConfigComponentBase
{
    const string OnlineKey = "AS_URL";
    const string TestKey = "AS_TEST_URL";
    const string AlternativeKey = "AS_ALT_URL";
    const string ExtendedKey = "AS_ALT_EXT1_URL";

    public GameTypeId GameType { get; set; } = GameTypeId.Quorvane_AS;

    /// <summary>The package's code version, by which the game logic turns features on.</summary>
    public int CodeVersion { get; set; } = 21;

    /// <summary>The version of the resources that come with the package.</summary>
    public int ResourceVersion { get; set; } = HostConstant.PackagedResourceVersion;

    /// <summary>The package's version, in three parts.</summary>
    public string VersionName { get; set; } = HostConstant.VersionName;

    /// <summary>Whether the version check asks <see cref="ReleaseTestUrl"/>.</summary>
    public bool IsReleaseTest { get; set; }

    public string ReleaseTestUrl { get; set; } = "";

    /// <summary>The command server that is asked for releases.</summary>
    public string ReleaseUrl => IsReleaseTest && !IsOnlineUrl ? ReleaseTestUrl : CommandUrl;

    /// <summary>That server's name, the same at each start: the program's own has another port every time.</summary>
    public string ReleaseServer => new Uri(ReleaseUrl).Authority is var server && server == OwnServer ? "local" : server;

    /// <summary>The base address of the game's own statistics service.</summary>
    public string StatisticsUrl { get; set; } = "";

    /// <summary>The whole address to which error reports are posted.</summary>
    public string ErrorLogUrl { get; set; } = "";

    /// <summary>The Base64 public key that must have signed any update, and any module but the program's own; empty trusts none.</summary>
    public string ModulePublicKey { get; set; } = "";

    /// <summary>Whether the start asks the server for newer resources; they must be signed by <see cref="ModulePublicKey"/>.</summary>
    public bool Updates { get; set; }

    /// <summary>The name of the local account to sign in.</summary>
    public string Account { get; set; } = "default";

    /// <summary>For developers: the login skips the session check and claims the highest version.</summary>
    public bool IsEditor { get; set; }

    /// <summary>The page behind the login screen's link, in a package that asks for agreement.</summary>
    public string UserAgreementUrl { get; set; } = "";

    /// <inheritdoc cref="UserAgreementUrl"/>
    public string PrivacyPolicyUrl { get; set; } = "";

    /// <summary>The page that offers the newest package, for one that is too old for the mini-games.</summary>
    public string DownloadUrl { get; set; } = "";

    /// <summary>The key with which the platform joins the game's chat group, in a package that can.</summary>
    public string ChatGroupKey { get; set; } = "";

    /// <summary>The taps on the legend of the list of areas (1, 2, 3 from the left) that bring up its code field; empty = off.</summary>
    public string DebugTaps { get; set; } = "";

    /// <summary>The code for that field which shows the account switcher.</summary>
    public string SelectHttpCode { get; set; } = "&!probe ~";

    /// <summary>The code for that field which lets the switcher list the production addresses.</summary>
    public string FormalUrlCode { get; set; } = "&!probe ~2";

    /// <summary>The address of the server that the program has started; null when the player has set another.</summary>
    string? OwnServer { get; init; }

    /// <summary>The configuration of a profile. Each address that the player has not set leads to <paramref name="server"/>.</summary>
    public static GMConfigComponent Load(string profileFolder, string server, ConfigOverrides? overrides = null)
    {
        overrides ??= ConfigOverrides.Read(profileFolder);
        var root = new Uri(server);
        var commands = new Uri(root, "/http/").AbsoluteUri;
        var statistics = overrides.BaseAddress(nameof(StatisticsUrl)) ?? new Uri(root, "/log/").AbsoluteUri;

        // The GM form is shut on the release address, so a developer reaches the same server under another.
        var isDebugCheat = overrides.Switch(nameof(IsDebugCheat)) ?? false;
        var testCommands = isDebugCheat ? new Uri(root, "/test/").AbsoluteUri : commands;
        var config = new GMConfigComponent
        {
            ProfileFolder = Path.GetFullPath(profileFolder),
            IsDebugCheat = isDebugCheat,
            OwnServer = overrides.Server is null ? root.Authority : null,
            ServerUrl = commands,
            TestServerUrl = overrides.BaseAddress(nameof(TestServerUrl)) ?? testCommands,
            ReleaseTestUrl = overrides.BaseAddress(nameof(ReleaseTestUrl)) ?? commands,
            StatisticsUrl = statistics,
            ErrorLogUrl = overrides.Address(nameof(ErrorLogUrl)) ?? statistics + "errorLog.action",
        };
        foreach (var key in (string[])[OnlineKey, TestKey, AlternativeKey, ExtendedKey])
            config.NetConfigs[key] = overrides.BaseAddress(key) ?? commands;

        config.Apply(overrides);
        return config;
    }

    /// <summary>Sets <c>ServerUrl</c> to the command server of this package; without an entry for it, the address stays.</summary>
    public void ChooseServerUrl()
    {
        var key = GameType switch
        {
            _ when !IsOnlineUrl => TestKey,
            GameTypeId.Brastel_AS_Morlet => AlternativeKey,
            GameTypeId.ALT_none_logo_AS => ExtendedKey,
            _ => OnlineKey,
        };
        if (NetConfigs.TryGetValue(key, out var address)) ServerUrl = address;
        else GMDebug.Error($"The configuration has no address '{key}'; keeping {ServerUrl}");
    }

    void Apply(ConfigOverrides overrides)
    {
        IsOnlineUrl = overrides.Switch(nameof(IsOnlineUrl)) ?? IsOnlineUrl;
        IsReleaseTest = overrides.Switch(nameof(IsReleaseTest)) ?? IsReleaseTest;
        ShowAllLog = overrides.Switch(nameof(ShowAllLog)) ?? ShowAllLog;
        ShowNetDataLog = overrides.Switch(nameof(ShowNetDataLog)) ?? ShowNetDataLog;
        ModulePublicKey = overrides.Text(nameof(ModulePublicKey)) ?? ModulePublicKey;
        Updates = overrides.Switch(nameof(Updates)) ?? Updates;
        Account = overrides.Text(nameof(Account)) ?? Account;
        IsEditor = overrides.Switch(nameof(IsEditor)) ?? IsEditor;
        UserAgreementUrl = overrides.Address(nameof(UserAgreementUrl)) ?? UserAgreementUrl;
        PrivacyPolicyUrl = overrides.Address(nameof(PrivacyPolicyUrl)) ?? PrivacyPolicyUrl;
        DownloadUrl = overrides.Address(nameof(DownloadUrl)) ?? DownloadUrl;
        ChatGroupKey = overrides.Text(nameof(ChatGroupKey)) ?? ChatGroupKey;
        DebugTaps = overrides.Text(nameof(DebugTaps)) ?? DebugTaps;
        SelectHttpCode = overrides.Code(nameof(SelectHttpCode)) ?? SelectHttpCode;
        FormalUrlCode = overrides.Code(nameof(FormalUrlCode)) ?? FormalUrlCode;
    }
}
