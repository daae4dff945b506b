namespace Tavoro.Hotfix;

/// <summary>The value of one property, with the rule by which two values of that property combine.</summary>
public sealed class PropertyInfo
{
    /// <summary>The <see cref="SymbolType"/> of values that add up.</summary>
    public const int Additive = 0;

    /// <summary>The <see cref="SymbolType"/> of values that multiply.</summary>
    public const int Multiplicative = 1;

    /// <summary>The <see cref="SymbolType"/> of values that add up and lower something.</summary>
    public const int Reducing = 2;

    /// <summary>The <c>ProType</c> of a property that is kept in percent units: 100 is 100 %.</summary>
    public const int Percent = 2;

    static readonly BigNum Hundred = 100;

    public int Id;
    public BigNum Value;
    public int SymbolType;

    public PropertyInfo()
    {
    }

    /// <summary>A value of a property that the table has. Zero always means "no bonus", so for a factor it becomes 1, or 100 %.</summary>
    public PropertyInfo(int id, BigNum value)
    {
        (Id, SymbolType) = (id, GetInfo(id).ProSymbol);
        Value = SymbolType == Multiplicative && value == BigNum.zero ? Whole : value;
    }

    BigNum Whole => GetInfo(Id).ProType == Percent ? Hundred : BigNum.one;

    /// <summary>The property's row; throws for an id that the table lacks.</summary>
    public static GMPropertyInfo GetInfo(int id) => HotfixGameEntry.DataTable.Row<GMPropertyInfo>(id);

    /// <summary>A raw total as formulas use it: a percentage as a factor, and no higher than the property's cap.</summary>
    public static BigNum AsFactor(GMPropertyInfo row, BigNum total)
    {
        if (row.ProType == Percent) total = new(total.Key, total.JingDu - 2);
        return row.Max != 0 && total > row.Max ? row.Max : total;
    }

    /// <summary>Combines <paramref name="b"/> into <paramref name="a"/>, which is changed and returned.</summary>
    public static PropertyInfo operator +(PropertyInfo a, PropertyInfo b)
    {
        if (!a.Matches(b)) return new();

        a.Value = a.SymbolType == Multiplicative ? a.Value * b.Value / a.Whole : a.Value + b.Value;
        return a;
    }

    /// <summary>Takes <paramref name="b"/> out of <paramref name="a"/>, which is changed and returned.</summary>
    public static PropertyInfo operator -(PropertyInfo a, PropertyInfo b)
    {
        if (!a.Matches(b)) return new();

        a.Value = a.SymbolType == Multiplicative ? a.Value / b.Value * a.Whole : a.Value - b.Value;
        return a;
    }

    public PropertyInfo Clone() => (PropertyInfo)MemberwiseClone();

    bool Matches(PropertyInfo other)
    {
        if (Id == other.Id && SymbolType == other.SymbolType) return true;

        Log.Error("类型错误");
        return false;
    }
}
