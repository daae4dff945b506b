/*
 * Puts a button on each building of a scrolling layout and turns a tap, or a feature id in the
 * opening data, into entering that feature. The constructor makes the items once; OnOpen decides
 * which are shown and subscribes to unlock, activity and tutorial events, while OnUpdate moves two
 * backgrounds along with the scroll. Taps and links both pass through OnClick, which checks the
 * unlock before it calls Enter. Lock and red dot are left to MainCityItem.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// The city, whose buildings lead to features. The middle tab opens and closes it; told a feature's id, it enters that at once.
/// </summary>
public sealed class MainCityForm : UIBaseForm
{
    const float FadeInSeconds = 0.2f;
    const float FarSlowness = 5, MiddleSlowness = 2.5f;

    /// <summary>How far the city is scrolled at first, and for the tutorials of the guild and of the sky tree.</summary>
    const float FirstView = 240, GuildView = 580, SkyTreeView = 0;

    /// <summary>The achievements have no building; links to them lead to the milestones.</summary>
    const EnumSystemId Achievements = (EnumSystemId)50901;

    /// <summary>Each building's feature, its place in the layout, and the name by which the tutorial finds it there.</summary>
    static readonly (EnumSystemId Feature, string Place, string Name)[] Buildings =
    [
        (EnumSystemId.Friend, "haoyou", "Friend"),
        (EnumSystemId.Notice, "gonggao", "Notice"),
        (EnumSystemId.Talent, "tianfu", "Talent"),
        (EnumSystemId.Rank, "paihangbang", "Rank"),
        (EnumSystemId.DragonTower, "wujinzhita", "DragonTower"),
        (EnumSystemId.Museum, "yuanguchenlieting", "Museum"),
        (EnumSystemId.MilepostForm, "lichengbei", "Milepost"),
        (EnumSystemId.Union, "gonghui", "Guild"),
        (EnumSystemId.Pet, "chongwu", "Pet"),
        (EnumSystemId.Mall, "shangdian", "Shop"),
        (EnumSystemId.GameCenter, "xiaoyouxirukou", "GameCenter"),
        (EnumSystemId.WorldBossSmall, "Bosscangjing", "WorldBossSmall"),
        (EnumSystemId.WorldBossBig, "Bosscangjing", "WorldBossBig"),
        (EnumSystemId.SkyTree, "tiankongzhishu", "SkyTree"),
        (EnumSystemId.Artifact, "baowuku", "Artifact"),
    ];

    readonly ScrollView MainCityScrollRect;
    readonly Node FarBg, MiddleBg;
    /// <summary>
    /// Keyed by feature, so each may stand only once in Buildings: a second entry would replace the
    /// first here while both nodes stayed in the layout. Features without a building, such as
    /// Achievements, are missing, hence the lookups that allow for null.
    /// </summary>
    readonly Dictionary<EnumSystemId, MainCityItem> items = [];

    public MainCityForm(Node root)
    {
        MainCityScrollRect = root.Find<ScrollView>("ContentNode/Scroll View");
        (FarBg, MiddleBg) = (root.Find("BgNode/FarBg"), root.Find("BgNode/MiddleBg"));
        foreach (var (feature, place, name) in Buildings)
        {
            var building = Layouts.Instantiate("Home/MainCityItem", MainCityScrollRect.Content.Find($"armatureName/{place}"));
            building.Name = name;
            items[feature] = new(building) { callback = OnClick };
            items[feature].SetData(feature);
        }
    }

    public override bool TakesBattlePlace => true;

    protected override FormEntrance Entrance => FormEntrance.None;

    static UiManager Forms => UiManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        // Done here and not in OnOpen, which leaves the scroll position alone unless a tutorial
        // event moves it.
        ScrollTo(FirstView);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        StayBelowDialogs();
        SoundExtension.PlaySound(SceneMusic.City);
        Node.Alpha = 0;
        Node.FadeTo(1, FadeInSeconds);

        ShowBuildings();
        // Ids without a building are ignored. UpdateSystemOpen itself pushes
        // RefreshMainCityBtnStatus, not SystemOpen, so it doesn't set off this handler again.
        Events.On<int>(EventId_System, SystemOpen, id => items.GetValueOrDefault((EnumSystemId)id)?.UpdateSystemOpen());
        Events.On(ActivityEventType.RefreshActivityEnter, ShowBuildings);
        Events.On(GuideEventType.MainCityUnion, () => ScrollTo(GuildView));
        Events.On(GuideEventType.MainCityFlyTree, () => ScrollTo(SkyTreeView));
        // Only a positive id is followed, and it is treated like a tap, so a locked feature is not
        // entered. 50901 has no item here, yet once unlocked it reaches the milestones through
        // Enter.
        if (Link.DataOf<int>(userData) is > 0 and var feature) OnClick((EnumSystemId)feature);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // The backgrounds lag behind the content to give depth: at a scroll of 240 the far one
        // moves 48 and the middle one 96.
        var scrolled = MainCityScrollRect.Content.AnchoredPosition.Y;
        FarBg.AnchoredPosition = new(0, scrolled / FarSlowness);
        MiddleBg.AnchoredPosition = new(0, scrolled / MiddleSlowness);
    }

    // It has no button of its own: its tab closes it.
    public override bool OnEscape()
    {
        // While a tutorial is guiding, the key does nothing, but the method still returns true.
        if (!GuideHooks.Instance.Guiding) GMNotification.Push(this, EventId_Home, HomeOpenForm, new Link(UIFormId.MainCityForm));
        return true;
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        SceneMusic.Resume(isShutdown);
    }

    static bool IsActive(EnumSystemId worldBoss) => ActivityDao.Instance.GetActivityEnterState((int)worldBoss);

    // The two world bosses take turns at one place.
    static bool IsShown(EnumSystemId feature) => feature switch
    {
        EnumSystemId.Friend or EnumSystemId.Rank or EnumSystemId.Union => !Tool.IsReviewAreaId,
        EnumSystemId.WorldBossBig => IsActive(EnumSystemId.WorldBossBig),
        EnumSystemId.WorldBossSmall => !IsActive(EnumSystemId.WorldBossBig),
        _ => true,
    };

    /// <summary>
    /// Doesn't check the unlock itself; OnClick has done so. A feature without a case of its own is
    /// opened by its id.
    /// </summary>
    static void Enter(EnumSystemId feature)
    {
        switch (feature)
        {
            case EnumSystemId.Union:
                Forms.OnGotoForm(UIFormId.UnionForm);
                break;
            case EnumSystemId.WorldBossSmall or EnumSystemId.WorldBossBig:
                // Either boss leads to the same form. The small boss's button also shows when
                // neither is active, and a tap on it then ends in the tip.
                if (IsActive(EnumSystemId.WorldBossSmall) || IsActive(EnumSystemId.WorldBossBig)) Forms.ShowForm(UIFormId.WorldBoss);
                else Forms.ShowTips("敬请期待");
                break;
            case Achievements:
                Forms.OnGotoForm(UIFormId.MilepostForm);
                break;
            case EnumSystemId.Notice:
                NoticeDao.Instance.OpenNotice();
                break;
            default:
                Forms.ShowForm(feature);
                break;
        }
    }

    void OnClick(EnumSystemId feature)
    {
        // SystemIsOpen is asked to show its tip for a locked feature; the shaking lock comes on
        // top, if the feature has a building.
        if (SystemDao.Instance.SystemIsOpen(feature, showTips: true)) Enter(feature);
        else items.GetValueOrDefault(feature)?.RattleLock();
    }

    void ShowBuildings()
    {
        // Hidden buildings keep their item, so a later refresh only has to switch the node on
        // again.
        foreach (var (feature, item) in items) item.Node.Active = IsShown(feature);
    }

    void ScrollTo(float distance) => MainCityScrollRect.JumpTo(new(0, distance));

    // Below the city a dialog would lie with its close button covered, and itself over the tabs.
    void StayBelowDialogs()
    {
        var dialogs = GameEntry.UI.GetAllLoadedUIForms().Where(form => form.UIGroup == UIForm.UIGroup && form != UIForm);
        // Each refocus brings a form to the front of its group, so going by ascending serial id
        // keeps the dialogs in order: 4, then 7 leaves 7 on top. OrderBy also reads the whole list
        // before the first refocus reorders the group.
        foreach (var form in dialogs.OrderBy(form => form.SerialId)) GameEntry.UI.RefocusUIForm(form);
    }
}
