namespace Tavoro.Framework;

/// <summary>Hears an event that is fired at a machine while the subscribing state is current.</summary>
public delegate void FsmEventHandler(IFsm fsm, object? sender, object? userData);

/// <summary>One state of a machine.</summary>
public abstract class FsmState
{
    readonly Dictionary<int, FsmEventHandler?> eventHandlers = [];

    /// <summary>Called once, when the machine is built.</summary>
    protected internal virtual void OnInit(IFsm fsm) { }

    protected internal virtual void OnEnter(IFsm fsm) { }

    protected internal virtual void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) { }

    protected internal virtual void OnLeave(IFsm fsm, bool isShutdown) { }

    /// <summary>Called once, when the machine is destroyed.</summary>
    protected internal virtual void OnDestroy(IFsm fsm) => eventHandlers.Clear();

    /// <summary>Changes the machine's state at once: the caller should return right afterwards.</summary>
    protected static void ChangeState<T>(IFsm fsm) where T : FsmState =>
        (fsm as Fsm ?? throw new FrameworkException("FSM is invalid.")).ChangeState<T>();

    protected void SubscribeEvent(int eventId, FsmEventHandler handler) =>
        eventHandlers[eventId] = eventHandlers.GetValueOrDefault(eventId) + Checked(handler);

    protected void UnsubscribeEvent(int eventId, FsmEventHandler handler) =>
        eventHandlers[eventId] = eventHandlers.GetValueOrDefault(eventId) - Checked(handler);

    internal void OnEvent(IFsm fsm, object? sender, int eventId, object? userData) =>
        eventHandlers.GetValueOrDefault(eventId)?.Invoke(fsm, sender, userData);

    static FsmEventHandler Checked(FsmEventHandler? handler) => handler ?? throw new FrameworkException("Event handler is invalid.");
}
