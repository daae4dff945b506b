namespace Tavoro.Framework;

/// <summary>A state machine as its states and its owner see it.</summary>
public interface IFsm
{
    string Name { get; }

    object Owner { get; }

    int FsmStateCount { get; }

    /// <summary>True from the start until the machine is destroyed.</summary>
    bool IsRunning { get; }

    bool IsDestroyed { get; }

    FsmState? CurrentState { get; }

    /// <summary>Game seconds spent in the current state.</summary>
    float CurrentStateTime { get; }

    /// <summary>Enters the first state before returning.</summary>
    void Start<T>() where T : FsmState;

    bool HasState<T>() where T : FsmState;

    T? GetState<T>() where T : FsmState;

    FsmState[] GetAllStates();

    /// <summary>Calls the handlers that the current state subscribed to <paramref name="eventId"/>, at once.</summary>
    void FireEvent(object? sender, int eventId, object? userData = null);

    bool HasData(string name);

    /// <summary>A value that one state left for the others; the default when there is none.</summary>
    T? GetData<T>(string name);

    void SetData<T>(string name, T value);

    bool RemoveData(string name);
}
