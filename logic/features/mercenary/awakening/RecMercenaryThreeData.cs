namespace Tavoro.Hotfix;

/// <summary>The skill that was drawn anew for a mercenary, and its grade.</summary>
public sealed class RecMercenaryThreeData : NetValue
{
    public int mConfigId;
    public int mThreeSkillId, mThreeSkillLevel;
}
