namespace Tavoro.Hotfix;

/// <summary>How far the player has come, as a login or a relive brings it. The battle changes it in place.</summary>
public sealed class BattleData
{
    /// <summary>The level being fought, from 1.</summary>
    public int mMapLevel;

    /// <summary>The enemy's place within the level, from 1; the last place is the boss's.</summary>
    public int mSmallStage;

    /// <summary>The highest level ever reached.</summary>
    public int mMaxMapLevel;

    public List<SkillItemData> mSkillItemDatas = [];
    public List<SSkillItemData> mSSkillItemDatas = [];

    /// <summary>The talent points that relives have granted so far.</summary>
    public int mGetTalentNum;

    public int mReliveNum;
}
