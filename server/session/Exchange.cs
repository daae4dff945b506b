using System.Text.Json;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>One request on a socket, from the question who sends it to its answer.</summary>
sealed class Exchange(World world, Connection link, Envelope request)
{
    /// <summary>The orders are read no more often than this, except for a heartbeat.</summary>
    const long ReviewPause = 15_000;

    /// <summary>How often a role is noted as seen whose client only reads, in milliseconds. Each time costs a write.</summary>
    const long SeenInterval = 60_000;

    /// <summary>Twice the pause between two heartbeats: a client that says nothing for longer has been asleep.</summary>
    const long LongestPause = 30_000;

    /// <summary>Whether this is the first request on a link that takes the place of a dead one.</summary>
    bool mendsLink;

    Realm Realm => world.Realm;

    string What => $"command {request.Command}";

    Account? Account => world.Find<Account>(request.PlayerId);

    /// <summary>The login of this connection, provided that it belongs to the account which the envelope names.</summary>
    Login? Login => world.Find<Credentials>(request.PlayerId)?.Logins.Find(login => login.TicketHash == link.TicketHash);

    bool OnlyReads => Realm.Features.Command(request.Command)?.Mark is CommandAttribute { ReadOnly: true };

    bool NamesAnotherRole => link.Binding is { } bound && (bound.PlayerId != request.PlayerId || bound.AreaId != request.AreaId);

    /// <summary>The snapshot's command also serves to acknowledge it: then it carries a value.</summary>
    int Acknowledgement { get; } = request.Command == Command_AllData ? request.Number(nameof(NetIntValue.mValue)) : 0;

    public void Run()
    {
        if (link.IsDismissed) return;

        if (request.Command == Command_AllData && Acknowledgement == 0) LogIn();
        else if (Admit() is not 0 and var error) TurnAway(error);
        else Serve(new Player(world, link.Binding!.RoleId) { RequestIndex = request.Index, Channel = request.Channel });
    }

    void LogIn()
    {
        var outcome = Login is null || NamesAnotherRole ? Outcome.Refused(ErrorCode.LoginInvalid) : world.Attempt(What, MakeSnapshot);
        Send(Frames.Reply(request, outcome));
        if (!outcome.Succeeded) return;

        var roleId = Account!.Roles[request.AreaId];
        Account.LastAreaId = request.AreaId;
        Login!.HasEntered = true;
        if (world.Find<Seat>(roleId)?.TicketHash != link.TicketHash)
        {
            world.Add(roleId, new Seat(link.TicketHash));
            Realm.Answers.Forget(roleId);
        }

        // The snapshot holds all that they would report.
        world.TakePushes(roleId, PushTime.BeforeReply);
        Bind(roleId);
        Log.Info($"Server: role {roleId} of player {request.PlayerId} has logged in.");
    }

    Dictionary<string, object?> MakeSnapshot()
    {
        var player = Account!.PlayerIn(world, request.AreaId) ?? Account.CreatePlayer(world, request.AreaId);
        world.Entering = player.RoleId;
        player.Raise(new Admitting());
        player.Role.LastOffline = player.Role.LastSeen;
        Attend(player);
        player.Raise(new LoggingIn());

        var snapshot = Realm.Features.Sections.ToDictionary(section => section.Key, object? (section) => Section(player, section));
        snapshot[nameof(NetValue.mError)] = 0;
        return snapshot;
    }

    static JsonElement Section(Player player, KeyValuePair<string, FeatureMethod> section)
    {
        try
        {
            return JsonSerializer.SerializeToElement(section.Value.Call(player), RecordJson.Options);
        }
        catch (Exception exception) when (exception is not Refusal)
        {
            Log.Caught(exception, $"the section {section.Key} of the snapshot, made by {section.Value.Name}");
            throw new Refusal(ErrorCode.ServerFault);
        }
    }

    /// <summary>Checks the sender, and gives a new connection its role back. The result is an error code.</summary>
    int Admit()
    {
        if (link.Binding is not null) return NamesAnotherRole ? ErrorCode.LoginInvalid : 0;
        if (Login is not { } login) return ErrorCode.LoginInvalid;
        if (!login.HasEntered || Account!.PlayerIn(world, request.AreaId) is not { } player) return ErrorCode.Silent;
        if (world.Find<Seat>(player.RoleId)?.TicketHash != link.TicketHash) return ErrorCode.LoggedInElsewhere;

        var outcome = world.Attempt(What, () => player.Raise(new Admitting()));
        if (!outcome.Succeeded) return outcome.Code > 0 ? outcome.Code : ErrorCode.LoginInvalid;

        Bind(player.RoleId);
        mendsLink = true;
        return 0;
    }

