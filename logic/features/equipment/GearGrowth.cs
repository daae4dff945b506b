namespace Tavoro.Hotfix;

/// <summary>How the values of gear grow with its level. The ratios are single-precision numbers, and the results depend on that.</summary>
public static class GearGrowth
{
    const float BasicsRatio = 1.04f, SkillRatio = 1.01f;

    /// <summary>The factor that so many levels bring to a base property.</summary>
    public static double OfBasics(int levels) => Math.Pow(BasicsRatio, levels);

    /// <summary>The factor that so many levels bring to an affix.</summary>
    public static double OfSkill(int levels) => Math.Pow(SkillRatio, levels);
}
