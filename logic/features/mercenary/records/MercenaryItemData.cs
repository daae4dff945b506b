namespace Tavoro.Hotfix;

/// <summary>One mercenary. The fields are what the server keeps and sends.</summary>
public sealed partial class MercenaryItemData
{
    /// <summary>The row of the mercenary table.</summary>
    public int mConfigId;

    /// <summary>0 until it is hired, and again after a relive.</summary>
    public int mLevel;

    /// <summary>How many skills it has learned. One works only while the level that it needs is held.</summary>
    public int mSkillLevel;

    /// <summary>The present tier, and the highest that it has held.</summary>
    public int mReincarnation, mMaxReincarnation;

    /// <summary>0 until the reward of its story is claimed.</summary>
    public int mReceive;

    /// <summary>It has been hired, in this life of the hero or an earlier one.</summary>
    public bool mIsUnlock;

    /// <summary>When the aura for its third reincarnation is complete, in milliseconds since 1970; 0 before the wait begins.</summary>
    public long mThreeSkillTimestamp;

    /// <summary>The skill of the third reincarnation, 0 for none, and its grade from 0.</summary>
    public int mThreeSkillId, mThreeSkillLevel;

    /// <summary>The skill that was drawn anew and waits for the player's choice, 0 for none, and its grade.</summary>
    public int mNewThreeSkillId, mNewThreeSkillLevel;

    /// <summary>How often that skill was drawn anew today.</summary>
    public int mThreeSkillRefreshCount;

    /// <summary>Whether its story's reward waits.</summary>
    public bool HasUnreadStory => mIsUnlock && mReceive == 0;

    /// <summary>Whether its next step is its first third reincarnation, which gold does not buy.</summary>
    public bool AwaitsThree =>
        mLevel == MercenaryRules.TopLevel && mReincarnation == MercenaryRules.ThirdTier - 1 && mMaxReincarnation < MercenaryRules.ThirdTier;

    /// <summary>Moves it to a tier and a level; its highest tier follows.</summary>
    public void StandAt(int tier, int level)
    {
        mReincarnation = tier;
        mLevel = level;
        mMaxReincarnation = Math.Max(mMaxReincarnation, tier);
    }

    /// <summary>Ends the choice between the present skill of the third reincarnation and the one that was drawn anew.</summary>
    public void SettleThreeSkill(bool takesNew)
    {
        if (takesNew)
        {
            mThreeSkillId = mNewThreeSkillId;
            mThreeSkillLevel = mNewThreeSkillLevel;
        }

        mNewThreeSkillId = 0;
        mNewThreeSkillLevel = 0;
    }
}
