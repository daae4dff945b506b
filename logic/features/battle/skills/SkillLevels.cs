namespace Tavoro.Hotfix;

/// <summary>What a row of the skill table says of each level. A skill that is not learned reads like its first level.</summary>
public static class SkillLevels
{
    extension(GMHeroSkillInfo row)
    {
        /// <summary>The gold for so many levels from <paramref name="level"/> on, as client and server reckon it.</summary>
        public BigNum Price(int level, int addLevel) =>
            row.MoneyCost.Skip(level).Take(addLevel).Aggregate(BigNum.zero, (sum, step) => sum + new BigNum(step));

        public int MPCostAt(int level) => AtLevel(row.MPCost, level);

        /// <summary>The strengths of its two properties; the second is 0 for a skill that has only one.</summary>
        public (float First, float Second) ValuesAt(int level)
        {
            var values = AtLevel(row.SkillValue, level).Split(';');
            return (float.Parse(values[0]), values.Length > 1 ? float.Parse(values[1]) : 0);
        }
    }

    static T AtLevel<T>(IReadOnlyList<T> entries, int level) => entries[Math.Clamp(level, 1, entries.Count) - 1];
}
