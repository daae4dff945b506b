/*
 * Decides from an entrance's id whether the home screen offers it, whether it is shown locked, and
 * what a tap on it opens. IsOffered combines the state of the feature, the state of the activity
 * and the review area, while Enter handles the special cases and leaves the others to FormOf.
 * Enter does not ask IsOffered again. Nothing is stored here: each call reads the current state
 * from the stores, so a caller has to ask anew after a change.
 */
using static Tavoro.Hotfix.EnumHomeFormButton;

namespace Tavoro.Hotfix;

/// <summary>
/// When the home screen offers each entrance, and where it leads. Its place and look are its row of ActivityEnterInfo.
/// One without a rule here has the id of the feature with which it opens, and of the form to which it leads.
/// </summary>
static class Entrances
{
    /// <summary>
    /// These ids have no member in EnumHomeFormButton. They must be constants, since the switches
    /// below use them as patterns.
    /// </summary>
    const EnumHomeFormButton WorldBoss = (EnumHomeFormButton)32200, SealedBoss = (EnumHomeFormButton)32201;
    const EnumHomeFormButton Tower = (EnumHomeFormButton)32400, Delivery = (EnumHomeFormButton)32500;

    /// <summary>
    /// One open activity of these four is enough to offer the merge entrance. Each has the same
    /// number as its feature, hence the cast to int.
    /// </summary>
    static readonly EnumSystemId[] MergeActivities =
        [EnumSystemId.MergeServerSignin, EnumSystemId.MergeServerContinuous, EnumSystemId.MergeServerAccruing, EnumSystemId.MergeServerLevel];

    static ActivityDao Activities => ActivityDao.Instance;

    static UiManager Forms => UiManager.Instance;

    /// <summary>
    /// Works in both directions: the review area opens the main group, gift bags, welfare and the
    /// activity hub even while their features are closed, but hides the seven days and the
    /// festival.
    /// </summary>
    static bool IsReview => Tool.IsReviewAreaId;

    /// <summary>The left side waits for the privilege cards.</summary>
    public static bool IsMainGroupOpen => IsOpenOrReview(EnumSystemId.VipCardForm);

    /// <summary>
    /// An id without an arm is read as a feature id, so 30501 is offered once feature 30501 is
    /// open. The mall is offered even while closed, and IsLocked then marks it. Entrance 32200
    /// gives way while 32201 is active, so the two bosses do not appear together.
    /// </summary>
    public static bool IsOffered(int id) => (EnumHomeFormButton)id switch
    {
        CardButton => true,
        RankingButton => IsOpen(EnumSystemId.RushRankingForm) && IsActive(RankingButton),
        SevenDayButton => IsOpen(EnumSystemId.SevenDay) && IsActive(SevenDayButton) && !IsReview,
        FirstButton => IsOpen(EnumSystemId.FirstRecharge) && FirstRechargeDao.Instance.IsOpen(),
        GiftbagButton => IsOpenOrReview(EnumSystemId.PushGiftBagForm) && (IsReview || PushGiftbagDao.Instance.GetActivityStatus()),
        CrossServerLeague => IsOpen(EnumSystemId.CrossServerLeague) && LeagueForm() != null,
        FestivalButton => IsOpen(EnumSystemId.FestivalForm) && IsActive(FestivalButton) && !IsReview,
        VIPSystemButton => IsOpen(EnumSystemId.VIPSystem) && UserDao.Instance.IsVipABTest(),
        MergeServer => MergeActivities.Any(id => Activities.IsOpen((int)id)),
        EveryDayButton => IsOpen(EnumSystemId.EveryDayRechargeForm) && IsActive(EveryDayButton),

        MallButton => true,
        WelfareButton => IsOpenOrReview(EnumSystemId.WelfareForm),
        ActivityButton => IsOpenOrReview(EnumSystemId.WonderfulActivity),
        AdBoxButton => IsOpen(EnumSystemId.BattleBoxAdForm) && AdDao.Instance.GetLeftCount(BattleBoxDao.AdvertBoxPlace) > 0,
        Delivery => IsOpen(EnumSystemId.PropsDelivery) && Activities.IsOpen(PropsDeliveryDao.Activity),
        PlayActivitiesButton => IsOpen(EnumSystemId.GameModes) && Activities.GetExtActivityEnter(ActivityDao.FoldingQueue).Count > 0,

        ActiveTaskButton => IsOpen(EnumSystemId.ActiveTaskForm),

        MiniGameButton => MiniGameDao.Instance.MiniGamePlayable(),
        Tower => IsOpen(EnumSystemId.DragonTower),
        SealedBoss => IsOpen(EnumSystemId.WorldBossBig) && IsActive(SealedBoss),
        WorldBoss => IsOpen(EnumSystemId.WorldBossSmall) && IsActive(WorldBoss) && !IsActive(SealedBoss),
        _ => IsOpen((EnumSystemId)id),
    };

