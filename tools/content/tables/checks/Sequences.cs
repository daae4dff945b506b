namespace Tavoro.Content;

/// <summary>Checks on runs of cells, be they a column or the entries of a list. The cell that breaks the run is blamed.</summary>
static class Sequences
{
    extension(IEnumerable<Cell> cells)
    {
        public void ExpectRising()
        {
            foreach (var (before, cell) in cells.Neighbours()) cell.Expect(Compare(cell, before) > 0, $"more than {before.Text} before it");
        }

        public void ExpectNotFalling()
        {
            foreach (var (before, cell) in cells.Neighbours())
                cell.Expect(Compare(cell, before) >= 0, $"no less than {before.Text} before it");
        }

        /// <summary>The numbers count up by one from <paramref name="first"/>.</summary>
        public void ExpectCounting(int first)
        {
            foreach (var (index, cell) in cells.Index())
            {
                if (cell.Int != first + index) throw cell.Stop($"{first + index}, counting from {first} without gaps");
            }
        }

        public void ExpectUnique()
        {
            var owners = new Dictionary<string, int>();
            foreach (var cell in cells)
            {
                if (!owners.TryAdd(cell.Text, cell.Row.Id)) cell.Fault($"a value of its own, but row {owners[cell.Text]} has it too");
            }
        }
    }

    /// <summary>Each item but the first, with the one before it.</summary>
    public static IEnumerable<(T Before, T Item)> Neighbours<T>(this IEnumerable<T> items)
    {
        var all = items.ToList();
        return all.Zip(all.Skip(1));
    }

    static int Compare(Cell a, Cell b) =>
        double.IsFinite(a.Number) || double.IsFinite(b.Number) ? a.Number.CompareTo(b.Number) : a.Log10.CompareTo(b.Log10);
}
