namespace Tavoro.Hotfix;

// What starts a guide: a form that opens, a stage of the battle, or a feature that asks for it.
public sealed partial class GuideDao
{
    const int RunsOnce = 1;
    const float SkyTreeDelay = 0.1f;

    bool IsOff => Record.mSkipGuide || GuideHooks.Instance.IsHeldBack;

    /// <summary>Starts the guide that waits for this form to open. It is reported as done beforehand.</summary>
    public void CheckGuide(string formAsset)
    {
        if (!GuideHooks.Instance.IsHeldBack && formAsset == UIExtension.AssetOf(UIFormId.FieldBossForm))
            FieldBossDao.Instance.IsGuide = Guiding || Record.mSkipGuide;
        if (IsOff || Guiding || formAsset == UIExtension.AssetOf(UIFormId.HomeForm)) return;
        if (Record.mGuideItemData.Find(guide => guide.mFormAsset == formAsset && !guide.mComplete) is not { } guide) return;
        if (!string.IsNullOrEmpty(guide.mStage) && !(Battle.mMapLevel >= GuideStage.Parse(guide.mStage)?.Level)) return;

        CompleteGuide(guide.mID);
        Timers.After(Scope.Session, guide.mID == GuideTypes.SkyTree ? SkyTreeDelay : 0, () => StartGuide(guide, UI.GetUIForm(formAsset)));
    }

    /// <summary>Starts the guide of a stage, named by its level and by 0 for its start or 1 for its boss.</summary>
    public void CheckStageGuide(string stage)
    {
        if (IsOff || !Foreground.IsFree || Battle.mMaxMapLevel > MaxGuideMapLevel || GuideStage.Parse(stage) is not { } now) return;
        if (Record.mGuideItemData.Find(guide => IsDue(guide, now)) is not { mOpenFormCheckId: <= 0 } guide) return;

        if (guide.mID == GuideTypes.Entrances) CompleteGuide(guide.mID);
        if (guide.mID != GuideTypes.Boss) UI.CloseAllFormOutsideDefaultGroup();
        StartGuide(guide, UI.GetUIFormById(UIFormId.HomeForm));
    }

    /// <summary>Starts the guide that a row of the table belongs to, in place of one that is running.</summary>
    public void CheckSpecialGuide(int guideId)
    {
        if (IsOff || GetGuideInfo(guideId) is not { } row || Find(row.GuideType) is not { } guide) return;
        if ((guide.mComplete && row.Repeat == RunsOnce) || UI.GetUIFormById(UIFormId.HomeForm) is not { } home) return;

        // The end is not announced: the pop-ups would come between the two guides.
        if (Guiding && guideInfo is { } running) PushGuideData(running.guideType);
        if (guide.mID == GuideTypes.Critical) CompleteGuide(guide.mID);
        StartGuide(guide, home);
    }

    bool IsDue(GuideItemData guide, GuideStage now) =>
        !guide.mComplete && GuideStage.Parse(guide.mStage) is { } trigger && now.Meets(guide.mOperation, trigger)
        && (guide.mForce || unforceGuide is null) && IsTimely(guide.mID);

    /// <summary>Whether a guide tells the player something that he has not found out by himself, and can do.</summary>
    static bool IsTimely(int guideType) => guideType switch
    {
        GuideTypes.HeroLevel => UserDao.Instance.UserData.mRoleLevel == 1 && Battle.mReliveNum == 0,
        GuideTypes.HeroSkill => IsWithinReach(HeroSkillType.HeroSkill1),
        GuideTypes.ShadowSkill => IsWithinReach(HeroSkillType.HeroSkill6) && UserDao.Instance.CanAfford(PriceOf(HeroSkillType.HeroSkill6)),
        GuideTypes.Tasks => TaskDao.Instance.AwaitsFirstClaim,
        _ => true,
    };

    static bool IsWithinReach(HeroSkillType skill) => !BattleDao.Instance.IsSkillUnlock(skill)
        && UserDao.Instance.UserData.mRoleLevel >= BattleDao.Instance.SkillUnlockByID((int)skill);

    static BigNum PriceOf(HeroSkillType skill) => BattleDao.Instance.SkillUpgradeCost((int)skill, 0, 1);
}
