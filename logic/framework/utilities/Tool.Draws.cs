namespace Tavoro.Hotfix;

public static partial class Tool
{
    /// <summary>An index drawn in proportion to its weight; the last one when all weights are 0, and 0 when there are none.</summary>
    public static int Random(int[] weights) => OrLast(WeightRandomUtility.WeightRandom(weights), weights.Length);

    /// <inheritdoc cref="Random(int[])"/>
    public static int Random(float[] weights) => OrLast(WeightRandomUtility.WeightRandom(weights), weights.Length);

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

    static int OrLast(int index, int count) => index >= 0 ? index : Math.Max(0, count - 1);
}
