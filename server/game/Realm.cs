using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What lasts between commands, and the one gate to it: work runs alone, and nothing of it leaves before it is saved.</summary>
sealed class Realm : IDisposable
{
    readonly Lock gate = new();
    readonly List<(Connection Link, Frame Frame)> outgoing = [];

    public Realm(ServerOptions options)
    {
        Options = options;
        Clock = new(options.Clock);
        Mishaps = new(options.Clock);
        Orders = new(options.DataFolder);
        Releases = new(options.DataFolder);
        Type[] types = [.. typeof(Realm).Assembly.GetTypes(), .. options.ExtraFeatures.SelectMany(WithInnerTypes)];
        Features = new FeatureCatalog(types);
        Kinds = new Kinds(types);
        OpenStore();
    }

    public ServerOptions Options { get; }

    public GameClock Clock { get; }

    public TableSet Tables => field ??= TableSet.Shared;

    public FeatureCatalog Features { get; }

    public Kinds Kinds { get; }

    public Mishaps Mishaps { get; }

    public ClientErrors ClientErrors { get; } = new();

    public OrderFile Orders { get; }

    public ReleaseFolder Releases { get; }

    public Store Store { get; private set; }

    public Documents Documents => Store.Documents;

    public Answers Answers => Store.Answers;

    /// <summary>The connection of each role that has one.</summary>
    public Dictionary<long, Connection> Online { get; } = [];

    /// <summary>Runs work before returning. The task ends once the work, and all that it may have seen, is on the disk.</summary>
    public Task Run(Action<World> work)
    {
        lock (gate)
        {
            if (Store.Database.Failure is { } failure && Recover(failure) is { } lasting) return Task.FromException(lasting);
            try
            {
                var world = new World(this);
                work(world);
                world.Conclude();
                Documents.Keep();
                foreach (var push in world.RemainingPushes()) Deliver(push);

                var saved = Store.Database.Save();
                foreach (var (link, frame) in outgoing) link.Send(frame, after: saved);
                return saved;
            }
            finally
            {
                Documents.Undo();
                outgoing.Clear();
            }
        }
    }

    /// <summary>Sends a frame once the running work is saved.</summary>
    public void Send(Connection link, Frame frame) => outgoing.Add((link, frame));

    /// <summary>Stops listening to a connection; it ends as soon as its client has had time to read what was sent.</summary>
    public void Dismiss(Connection link)
    {
        Forget(link);
        link.Dismiss();
    }

    /// <summary>Takes a connection's role offline, unless a newer connection has it.</summary>
    public void Forget(Connection link)
    {
        lock (gate)
        {
            if (link.Binding is { } bound && Online.GetValueOrDefault(bound.RoleId) == link) Online.Remove(bound.RoleId);
        }
    }

    public void Dispose()
    {
        lock (gate) Store.Dispose();
    }

    static IEnumerable<Type> WithInnerTypes(Type type) =>
        type.GetNestedTypes(BindingFlags.Public | BindingFlags.NonPublic).SelectMany(WithInnerTypes).Prepend(type);

    [MemberNotNull(nameof(Store))]
    void OpenStore()
    {
        Store = Store.Open(Options.DataFolder, Kinds);
        if (Documents.Peek<SaveRestored>("") is { } restored) _ = Run(world =>
        {
            world.Remove<SaveRestored>("");
            world.Raise(restored);
        });
    }

    // Memory is ahead of the file by changes that nobody was told of. Clients repeat what is unanswered when they reconnect.
    SaveException? Recover(SaveException failure)
    {
        Log.Warning($"Server: {failure.Message} It goes on from what the file holds.");
        foreach (var link in Online.Values.ToList()) Dismiss(link);
        Store.Dispose();
        try
        {
            OpenStore();
            return null;
        }
        catch (SaveException exception)
        {
            Log.Error($"Server: {exception.Message} It tries again with the next request.");
            return exception;
        }
    }

    void Deliver(Push push)
    {
        if (!Online.TryGetValue(push.RoleId, out var link)) return;

        Send(link, push.Frame);
        if (push.Time == PushTime.Last) Dismiss(link);
    }
}
