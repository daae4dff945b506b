namespace Tavoro.Hotfix;

/// <summary>The tutorial.</summary>
public sealed class GuideDao : BaseDao<GuideDao>
{
    /// <summary>Whether a step of the tutorial is running.</summary>
    public bool Guiding { get; set; }

    /// <summary>Whether the player is brand new, so that the login shows the intro animation.</summary>
    public bool CheckDh() => BattleDao.Instance.mBattleData is { mMapLevel: 1, mMaxMapLevel: 1 };

    /// <summary>Starts the guide that waits for this form to open; there are none yet.</summary>
    public void CheckGuide(string formAsset)
    {
    }

    /// <summary>Starts a guide outside the tutorial's main line; there are none yet.</summary>
    public void CheckSpecialGuide(int guideId)
    {
    }

    /// <summary>Starts the guide of a stage, named by its level and by 0 for its start or 1 for its boss; there are none yet.</summary>
    public void CheckStageGuide(string stage)
    {
    }

    public override void RstData() => Guiding = false;
}