    void Bind(long roleId)
    {
        if (Realm.Online.GetValueOrDefault(roleId) is { } older && older != link)
        {
            // The same login on a new socket is a reconnect: nobody listens on the old one.
            if (older.TicketHash == link.TicketHash) Realm.Dismiss(older);
            else Kick(older, ErrorCode.LoggedInElsewhere);
        }

        link.Binding = new(roleId, request.PlayerId, request.AreaId);
        link.LastReview = world.Now;
        link.HeardAt = world.Now;
        Realm.Online[roleId] = link;
    }

    void TurnAway(int error)
    {
        // The client takes every frame of the snapshot's command for a snapshot, so an acknowledgement cannot be refused by a reply.
        if (Acknowledgement == 0 && error is ErrorCode.Silent or ErrorCode.LoginInvalid)
            Send(Frames.Reply(request, Outcome.Refused(error)));
        else Kick(link, error > 0 ? error : ErrorCode.LoginInvalid);
    }

    void Kick(Connection kicked, int error)
    {
        Realm.Send(kicked, Frames.Kick(world.Tables.Row<GMErrorCodeInfo>(error).ClientTips));
        Realm.Dismiss(kicked);
    }

    void Serve(Player player)
    {
        Review(player);

        // On its own, so that a refused command does not take the new day back, nor a repeated one report it again.
        world.Attempt("change of day", () =>
        {
            NoteSilence(player);
            Attend(player);
        });

        // All of its news goes ahead: behind the reply, it would undo what the command has changed.
        Send([.. world.TakePushes(player.RoleId, PushTime.BeforeReply), .. world.TakePushes(player.RoleId, PushTime.AfterReply)]);

        if (Acknowledgement != 0) Enter(player, afterReconnect: Acknowledgement == (int)SnapshotReceipt.Reconnected);
        else if (Realm.Answers.Find(player.RoleId, request.Index) is { } stored) Send(stored);
        else if (Realm.Answers.IsTooOld(player.RoleId, request.Index)) Send(Frames.Reply(request, Outcome.Refused(ErrorCode.Expired)));
        else Send(Answer(player));
    }

    // Any command may bring the end: a client that leaves out its heartbeats must not play on through a ban.
    void Review(Player player)
    {
        var sinceLast = Math.Abs(world.Now - link.LastReview);
        if (sinceLast < ReviewPause && request.Command != Command_HeartBeat) return;

        link.LastReview = world.Now;
        world.Attempt("review of a player", () => Admission.Review(player));
    }

    void Send(params IEnumerable<string> frames)
    {
        foreach (var frame in frames) Realm.Send(link, new(frame));
    }

    void Enter(Player player, bool afterReconnect) => world.Attempt(What, () =>
    {
        player.Raise(new Entered(afterReconnect));
        if (afterReconnect) player.Raise(new Reconnected());
    });

    // Unlike a login, it goes unnoticed otherwise: a machine that sleeps with the game open keeps its link, or mends it.
    void NoteSilence(Player player)
    {
        var silence = world.Now - (mendsLink ? player.Role.LastSeen : link.HeardAt);
        link.HeardAt = world.Now;
        if (mendsLink || silence > LongestPause) player.Raise(new HeardAgain(silence));
    }

    void Attend(Player player)
    {
        if (!OnlyReads || world.Now - player.Role.LastSeen >= SeenInterval) player.Role.LastSeen = world.Now;
        Days.Attend(player);
    }

    string[] Answer(Player player)
    {
        var outcome = world.Attempt(What, () => Execute(player));
        string[] frames =
        [
            .. world.TakePushes(player.RoleId, PushTime.BeforeReply),
            Frames.Reply(request, outcome),
            .. world.TakePushes(player.RoleId, PushTime.AfterReply),
        ];

        if (!OnlyReads) Realm.Answers.Store(player.RoleId, request.Index, frames);
        return frames;
    }

    object? Execute(Player player)
    {
        var method = Realm.Features.Command(request.Command) ?? throw Realm.ClientErrors.RefuseUnknown(request.Command);
        Refusal.Unless(method.Mark is CommandAttribute { GmOnly: false } || player.IsGm, ErrorCode.NoRight);
        Realm.Mishaps.Strike(player.RoleId, request.Command);
        return method.Answer(player, request);
    }
}
