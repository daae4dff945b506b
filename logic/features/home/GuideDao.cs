namespace Tavoro.Hotfix;

/// <summary>The tutorial.</summary>
public sealed class GuideDao : SectionDao<GuideDao, GuideData>
{
    /// <summary>Whether a step of the tutorial is running.</summary>
    public bool Guiding { get => GuideHooks.Instance.Guiding; set => GuideHooks.Instance.Guiding = value; }

    /// <summary>Whether a finger of the tutorial is on the screen.</summary>
    public bool HaveFinger => Guiding;

    public override void InitData() => GuideHooks.Instance.FormOpened += CheckGuide;

    /// <summary>Whether the player is to see the intro animation after the login; there is none yet.</summary>
    public bool CheckDh() => false;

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

    public override void RstData()
    {
        base.RstData();
        Guiding = false;
    }
}

/// <summary>The section of the login snapshot that <see cref="GuideDao"/> keeps.</summary>
public sealed class GuideData;
