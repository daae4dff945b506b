namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The way from the platform's session token to the address of a socket.</summary>
static class AccountLogin
{
    const int MaxIdLength = 128;

    /// <summary>The first token seen for an account is its key; a device that shows it may log in from then on.</summary>
    [HttpCommand(Constant.NetKey.PlumetaVerifySession)]
    static object VerifySession(Caller caller, SdkLoginData session)
    {
        var (world, deviceId) = (caller.World, caller.Request.DeviceId);
        Refusal.Unless(session is { mUid.Length: > 0 and <= MaxIdLength, mSid.Length: > 0 } && deviceId != "", ErrorCode.NotVerified);

        var tokenHash = Credentials.Hash(session.mSid);
        var playerId = world.Find<AccountName>(session.mUid)?.PlayerId ?? Register(world, session.mUid, tokenHash);
        var credentials = world.Find<Credentials>(playerId)!;
        Refusal.Unless(credentials.TokenHash == tokenHash, ErrorCode.NotVerified);

        credentials.Trust(deviceId);
        return new { mError = 0, session.mUid };
    }

    [HttpCommand(Constant.NetKey.Login)]
    static LoginData LogIn(Caller caller, LoginRequest request)
    {
        var (world, loginId) = (caller.World, request.mLoginId ?? "");
        var account = world.Find<AccountName>(loginId) is { } name ? caller.Verified(name.PlayerId) : null;
        account ??= ByBareId(world, loginId);
        Refusal.Unless(account is not null, ErrorCode.NotVerified);

        var reply = new LoginData
        {
            mLoginId = account.LoginId,
            mPlayerId = $"{account.PlayerId}",
            mLastLoginTime = account.LastLoginTime,
            mNewUser = account.Roles.Count == 0,
            mStatus = EnumRoleStatus.Normal,
        };
        var ticket = world.Find<Credentials>(account.PlayerId)!.IssueTicket();
        var socketUrl = $"{caller.SocketUrl}?{Endpoints.TicketParameter}={ticket}";
        world.Raise(new AccountLoggingIn(account, reply, socketUrl, caller.Request.CodeVersion));
        account.LastLoginTime = world.Now;
        return reply;
    }

    /// <summary>Makes an account, and gives its id.</summary>
    public static long Register(World world, string loginId, string tokenHash)
    {
        var playerId = world.NextId();
        world.Add(loginId, new AccountName(playerId));
        world.Add(playerId, new Account { PlayerId = playerId, LoginId = loginId });
        world.Add(playerId, new Credentials { TokenHash = tokenHash });
        return playerId;
    }

    // The device is not trusted by it, and no token fits an account that is made here: the way in closes with the setting.
    static Account? ByBareId(World world, string loginId) => loginId.Length is > 0 and <= MaxIdLength && Orders.Of(world).DebugLogin
        ? world.Find<Account>(world.Find<AccountName>(loginId)?.PlayerId ?? Register(world, loginId, tokenHash: ""))
        : null;

    sealed record LoginRequest(string? mLoginId);

    /// <summary>Leads from a login id to its account.</summary>
    [Saved("account-name")]
    sealed record AccountName(long PlayerId);
}
