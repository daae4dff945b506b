namespace Tavoro.Hotfix;

/// <summary>The diamonds that smashing a divine piece costs.</summary>
public sealed class GodSmashDao : BaseDao<GodSmashDao>
{
    /// <summary>The price of the next smash, after the player's discount, to the nearest whole.</summary>
    public int NextCost
    {
        get
        {
            BigNum cost = GetGodSmashInfoByID((GodEquipDao.Instance.mGodEquipData?.mSmashNum ?? 0) + 1).Cost;
            return (int)(cost * (BigNum.one - TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.SmashDiscount)));
        }
    }

    /// <inheritdoc cref="GodEquipPrices.Smash"/>
    public GMGodSmashInfo GetGodSmashInfoByID(int id) => GodEquipPrices.Smash(HotfixGameEntry.DataTable, id);

    public IReadOnlyList<GMGodSmashInfo> GetAllGodSmashInfo() => HotfixGameEntry.DataTable.All<GMGodSmashInfo>();
}
