namespace Tavoro.Hotfix;

/// <summary>The section of the login snapshot that <see cref="GuideDao"/> keeps.</summary>
public sealed class GuideData
{
    public List<GuideItemData> mGuideItemData = [];

    /// <summary>No guide ever starts for this player.</summary>
    public bool mSkipGuide;
}

/// <summary>The progress of one guide. All but its id and whether it is complete comes from the table.</summary>
public sealed class GuideItemData
{
    /// <summary>The guide's type.</summary>
    public int mID;

    public bool mComplete;

    /// <summary>The form whose opening starts it.</summary>
    public string? mFormAsset;

    /// <summary>The stage that starts it: a level, '_', and 0 for the level's start or 1 for its boss.</summary>
    public string? mStage;

    public List<GuideItemInfo> mGuideItemInfos = [];

    /// <summary>The step at which it starts.</summary>
    public int mGuideIndex;

    public bool mForce;

    /// <summary>Above 0: only its form starts it, from its stage on.</summary>
    public int mOpenFormCheckId;

    /// <summary>How the player's level is held against that of <see cref="mStage"/>.</summary>
    public string? mOperation;
}

/// <summary>A step of a guide, as the client lists it.</summary>
public sealed class GuideItemInfo
{
    public int mIndex;
    public int mFormId;
    public int mTalkId;
}

/// <summary>Tells the server that a guide has started, or was skipped at a step.</summary>
public sealed class GuideSendData
{
    /// <summary>A row of the table GuideInfo.</summary>
    public int mGuideId;

    public bool mSkipGuide;
}
