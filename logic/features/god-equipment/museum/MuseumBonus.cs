namespace Tavoro.Hotfix;

/// <summary>A property that a set gives once so many of its pieces are built, with a value for each level of the set.</summary>
public sealed record MuseumBonus(int Pieces, int PropertyId, double[] Values)
{
    /// <summary>The bonuses in a row's two cells: the ids by the count of pieces, 0 for none, and the values for each id in turn.</summary>
    public static List<MuseumBonus> Read(string proIds, string proVals) =>
    [
        .. Entries<int>(proIds)
            .SelectMany((ids, index) => ids.Where(id => id != 0).Select(id => (Pieces: index + 1, Id: id)))
            .Zip(Entries<double>(proVals), (bonus, values) => new MuseumBonus(bonus.Pieces, bonus.Id, values)),
    ];

    /// <summary>The value at a level; the last one holds for all beyond.</summary>
    public double At(int level) => Values[Math.Min(level, Values.Length - 1)];

    static IEnumerable<T[]> Entries<T>(string cell) where T : IParsable<T> =>
        cell.Split('|').Select(entry => Tavoro.StringUtils.GetArray<T>(entry, '&') ?? []);
}
