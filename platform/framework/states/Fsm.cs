/*
 * Holds a fixed set of states, keyed by their exact class, and drives one of them at a time. The
 * constructor initialises the states, Start enters the first, and ChangeState, Update and
 * FireEvent then work on the current one until Shutdown. States share values through a dictionary
 * that lives as long as the machine. Start, ChangeState and FireEvent throw when called at the
 * wrong time, while Update does nothing.
 */
namespace Tavoro.Framework;

/// <summary>A state machine with one state of each class. A change happens at once, inside the call that asks for it.</summary>
public sealed class Fsm : IFsm
{
    readonly OrderedDictionary<Type, FsmState> states = [];
    readonly Dictionary<string, object?> data = [];

    public Fsm(string? name, object owner, params FsmState[] states)
    {
        Name = name ?? "";
        Owner = owner ?? throw new FrameworkException("FSM owner is invalid.");
        if (states is not { Length: > 0 }) throw new FrameworkException("FSM states is invalid.");
        foreach (var state in states) Add(state);
    }

    public string Name { get; }

    public object Owner { get; }

    public Type OwnerType => Owner.GetType();

    public int FsmStateCount => states.Count;

    public bool IsRunning => CurrentState != null;

    public bool IsDestroyed { get; private set; }

    public FsmState? CurrentState { get; private set; }

    /// <summary>The full name of the current state's class, if there is one.</summary>
    public string? CurrentStateName => CurrentState?.GetType().FullName;

    public float CurrentStateTime { get; private set; }

    FsmState Running => CurrentState ?? throw new FrameworkException("Current state is invalid.");

    public void Start<T>() where T : FsmState
    {
        if (IsRunning) throw new FrameworkException("FSM is running, can not start again.");
        Enter(GetState<T>()
            ?? throw new FrameworkException($"FSM '{Name}' can not start state '{typeof(T).FullName}' which is not exist."));
    }

    /// <summary>Leaves the current state and enters <typeparamref name="T"/>, which may be the same one.</summary>
    public void ChangeState<T>() where T : FsmState
    {
        var current = Running;
        // Looked up before OnLeave, so a missing target throws while the current state is still
        // untouched.
        var target = GetState<T>()
            ?? throw new FrameworkException($"FSM '{Name}' can not change state to '{typeof(T).FullName}' which is not exist.");
        current.OnLeave(this, isShutdown: false);
        Enter(target);
    }

    public bool HasState<T>() where T : FsmState => states.ContainsKey(typeof(T));

    public T? GetState<T>() where T : FsmState => (T?)states.GetValueOrDefault(typeof(T));

    public FsmState[] GetAllStates() => [.. states.Values];

    public void FireEvent(object? sender, int eventId, object? userData = null) => Running.OnEvent(this, sender, eventId, userData);

    public bool HasData(string name) => data.ContainsKey(DataKey(name));

    /// <summary>
    /// Gives the default only for a missing name. A stored value of another type makes the cast
    /// throw, even an int that is read as a long.
    /// </summary>
    public T? GetData<T>(string name) => data.TryGetValue(DataKey(name), out var value) ? (T?)value : default;

    public void SetData<T>(string name, T value) => data[DataKey(name)] = value;

    public bool RemoveData(string name) => data.Remove(DataKey(name));

    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        if (CurrentState is null) return;
        // Added before the state's own update: with steps of 0.5 seconds, its first OnUpdate sees
        // 0.5 and its second 1.
        CurrentStateTime += elapseSeconds;
        CurrentState.OnUpdate(this, elapseSeconds, realElapseSeconds);
    }

    /// <summary>Leaves the current state, then destroys all states in the order they were added.</summary>
    public void Shutdown()
    {
        CurrentState?.OnLeave(this, isShutdown: true);
        // Cleared before OnDestroy, so a state that is being destroyed sees a machine that no
        // longer runs, though its data is still there.
        CurrentState = null;
        CurrentStateTime = 0;
        foreach (var state in states.Values) state.OnDestroy(this);
        states.Clear();
        data.Clear();
        IsDestroyed = true;
    }

    /// <summary>
    /// OnInit runs before the later states are added, so a state can't find those that follow it in
    /// the list. A duplicate class throws after the earlier states were initialised.
    /// </summary>
    void Add(FsmState state)
    {
        if (state is null) throw new FrameworkException("FSM states is invalid.");
        if (!states.TryAdd(state.GetType(), state))
            throw new FrameworkException($"FSM state '{state.GetType().FullName}' is already exist.");
        state.OnInit(this);
    }

    /// <summary>
    /// OnEnter comes last because it may change the state again. That nested change runs to its end
    /// inside this call, and nothing here may overwrite it afterwards.
    /// </summary>
    void Enter(FsmState state)
    {
        CurrentState = state;
        CurrentStateTime = 0;
        state.OnEnter(this);
    }

    static string DataKey(string name) => string.IsNullOrEmpty(name) ? throw new FrameworkException("Data name is invalid.") : name;
}
