using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The tutorial: which guides the player has done, when one starts, and its way from step to step.</summary>
public sealed partial class GuideDao : SectionDao<GuideDao, GuideData>
{
    /// <summary>Beyond the first of these highest levels every guide counts as done; beyond the second no stage starts one.</summary>
    const int LastOpenMapLevel = 500, MaxGuideMapLevel = 501;

    const int FirstStep = 1;

    /// <summary>Whether a forced guide or a showcase is running.</summary>
    public bool Guiding { get => GuideHooks.Instance.Guiding; set => GuideHooks.Instance.Guiding = value; }

    /// <summary>Whether a finger of the tutorial is on the screen.</summary>
    public bool HaveFinger => Guiding || UnforceGuide.ShowFinger;

    static BattleData Battle => BattleDao.Instance.mBattleData;

    static UiManager UI => UiManager.Instance;

    public override void InitData()
    {
        GuideHooks.Instance.FormOpened += CheckGuide;
        Events.On(GuideEventType.GuideOpenForm, () => CheckFormOpen());
        Events.On(EventId_Guide, Constant.Notification.NextUnforceGuide, NextUnforceGuide);
    }

    public override void InitData(GuideData? section)
    {
        base.InitData(section);
        StopGuides();
        Record.mGuideItemData ??= [];
        Record.mSkipGuide |= Tool.IsReviewAreaId;
        foreach (var steps in GetGuideInfos().GroupBy(row => row.GuideType))
        {
            var guide = Record.mGuideItemData.FindLast(guide => guide.mID == steps.Key);
            if (guide is null) Record.mGuideItemData.Add(guide = new() { mID = steps.Key });
            Describe(guide, [.. steps]);
        }
    }

    public override void RstData()
    {
        base.RstData();
        StopGuides();
    }

    public static IReadOnlyList<GMGuideInfo> GetGuideInfos() => HotfixGameEntry.DataTable.All<GMGuideInfo>();

    public static GMGuideInfo? GetGuideInfo(int id) => HotfixGameEntry.DataTable.Find<GMGuideInfo>(id);

    public static GMGuideTalkInfo? GetGuideTalkInfo(int id) => HotfixGameEntry.DataTable.Find<GMGuideTalkInfo>(id);

    public static GMGuideIconInfo? GetGuideIconInfo(int id) => HotfixGameEntry.DataTable.Find<GMGuideIconInfo>(id);

    /// <summary>Whether the player is to see the intro after the login.</summary>
    public bool CheckDh() => Battle is { mMapLevel: 1, mMaxMapLevel: 1 } && Find(GuideTypes.FirstBlows) is not { mComplete: true };

    /// <summary>Whether a guide counts as done.</summary>
    public bool CheckGuideComplete(int guideType) => Battle.mMaxMapLevel > LastOpenMapLevel || Find(guideType) is { mComplete: true };

    public void SetGuiding(bool set) => Guiding = set;

    /// <summary>Marks a guide as done, here and on the server.</summary>
    public void CompleteGuide(int guideType)
    {
        if (Find(guideType) is not { } guide) return;

        guide.mComplete = true;
        Send(Command_PushGuideData, guide);
    }

    /// <summary>Marks a guide as done, and ends <see cref="Guiding"/>.</summary>
    public void PushGuideData(int guideType)
    {
        CompleteGuide(guideType);
        Guiding = false;
    }

    /// <summary>Claims the goods of a guide's first step.</summary>
    public void GiveGuideGoods(int guideId) => Send(Command_GuideGiveGoods, new GuideSendData { mGuideId = guideId });

    static GMGuideInfo[] StepsOf(int guideType) =>
        [.. GetGuideInfos().Where(row => row.GuideType == guideType).OrderBy(row => row.GuideIndex)];

    static void Describe(GuideItemData guide, GMGuideInfo[] steps)
    {
        var first = steps.First(step => step.GuideIndex == FirstStep);
        guide.mGuideIndex = FirstStep;
        guide.mForce = first.ForceGuide;
        guide.mOpenFormCheckId = first.OpenFormTriggerId;
        if (first.TriggerFormId > 0) guide.mFormAsset = UIExtension.AssetOf((UIFormId)first.TriggerFormId);
        if (first.TriggerMapLevel.Split('|') is [var operation, var stage])
        {
            guide.mOperation = operation;
            guide.mStage = stage;
        }

        guide.mGuideItemInfos =
            [.. steps.Select(step => new GuideItemInfo { mIndex = step.GuideIndex, mFormId = step.TriggerFormId, mTalkId = step.TalkId })];
    }

    GuideItemData? Find(int guideType) => Record.mGuideItemData.Find(guide => guide.mID == guideType);
}