    /// <summary>Whether an entrance that is offered from the start is still closed.</summary>
    public static bool IsLocked(int id) => (EnumHomeFormButton)id == MallButton && !IsOpen(EnumSystemId.Mall);

    /// <summary>
    /// Special cases come first and the general arm last, because that one takes whatever has a
    /// form. An id for which FormOf gives null does nothing.
    /// </summary>
    public static void Enter(int id)
    {
        switch ((EnumHomeFormButton)id)
        {
            case GiftbagButton:
                Forms.ShowGiftBagForm(0);
                break;
            // With a recent enough client the guard fails, and the tap falls to the general arm,
            // which opens MiniGameEntryForm.
            case MiniGameButton when LoginDao.Instance.CodeVersion < Constant.CodeVersion.MiniGame:
                OfferDownload();
                break;
            case FieldBossButton:
                Forms.ShowForm(UIFormId.FieldBossForm);
                break;
            case MallButton:
                // The mall's button is there before its feature opens, so the check is made at the
                // tap and tells the player why nothing opens.
                if (SystemDao.Instance.SystemIsOpen(EnumSystemId.Mall, showTips: true)) Forms.ShowMallForm();
                break;
            case VIPSystemButton:
                // Asks for fresh data before showing the form, without waiting for the answer.
                VipDao.Instance.SendData(VipDao.Pull);
                Forms.ShowForm(UIFormId.VIPForm, EnumSystemId.VIPSystem1);
                break;
            case var other when FormOf(other) is { } form:
                Forms.ShowForm(form);
                break;
        }
    }

    /// <summary>
    /// Without an arm the entrance's number is taken as the form's: 80100 becomes form 80100.
    /// Adding an entrance whose form has another number therefore needs an arm here.
    /// </summary>
    static UIFormId? FormOf(EnumHomeFormButton entrance) => entrance switch
    {
        ActivityButton => UIFormId.ActivityForm,
        SevenDayButton => UIFormId.SevenDayForm,
        RankingButton => UIFormId.RushRankingForm,
        WelfareButton => UIFormId.WelfareForm,
        FirstButton => UIFormId.FirstRechargeForm,
        ActiveTaskButton => UIFormId.ActiveTaskForm,
        CardButton => UIFormId.VIPCardForm,
        FestivalButton => UIFormId.FestivalForm,
        MiniGameButton => UIFormId.MiniGameEntryForm,
        CrossServerLeague => LeagueForm(),
        SealedBoss => UIFormId.WorldBoss,
        Tower => UIFormId.DragonTower,
        Delivery => UIFormId.PropsDeliveryForm,
        _ => (UIFormId)entrance,
    };

    /// <summary>
    /// Null for any other status, which both hides the entrance in IsOffered and leaves a tap
    /// without effect in Enter.
    /// </summary>
    static UIFormId? LeagueForm() => CrossServerLeagueDao.Instance.Status switch
    {
        EnumCrossServerLeagueStatus.NoJoin => UIFormId.CrossServerLeagueEnterForm,
        EnumCrossServerLeagueStatus.Join => UIFormId.CrossServerLeagueInfoForm,
        _ => null,
    };

    static void OfferDownload() =>
        Forms.ShowCustomTipsForm(null, "  当前版本较低\n点击下方的【下载】按钮下载最新版本体验", new("取消", null), new("下载", Download));

    internal static void Download()
    {
        WebPage.Open(GameEntry.GmConfig.DownloadUrl);
        GMDebug.Log($"DownloadApp:{GameEntry.GmConfig.DownloadUrl}");
    }

    static bool IsOpen(EnumSystemId feature) => SystemDao.Instance.SystemIsOpen(feature);

    static bool IsOpenOrReview(EnumSystemId feature) => IsOpen(feature) || IsReview;

    static bool IsActive(EnumHomeFormButton entrance) => Activities.GetActivityEnterState((int)entrance);
}
