namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The areas that the login screen offers. One socket serves them all.</summary>
static class Areas
{
    const int GroupNameParam = 3002;
    const int AreaNamesParam = 3003;

    /// <summary>The name of the role's area.</summary>
    public static string NameOf(Player player) => All(player.World).Find(area => area.Id == player.Role.AreaId)?.mName ?? "";

    // First, so that other features find the list when they add what they know.
    [On(Order = -1)]
    static void Offer(World world, AccountLoggingIn login)
    {
        var areas = All(world);
        foreach (var area in areas)
        {
            area.mUrl = login.SocketUrl;
            if (login.Account.PlayerIn(world, area.Id) is not { } player) continue;

            var record = Profiles.Record(player);
            area.mRoleName = record.mRoleName;
            area.mIconID = record.mIconID;
            area.mRoleStatus = EnumRoleStatus.Normal;
        }

        login.Reply.mAreaList = areas;
        login.Reply.AreaID = (areas.Find(area => area.Id == login.Account.LastAreaId) ?? areas[0]).Id;
    }

    [On(Order = -1)]
    static void CheckArea(Player player, Admitting _) =>
        Refusal.Unless(All(player.World).Exists(area => area.Id == player.Role.AreaId), ErrorCode.NoSuchArea);

    static List<AreaInfo> All(World world) =>
    [
        .. from entry in world.Params.GetStringValue(AreaNamesParam).Split('&')
           let idAndName = entry.Split('|')
           let groupName = world.Params.GetStringValue(GroupNameParam)
           select new AreaInfo { mId = idAndName[0], mName = idAndName[1], mStatus = AreaInfo.Open, mTypeName = groupName },
    ];
}
