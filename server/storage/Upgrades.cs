using System.Text.Json.Nodes;

namespace Tavoro.Server;

/// <summary>
/// What turns an older save into one of today. A step works on JSON and names no saved type, since those go on changing.
/// Add one at the end whenever a saved member is renamed, removed or reshaped; never change or reorder those that are here.
/// </summary>
static class Upgrades
{
    /// <summary>The first version whose rows carry a <see cref="Checksum"/>.</summary>
    public const int FirstWithChecksums = 4;

    public static IReadOnlyList<Action<Save>> Steps { get; } = [NameTheKinds, DateTheAreas, NameTheMainTasks, AddChecksums];

    /// <summary>The version of a file is the number of steps that it has been through.</summary>
    public static int Version => Steps.Count;

    // The first saves went by the names of types.
    static void NameTheKinds(Save save)
    {
        (string Type, string Kind)[] names =
        [
            ("Hotfix.BattleData", "battle"),
            ("Hotfix.GMUserData", "profile"),
            ("Hotfix.PlayerProperData", "life-statistics"),
            ("Server.Account", "account"),
            ("Server.AccountLogin+AccountName", "account-name"),
            ("Server.Admission+Appeal", "appeal"),
            ("Server.Avatars+Wardrobe", "avatars"),
            ("Server.BattleDrops+Drops", "battle-drops"),
            ("Server.BattleStanding", "battle-standing"),
            ("Server.Counters+Values", "counters"),
            ("Server.Credentials", "credentials"),
            ("Server.Heroes+Income", "income"),
            ("Server.Inventory+Holdings", "inventory"),
            ("Server.MapRewards+Claims", "map-rewards"),
            ("Server.Profiles+Feedback", "feedback"),
            ("Server.Profiles+Login", "last-login"),
            ("Server.PropertyReports+Latest", "property-report"),
            ("Server.Role", "role"),
            ("Server.RoleNames+Holder", "role-name"),
            ("Server.Seat", "seat"),
            ("Server.Switches+Values", "switches"),
            ("Server.World+IdCounter", "id-counter"),
        ];
        foreach (var (type, kind) in names) save.Rename($"Tavoro.{type}", kind);
    }

    // Of the dates on which an area was played, its roles knew only their first and their last.
    static void DateTheAreas(Save save)
    {
        var dated = save.All("area-days").Select(area => area.Key).ToHashSet();
        var areas = save.All("role").GroupBy(role => $"{role.Record["AreaId"]}", role => role.Record);
        foreach (var roles in areas.Where(area => !dated.Contains(area.Key)))
        {
            SortedSet<string> dates = [.. roles.Select(role => $"{World.DateOf((long)role["CreatedAt"]!):O}")];
            dates.UnionWith(roles.Select(role => (string)role["Day"]!));
            save.Set("area-days", roles.Key, new JsonObject { ["First"] = dates.Min, ["Last"] = dates.Max, ["Played"] = dates.Count });
        }
    }

    // A role knew only its place in the chain of tasks, and the places were about to move.
    static void NameTheMainTasks(Save save)
    {
        const int PlaceToId = 1000, LastOfChain = 583, FirstOfLoop = 901, LastOfLoop = 906;
        save.Edit("main-task", chain =>
        {
            var place = (int)chain["Sort"]!;
            chain["TaskId"] = PlaceToId + (place is <= LastOfChain or (>= FirstOfLoop and <= LastOfLoop) ? place : FirstOfLoop);
        });
    }

    static void AddChecksums(Save save)
    {
        save.Alter("ALTER TABLE documents ADD COLUMN sum INTEGER");
        save.Alter("ALTER TABLE answers ADD COLUMN sum INTEGER");
        save.Alter("UPDATE documents SET sum = checksum(kind, key, json)");
        save.Alter("UPDATE answers SET sum = checksum(role, request, frames)");
    }
}
