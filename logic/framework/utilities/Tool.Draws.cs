namespace Tavoro.Hotfix;

public static partial class Tool
{
    /// <summary>An index drawn in proportion to its weight; the last one when all weights are 0, and 0 when there are none.</summary>
    public static int Random(int[] weights) => IndexAt(Stage.Dice.Next(weights.Sum()), weights);

    /// <inheritdoc cref="Random(int[])"/>
    public static int Random(float[] weights) => IndexAt(weights.Sum() * Stage.Dice.NextSingle(), weights);

    /// <summary>An index from 0 to below <paramref name="i"/>, each as likely as any other.</summary>
    public static int SameProbability(int i) => Stage.Dice.Next(i);

    /// <summary>Three different indexes from 0 to below <paramref name="i"/>; null when there are fewer.</summary>
    public static List<int>? SameProbability1(int i) => MyRandom([.. Enumerable.Range(0, i)], 3);

    /// <summary>Elements from different positions, in the order drawn; null, with a log line, when there are too few.</summary>
    public static List<int>? MyRandom(List<int> nums, int count)
    {
        if (nums.Count < count)
        {
            GMDebug.LogError("要取的个数大于数组长度！");
            return null;
        }

        var shuffled = nums.ToArray();
        Stage.Dice.Shuffle(shuffled);
        return [.. shuffled.Take(count)];
    }

    static int IndexAt<T>(T point, T[] weights) where T : INumber<T>
    {
        var (index, reach) = (0, T.Zero);
        for (; index < weights.Length - 1; index++)
        {
            reach += weights[index];
            if (point < reach) break;
        }

        return index;
    }
}
