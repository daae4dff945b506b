/*
 * Shows one selected treasure above two pages, of which one is open at a time: the list and the
 * upgrade page. Both pages get this form and read Selected from it, so the selection is kept only
 * here. A change goes through ChangeSelect to OnSelect, which redraws the open page and then the
 * info area. Events from the treasure store lead to the same redraw, and OnRaised adds the
 * celebration.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The treasury: the selected treasure, above either the list of all of them or the page on which it is raised.</summary>
public sealed class ArtifactForm : UIBaseForm
{
    const int HelpId = 14;

    readonly Node info;
    readonly Nav nav;
    readonly ArtifactSelectForm selectPage;
    readonly ArtifactUpgradeForm upgradePage;

    public ArtifactForm(Node root)
    {
        var content = root.Find("ContentNode");
        (info, nav) = (content.Find("InfoNode"), new(content.Find("BottomNav")));
        (selectPage, upgradePage) = (new(content.Find("SelectNode"), this), new(content.Find("UpgradeNode"), this));
    }

    /// <summary>The treasure that is shown.</summary>
    public ArtifactData Selected { get; private set; } = Treasures[0];

    /// <summary>
    /// Must hold an entry before the form is constructed: Selected starts as the first one, and
    /// stepping takes a remainder by the count.
    /// </summary>
    static IReadOnlyList<ArtifactData> Treasures => ArtifactDao.Instance.ArtifactDataList;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        _ = new Help(Node.Find("ContentNode/Help"), HelpId);
        nav.SetData(OnClickNav, new(EnumSystemId.ArtifactSelect), new(EnumSystemId.ArtifactUpgrade));
        info.OnClick("ModelNode/LeftBtn", () => ChangeSelect(isLeft: true));
        info.OnClick("ModelNode/RightBtn", () => ChangeSelect(isLeft: false));
        info.OnClick("StatusNode/UpgradeButtonNode/GetButton", () => nav.OnClick(EnumSystemId.ArtifactUpgrade));
        info.OnClick("StatusNode/UpgradeButtonNode/UpgradeButton", () => nav.OnClick(EnumSystemId.ArtifactUpgrade));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Artifact, ArtifactRefreshAll, OnSelect);
        Events.On<ArtifactData>(EventId_Artifact, ArtifactRefresh, OnRaised);
        nav.OnClick(EnumSystemId.ArtifactSelect);
        OnSelect();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        selectPage.CloseForm();
        upgradePage.CloseForm();
    }

    /// <summary>Selects a treasure; an id that is none changes nothing.</summary>
    public void ChangeSelect(int id)
    {
        Selected = ArtifactDao.Instance.GetArtifactData(id) ?? Selected;
        OnSelect();
    }

    /// <summary>
    /// Steps to the neighbour and wraps at both ends. Adding the count before the remainder keeps
    /// the index from going negative: of 5 treasures, left from index 0 gives (-1 + 5) % 5 = 4, and
    /// right from 4 gives (5 + 5) % 5 = 0.
    /// </summary>
    void ChangeSelect(bool isLeft)
    {
        var index = Treasures.TakeWhile(treasure => treasure != Selected).Count() + (isLeft ? -1 : 1);
        ChangeSelect(Treasures[(index + Treasures.Count) % Treasures.Count].mId);
    }

    void OnClickNav(EnumSystemId page)
    {
        var isUpgrade = page == EnumSystemId.ArtifactUpgrade;
        selectPage.Show(!isUpgrade);
        upgradePage.Show(isUpgrade);
        // The arrows serve the upgrade page, where there is no list to tap; the button below leads
        // to that page, so it shows only on the list.
        info.Find("ModelNode/LeftBtn").Active = info.Find("ModelNode/RightBtn").Active = isUpgrade;
        info.SetActive("StatusNode/UpgradeButtonNode", !isUpgrade);
    }

    void OnRaised(ArtifactData treasure)
    {
        OnSelect();
        // The redraw above comes first because the list shows the raised treasure even when
        // another is selected; only the celebration depends on the selection.
        if (treasure != Selected) return;

        // Level 1 means just activated: the window of the new article comes up and receives the
        // effect as its callback. Later levels, or a treasure without an article, play it at once.
        if (treasure.mLevel == 1 && ArticleDao.Instance.GetArticleInfo(treasure.mId) is { } article)
            GodEquipGetFrom.Show(new(article.Name, article.Icon, article.Quality), ShowRaised);
        else ShowRaised();
    }

    void ShowRaised() => FxDao.Instance.PlayUpgrade(info.Find("ModelNode/Model"), Selected.mQuality);

    void OnSelect()
    {
        // A closed page can be skipped, since it redraws itself in OpenForm.
        if (upgradePage.isOpen) upgradePage.RefreshUI();
        if (selectPage.isOpen) selectPage.RefreshSelect();

        var level = Selected.mLevel;
        info.ShowTreasure(Selected, "ModelNode/Model/Icon", "StatusNode/Name", "ModelNode/Quality");
        info.SetText("StatusNode/Level", level == 0 ? "未激活" : $"lv.{Selected.LevelText(level)}");
        info.SetText("StatusNode/Property", Selected.PropertyLines(level));
        info.SetActive("StatusNode/UpgradeButtonNode/GetButton", level == 0);
        // At the highest level there is no next price, so neither button shows.
        info.SetActive("StatusNode/UpgradeButtonNode/UpgradeButton", level > 0 && Selected.NextPrice.Count > 0);
    }
}
