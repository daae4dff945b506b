namespace Tavoro;

/// <summary>A service that prepares itself once, before its first use.</summary>
[System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1715", Justification = "The name says that it is an interface.")]
public interface ServiceInstanceInterface
{
    void InitData();
}

/// <summary>The base of a host service: one instance, made and prepared at its first use. The constructor may be private.</summary>
public abstract class ServiceInstance<T> : ServiceInstanceInterface where T : ServiceInstance<T>
{
    static T? m_instance;

    public static T Instance => m_instance ?? Create();

    public virtual void InitData()
    {
    }

    static T Create()
    {
        // Kept before it is prepared, so that InitData may reach it.
        var service = m_instance = ClassFactory.GetClass<T>();
        service.InitData();
        return service;
    }
}
