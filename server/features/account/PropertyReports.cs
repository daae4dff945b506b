namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The power totals that a client reports every 30 s. They are its own word, as its map level is: what a relive or an absence earns
/// follows both, and no price does.
/// </summary>
static class PropertyReports
{
    /// <summary>A property's raw total as last reported (shares in percent units, no cap); null before the first report.</summary>
    public static BigNum? Total(Player player, int propertyId) =>
        BigNum.TryParse(player.State<Latest>().Totals.GetValueOrDefault(propertyId), out var total) ? total : (BigNum?)null;

    /// <summary>The total as the client's formulas use it; no bonus at all where nothing sound has been reported.</summary>
    public static BigNum Bonus(Player player, EnumPropertyType property)
    {
        var row = player.Tables.Row<GMPropertyInfo>((int)property);
        if (Total(player, row.Id) is { Key: > 0 } total) return PropertyInfo.AsFactor(row, total);
        return row.ProSymbol == PropertyInfo.Multiplicative ? BigNum.one : BigNum.zero;
    }

    [Command(Command_SendTempProperty)]
    static void Store(Player player, Report report)
    {
        Refusal.Unless(report.mPropertyData is not null, ErrorCode.BadArgument);

        var totals = player.State<Latest>().Totals = [];
        foreach (var (id, value) in report.mPropertyData)
        {
            Refusal.Unless(player.Tables.Find<GMPropertyInfo>(id) is not null, ErrorCode.BadArgument);
            totals[id] = BigNum.TryParse(value, out var total) ? total.SaveString() : throw new Refusal(ErrorCode.BadArgument);
        }
    }

    readonly record struct Entry(int mId, string? mValue);

    sealed record Report(List<Entry>? mPropertyData);

    [Saved("property-report")]
    sealed class Latest
    {
        public Dictionary<int, string> Totals = [];
    }
}
