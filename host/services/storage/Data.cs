namespace Tavoro;

/// <summary>An object that is written whenever the player's data is saved.</summary>
public interface IData
{
    void Save();
}

/// <summary>The persisted objects that this start of the host has loaded, in that order.</summary>
public sealed class DataManager : ServiceInstance<DataManager>
{
    public List<IData> datas { get; } = [];
}

/// <summary>The base of an object that exists once, and keeps its public fields in one preference.</summary>
public abstract class Data<T> : IData where T : Data<T>, new()
{
    public static T Instance => DataManager.Instance.datas.OfType<T>().FirstOrDefault() ?? Load();

    /// <summary>The key of its preference.</summary>
    protected abstract string name { get; }

    /// <summary>Forgets the object, so that the next use reads the preference again.</summary>
    public static void Reset() => DataManager.Instance.datas.RemoveAll(data => data is T);

    public virtual void Save() => GameEntryBase.Setting.SetObject(name, this);

    static T Load()
    {
        var fresh = new T();
        var data = GameEntryBase.Setting.GetObject<T>(fresh.name) ?? fresh;
        DataManager.Instance.datas.Add(data);
        return data;
    }
}
