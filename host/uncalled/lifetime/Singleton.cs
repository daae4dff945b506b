namespace Tavoro;

/// <summary>A host class with one instance for the whole process, made at its first use. The constructor may be private.</summary>
public abstract class Singleton<T> where T : Singleton<T>
{
    public static T Instance => field ??= ClassFactory.GetClass<T>();
}
