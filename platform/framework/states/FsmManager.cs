namespace Tavoro.Framework;

/// <summary>Keeps state machines by name and updates them in the order of their creation.</summary>
public sealed class FsmManager
{
    readonly OrderedDictionary<string, Fsm> machines = [];
    readonly List<Fsm> updating = [];

    public int Count => machines.Count;

    /// <summary>Creates the one machine without a name.</summary>
    public IFsm CreateFsm(object owner, FsmState[] states) => CreateFsm("", owner, states);

    public IFsm CreateFsm(string name, object owner, FsmState[] states)
    {
        if (HasFsm(name)) throw new FrameworkException($"Already exist FSM '{name}'.");
        return machines[name] = new Fsm(name, owner, states);
    }

    public bool HasFsm(string name) => machines.ContainsKey(name);

    public IFsm? GetFsm(string name) => machines.GetValueOrDefault(name);

    public IFsm[] GetAllFsms() => [.. machines.Values];

    /// <summary>Shuts a machine down and forgets it; allowed from inside its own update.</summary>
    public bool DestroyFsm(IFsm fsm)
    {
        if (fsm is null) throw new FrameworkException("FSM is invalid.");
        if (!machines.Remove(fsm.Name, out var machine)) return false;
        machine.Shutdown();
        return true;
    }

    /// <summary>Updates every machine. One that is created meanwhile waits for the next update.</summary>
    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        updating.Clear();
        updating.AddRange(machines.Values);
        foreach (var machine in updating) machine.Update(elapseSeconds, realElapseSeconds);
    }

    public void Shutdown()
    {
        foreach (var machine in GetAllFsms()) DestroyFsm(machine);
    }
}
