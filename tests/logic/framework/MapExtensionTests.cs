/*
 * Checks the dictionary helpers that add counts or properties under a key and visit values up to a
 * limit.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class MapExtensionTests
{
    [Fact]
    public void Counts_add_up_under_their_key()
    {
        var counts = new Dictionary<int, int>();

        counts.AddExt(1, 3);
        counts.AddExt(1, 4);
        counts.AddExt(2, 5);

        Assert.Equal(new() { [1] = 7, [2] = 5 }, counts);
    }

    [Fact]
    public void Adding_properties_never_changes_the_callers_own()
    {
        using var logic = new BareLogic();
        // A row with ProSymbol 0 is picked because its values add up, which makes 3 and 3 give 6.
        var additive = TableSet.Shared.All<GMPropertyInfo>().First(row => row.ProSymbol == 0).Id;
        var bonus = new PropertyInfo(additive, 3);
        var totals = new Dictionary<int, PropertyInfo>();

        totals.AddExt(bonus);
        // If the first call had stored the caller's object itself, this one would raise bonus to
        // 6.
        totals.AddExt(bonus);

        Assert.Equal<(BigNum, BigNum)>((6, 3), (totals[additive].Value, bonus.Value));
    }

    [Fact]
    public void A_visit_stops_at_its_limit()
    {
        var visited = new List<int>();

        Enumerable.Range(1, 5).ToDictionary(key => key, key => -key).ForeachValue(visited.Add, maxCount: 2);

        Assert.Equal([-1, -2], visited);
    }
}
