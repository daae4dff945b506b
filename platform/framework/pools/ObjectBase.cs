namespace Tavoro.Framework;

/// <summary>Stands for an expensive view object in an object pool. Take it from the reference pool: it returns there on release.</summary>
public abstract class ObjectBase : IReference
{
    /// <summary>The name under which the object is handed out; several may share one.</summary>
    public string Name { get; private set; } = "";

    /// <summary>The pooled object itself.</summary>
    public object Target { get; private set; } = null!;

    /// <summary>A locked object is released only at shut-down.</summary>
    public bool Locked { get; set; }

    /// <summary>Lower values are released first.</summary>
    public int Priority { get; set; }

    public DateTime LastUseTime { get; internal set; }

    /// <summary>How many users hold the object.</summary>
    public int SpawnCount { get; internal set; }

    public bool IsInUse => SpawnCount > 0;

    /// <summary>Lets a subclass veto its release.</summary>
    public virtual bool CustomCanReleaseFlag => true;

    internal bool CanRelease => !IsInUse && !Locked && CustomCanReleaseFlag;

    public virtual void Clear()
    {
        Name = "";
        Target = null!;
        Locked = false;
        Priority = 0;
        LastUseTime = default;
        SpawnCount = 0;
    }

    protected void Initialize(object target) => Initialize(null, target);

    protected void Initialize(string? name, object target, bool locked = false, int priority = 0)
    {
        Target = target ?? throw new FrameworkException($"Target '{name}' is invalid.");
        Name = name ?? "";
        Locked = locked;
        Priority = priority;
    }

    protected internal virtual void OnSpawn() { }

    protected internal virtual void OnUnspawn() { }

    /// <summary>Destroys the target.</summary>
    protected internal abstract void Release(bool isShutdown);
}
