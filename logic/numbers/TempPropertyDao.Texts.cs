namespace Tavoro.Hotfix;

public sealed partial class TempPropertyDao
{
    const string TipColor = "484F5C";

    /// <summary>The sign before a value of a property with this <c>ProSymbol</c>.</summary>
    public string GetSymbol(int type) => type switch
    {
        PropertyInfo.Additive => "+",
        PropertyInfo.Multiplicative => "x",
        PropertyInfo.Reducing => "-",
        _ => "",
    };

    /// <summary>The unit behind a value of a property with this <c>ProType</c>.</summary>
    public string GetUnit(int type) => type == PropertyInfo.Percent ? "%" : "";

    /// <summary>A value between its sign and its unit, such as x150%.</summary>
    public string GetValue(int symbol, string value, int unit) => GetSymbol(symbol) + value + GetUnit(unit);

    /// <summary>A raw value of a property with its sign and unit.</summary>
    public string GetPropertyValueString(int propertyId, BigNum propertyValue)
    {
        var row = PropertyInfo.GetInfo(propertyId);
        return GetValue(row.ProSymbol, propertyValue.Show(), row.ProType);
    }

    /// <summary>The capped total of a property with its sign and unit.</summary>
    public string GetPropertyValueStringByID(int id)
    {
        var total = GetTempPropertyValueByID(id);
        return GetPropertyValueString(id, PropertyInfo.GetInfo(id).ProType == PropertyInfo.Percent ? total * 100 : total);
    }

    /// <summary>The property's line of rich text with a value in it, empty for an unknown id. Colours are bare hexadecimal.</summary>
    public string GetProTips(int id, string value, string keyColor, string valColor)
    {
        if (GetConfig(id) is not { } row)
        {
            GMDebug.LogError($"TempPropertyDao.GetProTips.info is null, PropertyId:{id}");
            return "";
        }

        return string.Format(row.Describe, GetValue(row.ProSymbol, value, row.ProType).WrapColor(valColor)).WrapColor(keyColor);
    }

    /// <inheritdoc cref="GetProTips(int, string, string, string)"/>
    public string GetProTips(int id, BigNum value, string keyColor, string valColor) => GetProTips(id, value.Show(), keyColor, valColor);

    /// <inheritdoc cref="GetProTips(int, string, string, string)"/>
    public string GetProTips<T>(KeyValuePair<int, T> property, string keyColor, string valColor) where T : INumber<T> =>
        GetProTips(property.Key, double.CreateChecked(property.Value), keyColor, valColor);

    /// <summary>The property's line with its value in the colour of a rise or of a fall.</summary>
    public string GetProTips(int id, string value, bool isUp) => GetProTips(id, value, TipColor, ParamDao.Instance.GetProColor(isUp));

    /// <inheritdoc cref="GetProTips(int, string, bool)"/>
    public string GetProTips(int id, BigNum value, bool isUp) => GetProTips(id, value.Show(), isUp);

    /// <inheritdoc cref="GetProTips(int, string, bool)"/>
    public string GetProTips<T>(KeyValuePair<int, T> property, bool isUp) where T : INumber<T> =>
        GetProTips(property.Key, double.CreateChecked(property.Value), isUp);
}
