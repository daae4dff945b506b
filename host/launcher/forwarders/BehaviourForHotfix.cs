namespace Tavoro;

/// <summary>Carries an object of a named game-logic class on a node; the class's <c>Init</c>, if it has one, gets this component.</summary>
public class BehaviourForHotfix : Component
{
    /// <summary>The short name of the class in the module.</summary>
    public string HotfixScriptName { get; set; } = "";

    /// <summary>The game-logic object; null until it has been made.</summary>
    public object? HotfixInstance { get; private set; }

    /// <summary>Gives each node of a new layout that names a script its carrier: on a body, the one that forwards contacts.</summary>
    public static Node AddToScripted(Node layout)
    {
        foreach (var tag in layout.GetAllInChildren<ScriptTag>().ToArray())
        {
            var carrier = tag.Node.Get<PhysicsBody>() is null ? new BehaviourForHotfix() : new BehaviourHotfixPhysicSensor2D();
            tag.Node.Add(carrier).HotfixScriptName = tag.Name;
        }
        return layout;
    }

    /// <summary>Makes the object now, unless there is one of that class.</summary>
    public void SetHotfixScript(string hotfixScriptName)
    {
        if (hotfixScriptName == HotfixScriptName && HotfixInstance != null) return;
        HotfixScriptName = hotfixScriptName;
        OnHotfixScriptInit();
    }

    protected override void Start()
    {
        if (HotfixScriptName.Length > 0 && HotfixInstance is null) OnHotfixScriptInit();
    }

    /// <summary>Replaces the object. If the module has no such class it throws, and none is left.</summary>
    protected virtual void OnHotfixScriptInit()
    {
        HotfixInstance = null;
        HotfixInstance = GameEntry.ScriptHost.Module.Create<object>(HotfixScriptName);
        Hook<BehaviourForHotfix>("Init")?.Invoke(this);
    }

    /// <summary>The object's public method of that name and parameter, if it has one.</summary>
    protected Action<T>? Hook<T>(string name) =>
        HotfixInstance?.GetType().GetMethod(name, [typeof(T)])?.CreateDelegate<Action<T>>(HotfixInstance);
}
