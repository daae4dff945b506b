namespace Tavoro.Hotfix;

/// <summary>The names on tabs: that of the feature's row, unless the feature names its tab itself.</summary>
public sealed class TabNames : Singleton<TabNames>
{
    readonly Dictionary<int, Func<string>> ownNames = [];

    /// <summary>Lets a feature say what its tab is called, each time that is shown.</summary>
    public void Set(EnumSystemId systemId, Func<string> name) => ownNames[(int)systemId] = name;

    /// <summary>The name on the tab of a feature.</summary>
    public string Of(GMSystemInfo feature) => ownNames.GetValueOrDefault(feature.Id)?.Invoke() ?? feature.Name;
}
