namespace Tavoro.Server;

/// <summary>What whoever runs the server has decided.</summary>
sealed record Orders
{
    /// <summary>The lowest code version that may play.</summary>
    public int MinimumVersion { get; init; }

    /// <summary>What an older client is told.</summary>
    public List<string> UpdateNotes { get; init; } = ["当前版本已停止服务，请更新游戏后再来。"];

    public string? DownloadPage { get; init; }

    /// <summary>The ids of the areas under maintenance.</summary>
    public HashSet<int> ClosedAreas { get; init; } = [];

    public string MaintenanceNotice { get; init; } = "服务器正在维护，请稍后再来。";

    public HashSet<int> BusyAreas { get; init; } = [];

    public HashSet<int> NewAreas { get; init; } = [];

    /// <summary>The end of each ban, by the id or the name of any role of its player.</summary>
    public Dictionary<string, DateTimeOffset> Bans { get; init; } = [];

    /// <summary>Whether goods that are priced in real money are delivered without any; otherwise they can't be had.</summary>
    public bool FreePurchases { get; init; } = true;

    /// <summary>For a test server: whether anybody may log in to any account, or make one, by its bare id.</summary>
    public bool DebugLogin { get; init; }

    /// <summary>The orders in force at this moment.</summary>
    public static Orders Of(World world) => world.Realm.Orders.Read(world);
}
