namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The whole game as one command sees it. Commands run one at a time, so a feature may read and change anything without a lock;
/// it must keep nothing that it got here beyond the command.
/// </summary>
public sealed class World
{
    /// <summary>Days turn at midnight of this zone, wherever the server runs.</summary>
    public static readonly TimeSpan Zone = TimeSpan.FromHours(8);

    readonly List<Push> pushes = [];
    readonly List<(long RoleId, Action<Player> Work)> closing = [];

    internal World(Realm realm)
    {
        Realm = realm;
        Time = realm.Clock.Read(this);
    }

    /// <summary>The tables that the client reads too.</summary>
    public TableSet Tables => Realm.Tables;

    /// <summary>The rows of the parameter table: by name those that the client reads too, by id the server's own.</summary>
    public ParamDao Params => field ??= new(Tables);

    public Random Random => Realm.Options.Random;

    /// <summary>The moment of this command, in the game's zone. It is never earlier than that of the last.</summary>
    public DateTimeOffset Time { get; }

    /// <summary>The moment of this command in milliseconds since 1970.</summary>
    public long Now => Time.ToUnixTimeMilliseconds();

    public DateOnly Today => DateOnly.FromDateTime(Time.DateTime);

    /// <summary>Every role of every area, by ascending id.</summary>
    public IEnumerable<Player> Players => Roles.Select(role => new Player(this, role.Id));

    public IEnumerable<Player> OnlinePlayers => Realm.Online.Keys.Order().Select(roleId => new Player(this, roleId));

    internal Realm Realm { get; }

    /// <summary>The role whose login is being answered; it is not online yet.</summary>
    internal long? Entering { get; set; }

    List<Role> Roles => Look(All<Role>);

    /// <summary>The moment at which a date begins.</summary>
    public static DateTimeOffset StartOf(DateOnly date) => new(date, TimeOnly.MinValue, Zone);

