namespace Tavoro.Hotfix;

/// <summary>A class with one instance, made on first use. It hears no server messages and is not reset at log-out.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? instance;

    public static T Instance => instance ?? Create();

    /// <summary>Runs once the instance is in place, so that code reached from here gets this one and not a second.</summary>
    private protected virtual void OnCreated() { }

    static T Create()
    {
        var created = instance = new T();
        Singletons.Track(static () => instance = null);
        created.OnCreated();
        return created;
    }
}
