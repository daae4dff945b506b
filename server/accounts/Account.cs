namespace Tavoro.Server;

/// <summary>A person's account, saved under its <see cref="PlayerId"/>. It has one role in each area that it has entered.</summary>
[Saved("account")]
public sealed class Account
{
    /// <summary>The number by which envelopes name the account; also the id of its first role.</summary>
    public long PlayerId;

    /// <summary>The user id that the platform gave it.</summary>
    public string LoginId = "";

    /// <summary>Role ids by area.</summary>
    public Dictionary<int, long> Roles = [];

    /// <summary>The area entered last; 0 before the first.</summary>
    public int LastAreaId;

    public long LastLoginTime;

    /// <summary>The account's role in an area, if it has one.</summary>
    public Player? PlayerIn(World world, int areaId) => Roles.TryGetValue(areaId, out var roleId) ? new Player(world, roleId) : null;

    internal Player CreatePlayer(World world, int areaId)
    {
        var roleId = world.FindPlayer(PlayerId) is null ? PlayerId : world.NextId();
        Roles[areaId] = roleId;
        return world.CreatePlayer(roleId, areaId, PlayerId);
    }
}
