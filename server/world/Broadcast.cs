namespace Tavoro.Server;

/// <summary>Pushes one record to many who are online, ahead of the command's reply. It is serialised once.</summary>
static class Broadcast
{
    public static void ToAll(World world, string command, object data) => To(world, world.Realm.Online.Keys, command, data);

    public static void ToArea(World world, int areaId, string command, object data) =>
        To(world, world.Realm.Online.Where(link => link.Value.Binding!.AreaId == areaId).Select(link => link.Key), command, data);

    /// <summary>To some roles, such as the members of a guild.</summary>
    public static void To(World world, IEnumerable<long> roleIds, string command, object data)
    {
        var frame = Frames.Push(command, data);
        foreach (var roleId in roleIds.Where(world.Realm.Online.ContainsKey)) world.Queue(new(roleId, frame, PushTime.BeforeReply));
    }
}
