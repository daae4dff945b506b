using System.Text;

namespace Tavoro;

/// <summary>The start-up settings that do not depend on which game the host runs. Addresses end with "/".</summary>
public abstract class GMConfigComponentBase
{
    /// <summary>The folder of everything that this player's installation writes.</summary>
    public required string ProfileFolder { get; init; }

    /// <summary>The command servers by key, of which the launch chooses <see cref="ServerUrl"/>.</summary>
    public Dictionary<string, string> NetConfigs { get; } = [];

    /// <summary>The online command server.</summary>
    public string ServerUrl { get; set; } = "";

    /// <summary>The command server while <see cref="IsOnlineUrl"/> is off.</summary>
    public string TestServerUrl { get; set; } = "";

    public bool IsOnlineUrl { get; set; }

    /// <summary>The command server in force.</summary>
    public string CommandUrl => IsOnlineUrl ? ServerUrl : TestServerUrl;

    /// <summary>The distribution channel.</summary>
    public string ChannelName { get; set; } = "default";

    /// <summary>Whether <see cref="GMDebug"/> writes more than errors.</summary>
    public bool ShowAllLog { get; set; } = true;

    /// <summary>Whether requests and replies are logged.</summary>
    public bool ShowNetDataLog { get; set; }

    /// <summary>Developer mode: shows the GM controls and ignores the server's log switch.</summary>
    public bool IsDebugCheat { get; set; }

    /// <summary>Whether this is the package for publication review, which hides tasks, activities and offers.</summary>
    public bool IsBanhaoPack { get; set; }

    /// <summary>Whether the loading screen shows the publication number.</summary>
    public bool Trusqen { get; set; } = true;

    /// <summary>The id of this installation: random, made at its first use, and kept in the profile.</summary>
    public string DeviceUniqueIdentifier => field ??= ReadOrCreateDeviceId();

    string ReadOrCreateDeviceId()
    {
        var path = Path.Combine(ProfileFolder, "device-id");
        if (File.Exists(path) && Guid.TryParse(File.ReadAllText(path), out var known)) return known.ToString("N");

        var id = Guid.NewGuid().ToString("N");
        SafeFile.Write(path, Encoding.UTF8.GetBytes(id));
        return id;
    }
}
