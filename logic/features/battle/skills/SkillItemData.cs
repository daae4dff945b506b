namespace Tavoro.Hotfix;

/// <summary>One of the hero's six active skills.</summary>
public sealed class SkillItemData
{
    public int mID;

    /// <summary>0 until it is learned.</summary>
    public int mLevel;

    public bool mUnlock;

    /// <summary>Whether it is running.</summary>
    public bool mIsStart;

    /// <summary>The strength of its first property at this level.</summary>
    public float mValue1;

    /// <summary>The strength of its second property, if it has one.</summary>
    public float mValue2;
}
