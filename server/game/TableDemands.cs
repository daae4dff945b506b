namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Reads the tables by ids that come from outside.</summary>
static class TableDemands
{
    /// <summary>The row that a payload names; an id that the table lacks is refused.</summary>
    public static T Demand<T>(this TableSet tables, int id) where T : HotfixDataTable, new() =>
        tables.Find<T>(id) ?? throw new Refusal(ErrorCode.NoSuchRow);
}
