namespace Tavoro.Hotfix;

/// <summary>The rules of the talents over one record, as the client shows them and the server checks them.</summary>
public sealed class TalentTree(TalentData record, ITableSource tables)
{
    const int SmallSteps = 1;

    /// <summary>The diamonds for the next reset.</summary>
    public int ResetCost(ParamDao parameters) =>
        Math.Min(parameters.TalentResetCost + parameters.TalentResetCountCost * record.mResetCount, parameters.TalentResetMaxCost);

    /// <summary>The entry of a talent, made now if the player has never touched it.</summary>
    public TalentData.TalentItemData Talent(int id)
    {
        var talent = record.mTalentItems.Find(talent => talent.mID == id);
        if (talent is null) record.mTalentItems.Add(talent = new() { mID = id });
        return talent;
    }

    /// <summary>The points from a level to the next, by a talent's column of the price table.</summary>
    public int Price(int costType, int level) =>
        tables.Find<GMTalentPointInfo>(level) is not { } row ? 0 : costType == SmallSteps ? row.Cost1 : row.Cost2;

    /// <summary>The points in one talent. One that the table has lost holds none.</summary>
    public int Spent(TalentData.TalentItemData talent, bool excludeUpgrade) => tables.Find<GMTalentInfo>(talent.mID) is { } row
        ? Enumerable.Range(0, excludeUpgrade ? talent.mLevel : talent.SumLevel).Sum(level => Price(row.Cost, level))
        : 0;

    /// <summary>The points in all talents.</summary>
    public int Spent(bool excludeUpgrade) => record.mTalentItems.Sum(talent => Spent(talent, excludeUpgrade));

    /// <summary>The points in the talents of one page.</summary>
    public int SpentOnPage(int group, bool excludeUpgrade) => record.mTalentItems
        .Where(talent => tables.Find<GMTalentInfo>(talent.mID)?.Group == group).Sum(talent => Spent(talent, excludeUpgrade));

    /// <summary>Whether a talent's parent has a level and its page has had enough points; unconfirmed levels count.</summary>
    public bool IsUnlocked(GMTalentInfo row) =>
        (row.PId == 0 || record.mTalentItems.Exists(talent => talent.mID == row.PId && talent.SumLevel > 0))
        && SpentOnPage(row.Group, excludeUpgrade: false) >= row.Point;
}
