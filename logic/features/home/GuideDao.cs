namespace Tavoro.Hotfix;

/// <summary>The tutorial.</summary>
public sealed class GuideDao : BaseDao<GuideDao>
{
    /// <summary>Whether a step of the tutorial is running.</summary>
    public bool Guiding { get; set; }

    public override void RstData() => Guiding = false;
}
