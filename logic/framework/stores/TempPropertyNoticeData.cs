namespace Tavoro.Hotfix;

/// <summary>The whole set of properties of one power source, by property id.</summary>
public readonly record struct TempPropertyNoticeData(HaveTempPropertySystemType Index, Dictionary<int, PropertyInfo> PropertyInfos);
