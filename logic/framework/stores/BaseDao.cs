namespace Tavoro.Hotfix;

/// <summary>
/// The model of one feature: made on first use, emptied at log-out, fed by the server messages that it names in
/// <see cref="InitData"/>. A message with an error code reaches only <see cref="OnError(string, Action)"/>, never a data handler.
/// </summary>
/// <example><code>
/// public override void InitData()
/// {
///     On&lt;PetData&gt;(Constant.SocketKey.Command_HatchPet, RecHatchPet);
///     OnError(Constant.SocketKey.Command_HatchPet, () => isHatching = false);
///     Events.On(Constant.Notification.EventId_BattleMaxLevelUpdate, UpdatePetDps);
/// }
/// </code></example>
public abstract partial class BaseDao<T> : Singleton<T>, IBaseDao where T : BaseDao<T>, new()
{
    readonly Dictionary<string, Action<ServerReply>> dataHandlers = [];
    readonly Dictionary<string, Action<ServerReply>> errorHandlers = [];

    /// <summary>The store's subscriptions to the events of other features.</summary>
    protected Subscriptions Events => field ??= new();

    public virtual void InitData() { }

    /// <summary>Starts the store for a new session, where it needs no section of the snapshot for that.</summary>
    public virtual void Init() { }

    public virtual void RstData() { }

    /// <summary>Handles the successful replies and the pushes of a command, read as <typeparamref name="TRecord"/>.</summary>
    /// <remarks>A message that cannot be read or applied is logged behind the words <paramref name="failure"/>.</remarks>
    protected void On<TRecord>(string command, Action<TRecord> handler, string? failure = null) =>
        Route(dataHandlers, command, reply => Apply(reply, handler, failure));

    /// <summary>Handles the successful replies and the pushes of a command whose data does not matter.</summary>
    protected void On(string command, Action handler) => Route(dataHandlers, command, _ => handler());

    /// <summary>Handles the successful replies and the pushes of a command, with their data still as text.</summary>
    protected void On(string command, Action<ServerReply> handler) => Route(dataHandlers, command, handler);

    /// <summary>Handles a refusal of a command, to free a lock or undo what was shown early. The player has seen its tip already.</summary>
    protected void OnError(string command, Action handler) => Route(errorHandlers, command, _ => handler());

    /// <inheritdoc cref="OnError(string, Action)"/>
    protected void OnError(string command, Action<ServerReply> handler) => Route(errorHandlers, command, handler);

    /// <summary>Handles both answers to a command whose refusal tells how things stand. A bare error leaves the record empty.</summary>
    protected void OnAnswer<TRecord>(string command, Action<TRecord> handler, string? failure = null)
    {
        On(command, handler, failure);
        OnError(command, reply => Apply(reply, handler, failure));
    }

    /// <summary>Has the server do something. The request is kept until it is answered, however often the link breaks.</summary>
    protected void Send(string command, object? data = null) => HotfixCommandHandler.Instance.AddCommand(command, data, againSend: true);

    /// <summary>Asks the server how things stand. That is kept, too, but of several questions alike only the first.</summary>
    protected void Query(string command, object? data = null) =>
        HotfixCommandHandler.Instance.AddCommand_A(new(command, data) { OnlyAsks = true, AgainSend = !IsUnanswered(command, data) });

    /// <summary>
    /// Whether a command has yet to be answered. Where its next use costs or does something else, that one has to wait: so a second tap
    /// cannot buy at a price that the player has not seen.
    /// </summary>
    protected static bool IsUnanswered(string command) => SocketManager.Instance.Awaits(command);

    /// <summary>Whether a command with just this data has yet to be answered.</summary>
    protected static bool IsUnanswered(string command, object? data) =>
        SocketManager.Instance.Unanswered.Any(sent => sent.Command == command && Tool.Serialize(sent.RequestData) == Tool.Serialize(data));

    /// <summary>What a command has been sent with that has yet to be answered, oldest first.</summary>
    protected static IEnumerable<TData> Unanswered<TData>(string command) =>
        SocketManager.Instance.Unanswered.Where(sent => sent.Command == command).Select(sent => sent.RequestData).OfType<TData>();

    /// <summary>Queues an event with this store as its sender.</summary>
    protected void Push(int eventId, string key = "", object? userData = null) => GMNotification.Push(this, eventId, key, userData);

    /// <summary>Delivers an event at once, with this store as its sender.</summary>
    protected void PushNow(int eventId, string key = "", object? userData = null) => GMNotification.PushNow(this, eventId, key, userData);

    /// <summary>Tells the task lists of a <see cref="TaskEvent"/>: how much was done, or where a level stands.</summary>
    protected void PushTaskEvent(int taskEvent, long amount) => TaskNotification.Push(this, taskEvent, new(amount));

    private protected sealed override void OnCreated()
    {
        // They hear an answer before any store does: to that its request counts as answered, and may lead to another.
        _ = SocketManager.Instance;
        _ = AskingButtons.Instance;
        ResetDataList.Add(this);
        InitData();
    }

    static void Apply<TRecord>(ServerReply reply, Action<TRecord> handler, string? failure)
    {
        try { handler(reply.Read<TRecord>()); }
        catch (Exception exception) when (failure != null)
        {
            GMDebug.LogError(failure + exception.Message);
            throw;
        }
    }

    void Route(Dictionary<string, Action<ServerReply>> handlers, string command, Action<ServerReply> handler)
    {
        handlers[command] = handlers.GetValueOrDefault(command) + handler;
        GMNotification.AddNotification(ServerReply.EventId, OnSocketHandler);
    }

    void OnSocketHandler(object? sender, HotfixGameEventArgs ge)
    {
        var reply = (ServerReply)ge.UserData!;
        var handlers = reply.Error == 0 ? dataHandlers : errorHandlers;
        Guard.Call(handlers.GetValueOrDefault(reply.Command), reply);
    }
}
