namespace Tavoro;

/// <summary>The host's value of one property. Unlike the game logic's, a product of two percentages is not divided by 100.</summary>
public sealed class PropertyInfo
{
    internal const int Multiplicative = 1, Percent = 2;

    public PropertyInfo()
    {
    }

    /// <summary>A value of a property that the host's table has. Zero means "no bonus", so for a factor it becomes 1, or 100 %.</summary>
    public PropertyInfo(int id, BindBigNum value)
    {
        var row = FindRow(id) ?? throw new FrameworkException($"The host's table PropertyInfo has no row {id}.");
        (Id, SymbolType) = (id, row.ProSymbol);
        Value = SymbolType != Multiplicative || value != BindBigNum.zero ? value : row.ProType == Percent ? 100 : 1;
    }

    public int Id { get; set; }

    public BindBigNum Value { get; set; }

    /// <summary>1 for values that multiply; others add up.</summary>
    public int SymbolType { get; set; }

    /// <summary>Combines <paramref name="b"/> into <paramref name="a"/>, which is changed and returned.</summary>
    public static PropertyInfo operator +(PropertyInfo a, PropertyInfo b) =>
        a.Become(b, a.SymbolType == Multiplicative ? a.Value * b.Value : a.Value + b.Value);

    /// <summary>Takes <paramref name="b"/> out of <paramref name="a"/>, which is changed and returned.</summary>
    public static PropertyInfo operator -(PropertyInfo a, PropertyInfo b) =>
        a.Become(b, a.SymbolType == Multiplicative ? a.Value / b.Value : a.Value - b.Value);

    internal static GMPropertyInfo? FindRow(int id) => GameEntryBase.DataTable.GetDataTable<GMPropertyInfo>()?.GetDataRow(id);

    PropertyInfo Become(PropertyInfo other, BindBigNum result)
    {
        if (Id != other.Id || SymbolType != other.SymbolType)
        {
            Log.Error("类型错误");
            return new();
        }

        Value = result;
        return this;
    }
}
