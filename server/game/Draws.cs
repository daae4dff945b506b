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

        /// <summary>One of some things, drawn in proportion to its weight.</summary>
        public T Pick<T>(IReadOnlyList<T> things, Func<T, int> weightOf) => things[dice.Weighted([.. things.Select(weightOf)])];

        /// <summary>So many different things, or all if there are fewer, each drawn in proportion to its weight.</summary>
        public List<T> PickDistinct<T>(IEnumerable<T> things, int count, Func<T, int> weightOf)
        {
            List<T> left = [.. things], drawn = [];
            while (drawn.Count < count && left.Count > 0)
            {
                drawn.Add(dice.Pick(left, weightOf));
                left.Remove(drawn[^1]);
            }

            return drawn;
        }
    }
}
