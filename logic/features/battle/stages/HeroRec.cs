namespace Tavoro.Hotfix;

/// <summary>The answer to a level save and to the hero's purchases; each fills only the fields that it needs.</summary>
public sealed class HeroRec : NetValue
{
    public int mId;
    public int mLevel;
    public int mNum;
    public int mValue;

    /// <summary>The highest map level that the server knows.</summary>
    public int mMaxLevel;
}
