namespace Tavoro.Server;

/// <summary>The usual draws, from the server's own dice.</summary>
static class Draws
{
    extension(Random dice)
    {
        /// <summary>One of some things, each as likely as any other.</summary>
        public T Pick<T>(IEnumerable<T> things) => dice.GetItems([.. things], 1)[0];

        /// <summary>An index, drawn in proportion to its weight.</summary>
        public int Weighted(IReadOnlyList<int> weights)
        {
            var point = dice.Next(weights.Sum());
            return weights.TakeWhile(weight => (point -= weight) >= 0).Count();
        }
    }
}
