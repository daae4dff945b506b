namespace Tavoro.Hotfix;

/// <summary>A service that its owner may set up explicitly.</summary>
[System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1715", Justification = "Named like its twin in the host.")]
public interface ServiceInstanceInterface
{
    void InitData();
}

/// <summary>A service without server traffic, made on first use.</summary>
public abstract class ServiceInstance<T> : Singleton<T>, ServiceInstanceInterface where T : ServiceInstance<T>, new()
{
    /// <summary>Called by the service's owner, never by this base.</summary>
    public virtual void InitData() { }
}
