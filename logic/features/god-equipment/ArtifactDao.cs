namespace Tavoro.Hotfix;

/// <summary>The player's treasures.</summary>
public sealed class ArtifactDao : BaseDao<ArtifactDao>
{
    /// <summary>The share of levels that every treasure has on top of its own.</summary>
    public float ExtraLevelPercent { get; private set; }

    /// <summary>Takes a new <see cref="ExtraLevelPercent"/>.</summary>
    public void SetExtraLevel(float extraLevelPercent) => ExtraLevelPercent = extraLevelPercent;

    public override void RstData() => ExtraLevelPercent = 0;
}
