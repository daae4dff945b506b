namespace Tavoro.Hotfix;

/// <summary>The guides that the code treats in a way of their own, by their type.</summary>
public static class GuideTypes
{
    public const int FirstBlows = 1, HeroLevel = 2, HeroSkill = 3, Tasks = 5, Mercenary = 9, Boss = 10, MercenaryGear = 13, Drop = 16;
    public const int Entrances = 17, ShadowSkill = 22, Guild = 23, Critical = 24, SkyTree = 26, FieldBoss = 31;
}

/// <summary>A running guide.</summary>
/// <param name="steps">Its rows, in their order.</param>
sealed class GuideInfo(GMGuideInfo[] steps)
{
    /// <summary>The step that was loaded last.</summary>
    public GMGuideInfo Step { get; private set; } = steps[0];

    /// <summary>The step that shows next, from 1.</summary>
    public int guideIndex { get; set; } = 1;

    public int guideType => Step.GuideType;

    public int maxGuideIndex => steps.Length;

    /// <summary>The form of the step after the loaded one; 0 at the last.</summary>
    public int NextFormId => steps.ElementAtOrDefault(Step.GuideIndex)?.TriggerFormId ?? 0;

    /// <summary>Whether the loaded step is over, and its press did more than lead to the form of the next.</summary>
    public bool HasActed => guideIndex > Step.GuideIndex && Step.RectPath.Length > 0 && NextFormId == Step.TriggerFormId;

    /// <summary>Makes the step that shows next the loaded one, and says whether it plays on another form than the one before.</summary>
    public bool Load()
    {
        var formBefore = Step.TriggerFormId;
        Step = steps[guideIndex - 1];
        return formBefore != 0 && Step.TriggerFormId != 0 && Step.TriggerFormId != formBefore;
    }
}

/// <summary>What the tutorial's form shows: a step, its lines of talk, and the control to press unless it is only talk.</summary>
public sealed record GuideUIInfo(GMGuideInfo Step, IReadOnlyList<int> talks, Node? guideObj)
{
    /// <summary>Whether a press on the control has closed the form, which then could not report it.</summary>
    public bool IsPressed { get; set; }
}
