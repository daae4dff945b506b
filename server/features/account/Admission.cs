namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Carries out the <see cref="Orders"/>: outdated clients, closed areas, bans and the appeal against one.</summary>
static class Admission
{
    const int MaxAppealLength = 200;

    /// <summary>Sends a player back to the login screen who would not be let in any more.</summary>
    public static void Review(Player player)
    {
        if (Obstacle(player) is { } code) player.Kick(player.Tables.Row<GMErrorCodeInfo>(code).ClientTips);
    }

    /// <summary>The account of the player who has a role of that id or name; null if nobody does.</summary>
    public static long? AccountOf(World world, string role) =>
        RoleNames.ByIdOrName(world, role)?.Role.PlayerId is { } playerId and not 0 ? playerId : null;

    [On]
    static void Check(Player player, Admitting _)
    {
        if (Obstacle(player) is { } code) throw new Refusal(code);
    }

    [On]
    static void Announce(World world, AccountLoggingIn login)
    {
        var (orders, reply) = (Orders.Of(world), login.Reply);
        reply.mUpdateNotice = orders.MaintenanceNotice;
        foreach (var area in reply.mAreaList)
        {
            area.mStatus = StateOf(area.Id, orders);
            area.mNew = orders.NewAreas.Contains(area.Id);
        }

        if (BanEnd(world, orders, login.Account.PlayerId) is { } end)
        {
            reply.mStatus = EnumRoleStatus.Ban;
            reply.mBanTime = end;
            reply.mCanFeedback = !HasAppealed(world, login.Account, end);
            Log.Info($"Server: player {login.Account.PlayerId} is banned, and not let in.");
        }

        // Without an area, an old client has no ticket to go on with.
        if (login.CodeVersion < orders.MinimumVersion)
        {
            reply.mForceUpdate = true;
            reply.mContents = orders.UpdateNotes;
            reply.mHttps = orders.DownloadPage;
            reply.mAreaList = [];
        }
    }

    /// <summary>Keeps the first appeal against each ban, for the caller's own account. One that is sent again changes nothing.</summary>
    [HttpCommand(Constant.NetKey.BannedFeedback)]
    static void TakeAppeal(Caller caller, LoginData.BannedFeedbackData appeal)
    {
        var (world, account) = (caller.World, caller.Account ?? throw new Refusal(ErrorCode.NotVerified));
        var end = BanEnd(world, Orders.Of(world), account.PlayerId) ?? throw new Refusal(ErrorCode.Expired);
        Refusal.Unless(!string.IsNullOrWhiteSpace(appeal.mContent), ErrorCode.TextEmpty);
        Refusal.Unless(appeal.mContent.Length <= MaxAppealLength, ErrorCode.TextTooLong);
        if (HasAppealed(world, account, end)) return;

        world.Add(account.PlayerId, new Appeal(end, appeal.mContent));
        Log.Info($"Server: player {account.PlayerId} appeals against a ban: {appeal.mContent.ReplaceLineEndings(" ")}");
    }

    static int? Obstacle(Player player)
    {
        var orders = Orders.Of(player.World);
        if (BanEnd(player.World, orders, player.Role.PlayerId) is not null) return ErrorCode.Banned;
        return orders.ClosedAreas.Contains(player.Role.AreaId) ? ErrorCode.Maintenance : null;
    }

    static int StateOf(int areaId, Orders orders) =>
        orders.ClosedAreas.Contains(areaId) ? AreaInfo.Maintenance : orders.BusyAreas.Contains(areaId) ? AreaInfo.Busy : AreaInfo.Open;

    static long? BanEnd(World world, Orders orders, long playerId)
    {
        // The operator's dates are those of the machine, which the game may be ahead of.
        var now = world.Realm.Options.Clock.GetUtcNow();
        var ends = orders.Bans.Where(ban => ban.Value > now && AccountOf(world, ban.Key) == playerId).Select(ban => ban.Value).ToList();
        return ends.Count > 0 ? ends.Max().ToUnixTimeMilliseconds() : null;
    }

    static bool HasAppealed(World world, Account account, long banEnd) => world.Find<Appeal>(account.PlayerId)?.BanEnd == banEnd;

    [Saved("appeal")]
    sealed record Appeal(long BanEnd, string Text);
}