    /// <summary>The date of a moment in milliseconds since 1970.</summary>
    public static DateOnly DateOf(long time) =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeMilliseconds(time).ToOffset(Zone).DateTime);

    /// <summary>A role to read, or null; see <see cref="Reach"/>.</summary>
    public Player? FindPlayer(long roleId) => Realm.Documents.Peek<Role>(roleId) is null ? null : new Player(this, roleId);

    /// <summary>The roles of an area but its residents, by ascending id.</summary>
    public IEnumerable<Player> Persons(int areaId) =>
        Roles.Where(role => role.AreaId == areaId && role.ResidentIndex is null).Select(role => new Player(this, role.Id));

    /// <summary>Reads many records quickly. What it is given is shared between commands: it must change none of it.</summary>
    public T Look<T>(Func<T> read) => Realm.Documents.Within(looking: true, read);

    /// <summary>Another role that is about to be changed: a person's day is turned first. An unknown id refuses the command.</summary>
    public Player Reach(long roleId)
    {
        var player = FindPlayer(roleId) ?? throw new Refusal(ErrorCode.NoSuchRole);
        if (!player.IsResident) Days.Turn(player);
        return player;
    }

    /// <summary>Makes a role that no account plays, and that is treated as a person.</summary>
    public Player CreatePlayer(int areaId) => CreatePlayer(NextId(), areaId, playerId: 0);

    /// <summary>A number that this server has never given out.</summary>
    public long NextId() => ++Shared<IdCounter>().Last;

    /// <summary>The one state of its type for the whole server. Change it in place: it is saved with the answer.</summary>
    public T Shared<T>() where T : class, new() => Shared<T>("");

    /// <summary>A state that roles share under a key, such as an area's id; it starts when first asked for.</summary>
    public T Shared<T>(Key key) where T : class, new() => Find<T>(key) ?? Start<T>(key, this);

    /// <summary>A saved record, or null. Change it in place: it is saved with the answer.</summary>
    public T? Find<T>(Key key) where T : class => Realm.Documents.Find<T>(key);

    /// <summary>Every saved record of a type, by ascending key.</summary>
    public List<T> All<T>() where T : class => Realm.Documents.All<T>();

    /// <summary>Saves a record under a key, in place of any earlier one.</summary>
    public T Add<T>(Key key, T record) where T : class
    {
        Realm.Documents.Set(key, record);
        return record;
    }

    public void Remove<T>(Key key) where T : class => Realm.Documents.Set<T>(key, null);

    /// <summary>Tells the features that listen what has happened. They run at once, inside the same command.</summary>
    public void Raise(object happened) => Realm.Features.Raise(this, happened);

    internal Player CreatePlayer(long roleId, int areaId, long playerId)
    {
        if (playerId != 0)
        {
            Days.TurnArea(this, areaId);
            Entering = roleId;
        }

        Add(roleId, new Role { Id = roleId, AreaId = areaId, PlayerId = playerId, CreatedAt = Now, Day = Today });
        var player = new Player(this, roleId);
        player.Raise(new RoleCreated());
        return player;
    }

    /// <summary>Begins a state. It is saved only once it is changed, unless making it again might give or do something else.</summary>
    internal T Start<T>(Key key, object owner) where T : class, new()
    {
        var documents = Realm.Documents;
        if (Realm.Features.Start<T>(owner) is not { } start) return documents.IsLooking ? new T() : documents.Draft(key, new T());

        var usesBefore = documents.Uses;
        var state = documents.Within(looking: false, () => (T)start.Call(owner)!);
        return owner is Player { IsPresent: false } && documents.Uses == usesBefore ? documents.Draft(key, state) : Add(key, state);
    }

    internal void Queue(Push push) => pushes.Add(push);

    /// <summary>Has something done for a role when all else of the command is done: once, however often it is asked for.</summary>
    internal void AtEnd(Player player, Action<Player> work)
    {
        if (!closing.Contains((player.RoleId, work))) closing.Add((player.RoleId, work));
    }

    /// <summary>Does what has been left for the end.</summary>
    internal void Conclude()
    {
        for (var next = 0; next < closing.Count; next++) closing[next].Work(new(this, closing[next].RoleId));
        closing.Clear();
    }

    /// <summary>Takes the pushes that are due at one time to one role, for a caller that sends them itself.</summary>
    internal List<string> TakePushes(long roleId, PushTime time)
    {
        List<string> frames = [.. pushes.Where(IsDue).Select(push => push.Frame.Json)];
        pushes.RemoveAll(IsDue);
        return frames;

        bool IsDue(Push push) => push.RoleId == roleId && push.Time == time;
    }

    internal IEnumerable<Push> RemainingPushes() => pushes.OrderBy(push => push.Time);

    /// <summary>Runs feature code as a whole or not at all. Records that were fetched before it are void afterwards.</summary>
    internal Outcome Attempt(string what, Func<object?> work)
    {
        Realm.Documents.Keep();
        var pushedBefore = pushes.Count;
        try
        {
            var reply = Frames.Json(work() ?? new NetValue());
            Conclude();
            Realm.Documents.Keep();
            return new(Succeeded: true, Code: 0, reply);
        }
        catch (Exception exception)
        {
            Realm.Documents.Undo();
            closing.Clear();
            pushes.RemoveRange(pushedBefore, pushes.Count - pushedBefore);
            return Failure(what, exception);
        }
    }

    /// <inheritdoc cref="Attempt(string, Func{object?})"/>
    internal Outcome Attempt(string what, Action work) => Attempt(what, () =>
    {
        work();
        return null;
    });

    Outcome Failure(string what, Exception exception)
    {
        if (exception is not Refusal refusal)
        {
            Log.Caught(exception, $"the server's {what}");
            return Outcome.Refused(ErrorCode.ServerFault);
        }

        if (refusal.Code > 0 && Tables.Find<GMErrorCodeInfo>(refusal.Code) is null) Log.Missing("error code", $"{refusal.Code}", what);
        return Outcome.Refused(refusal.Code, refusal.Reply);
    }

    [Saved("id-counter")]
    sealed class IdCounter
    {
        // Role ids are typed in to find friends: they all have the same length.
        public long Last = 100_000;
    }
}
