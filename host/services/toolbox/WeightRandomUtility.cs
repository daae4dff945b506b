/*
 * Picks a point from zero up to the sum of the weights, then walks their running total until it
 * passes that point.
 */
namespace Tavoro;

/// <summary>Draws an index in proportion to its weight; -1 when all weights are 0, or there are none.</summary>
public static class WeightRandomUtility
{
    public static int WeightRandom(IReadOnlyList<int> list) => IndexAt(Stage.Dice.Next(list.Sum()), list);

    public static int WeightRandom(IReadOnlyList<float> list) => IndexAt(list.Sum() * Stage.Dice.NextSingle(), list);

    public static int WeightRandom<T>(IEnumerable<T> list, Func<T, int> func) => WeightRandom([.. list.Select(func)]);

    public static int WeightRandom<T>(IEnumerable<T> list, Func<T, float> func) => WeightRandom([.. list.Select(func)]);

    static int IndexAt<T>(T point, IReadOnlyList<T> weights) where T : INumber<T>
    {
        var reach = T.Zero;
        for (var index = 0; index < weights.Count; index++)
        {
            // The comparison is strict, so a zero weight is passed over: weights 2, 0, 3 give
            // index 0 for points 0 and 1, and index 2 for 2 to 4.
            reach += weights[index];
            if (point < reach) return index;
        }
        return -1;
    }
}
