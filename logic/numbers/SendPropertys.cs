namespace Tavoro.Hotfix;

/// <summary>The periodic report of the player's power: raw values, in percent units and without caps.</summary>
public sealed class SendPropertys
{
    /// <summary>Every total, in the order of the property table.</summary>
    public List<PropertyData> mPropertyData = [];

    /// <summary>The latest set of each source, in the order in which the sources first pushed.</summary>
    public List<PropertyItemData> mPropertyItemData = [];
}

/// <summary>What one source gives.</summary>
public sealed class PropertyItemData
{
    public HaveTempPropertySystemType mType;
    public List<PropertyData> mValues = [];
}

/// <summary>A property with its value as save text.</summary>
public struct PropertyData(PropertyInfo property)
{
    public int mId = property.Id;
    public string mValue = property.Value.SaveString();
}
