namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Who has which name. A name is taken for all areas, in any letter case.</summary>
static class RoleNames
{
    const int MaxLength = 8;
    const int RandomTries = 10;

    /// <summary>The role of that name, or null.</summary>
    public static Player? Owner(World world, string name) =>
        world.Find<Holder>(KeyOf(name)) is { } held ? world.FindPlayer(held.RoleId) : null;

    /// <summary>The role of that id, or else of that name, which may be all digits too; or null.</summary>
    public static Player? ByIdOrName(World world, string text) =>
        long.TryParse(text, out var id) && world.FindPlayer(id) is { } player ? player : Owner(world, text);

    /// <summary>Reserves a name for a role, or refuses with the rule that it breaks.</summary>
    public static void Claim(Player player, string name)
    {
        Refusal.Unless(name.Length <= MaxLength, ErrorCode.NameLength);
        Refusal.Unless(StringUtils.IsLegalName(name) && !new WordFilter(player.Tables).Filter(name), ErrorCode.NameBlocked);
        Refusal.Unless(Owner(player.World, name) is null, ErrorCode.NameTaken);
        Reserve(player, name);
    }

    /// <summary>Reserves a made-up name that nobody has.</summary>
    public static string ClaimRandom(Player player)
    {
        var name = Suggestions(player.World).First(name => Owner(player.World, name) is null);
        Reserve(player, name);
        return name;
    }

    /// <summary>Reserves a name that nobody has, whatever its letters.</summary>
    public static void Reserve(Player player, string name) => player.World.Add(KeyOf(name), new Holder(player.RoleId));

    public static void Release(World world, string name) => world.Remove<Holder>(KeyOf(name));

    static IEnumerable<string> Suggestions(World world)
    {
        var parts = world.Tables.All<GMPlayerNameInfo>();
        for (var tries = 0; tries < RandomTries; tries++) yield return Draw().Param1 + Draw().Param2;
        while (true) yield return $"旅人{world.NextId()}";

        GMPlayerNameInfo Draw() => parts[world.Random.Next(parts.Count)];
    }

    static string KeyOf(string name) => name.ToUpperInvariant();

    [Saved("role-name")]
    sealed record Holder(long RoleId);
}
