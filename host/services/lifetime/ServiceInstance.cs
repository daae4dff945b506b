using System.Diagnostics.CodeAnalysis;

namespace Tavoro;

/// <summary>A service that prepares itself once.</summary>
[SuppressMessage("Naming", "CA1715", Justification = "Named like PlatformInterface and SocketSenderInterface.")]
public interface ServiceInstanceInterface
{
    /// <summary>Runs once, before the first use returns.</summary>
    void InitData();
}

/// <summary>The base of a host service: one instance, made and prepared at its first use. The constructor may be private.</summary>
public abstract class ServiceInstance<T> : ServiceInstanceInterface where T : ServiceInstance<T>
{
    static T? m_instance;

    public static T Instance => m_instance ?? Create();

    public virtual void InitData() { }

    static T Create()
    {
        // Kept before it is prepared, so that InitData may reach it.
        var service = m_instance = ClassFactory.GetClass<T>();
        ServiceInstances.Forgetting += () => m_instance = null;
        service.InitData();
        return service;
    }
}

/// <summary>Lets a process start the host again without the services of its last start.</summary>
static class ServiceInstances
{
    public static event Action? Forgetting;

    public static void ForgetAll() => Interlocked.Exchange(ref Forgetting, null)?.Invoke();
}
