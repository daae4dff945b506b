using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The home of the pets: five pages below a panel that shows one of them.</summary>
public sealed class PetForm : UIBaseForm
{
    const int HelpId = 4, OnOpening = 1;

    readonly Nav mNav;
    readonly PetPanel panel;
    readonly PetPage[] pages;
    PetPage current;

    public PetForm(Node root)
    {
        var content = root.Find("ContentNode");
        (mNav, panel) = (new(content.Find("BottomNav")), new(root.Find("PetInfoNode")));
        pages =
        [
            current = new PetFightForm(content.Find("PetFightNode"), this),
            new PetIllustrationForm(content.Find("PetIllustrationNode"), this),
            new PetUpgradeForm(content.Find("PetUpgradeNode"), this),
            new PetAdvancedForm(content.Find("PetAdvanceNode"), this),
            new PetFeedForm(content.Find("PetFeedNode"), this),
        ];
    }

    /// <summary>The race on show; below 1 for none.</summary>
    public int RaceId { get; private set; }

    /// <summary>The pet on show; null for one that the player lacks.</summary>
    public PetItemData? petData => PetDao.Instance.GetPetItemDataByID(RaceId);

    /// <summary>The row of the pet on show, at its rank.</summary>
    public GMPetInfo? petInfo => PetDao.Instance.GetGMPetInfoByRaceID(RaceId);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        _ = new Help(Node.Find("ContentNode/Help"), HelpId);
        mNav.SetData(OnClickNav, pages.Select(page => new NavData(page.SystemId)));
        Node.OnClick("PetInfoNode/PetModelNode/LeftBtn", () => ChangeUpPetShow(isLeft: true));
        Node.OnClick("PetInfoNode/PetModelNode/RightBtn", () => ChangeUpPetShow(isLeft: false));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        PetDao.Instance.RefreshEggData(OnOpening);
        Events.Add(EventId_Pet, (_, e) => GMDebug.Log($"PetForm:{EventId_Pet}  {(e as GMEventArgs)?.EventType}"));
        Events.On(EventId_Pet, UpdateUI);
        RefreshTabs();
        mNav.OnClick(EnumSystemId.PetFight);

        // The GM tools open the form before its stage, when no tab answers.
        if (!current.isOpen) Show(pages[0]);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        foreach (var page in pages) page.Show(false);
    }

    /// <summary>Puts a race on show.</summary>
    public void SetPetData(int raceId) => panel.SetData(RaceId = raceId);

    /// <summary>Draws the panel and the open page anew.</summary>
    public void UpdateUI()
    {
        SetPetData(RaceId);
        RefreshTabs();
        current.RefreshUI();
    }

    /// <summary>Turns to the pet before or behind the one on show, on a page that has a row of them.</summary>
    public void ChangeUpPetShow(bool isLeft) => (current as PetGrowthPage)?.ChangeUpPetShow(isLeft);

    public void ShowNextArrow(bool show)
    {
        Node.SetActive("PetInfoNode/PetModelNode/LeftBtn", show);
        Node.SetActive("PetInfoNode/PetModelNode/RightBtn", show);
    }

    void RefreshTabs()
    {
        foreach (var page in pages.OfType<PetGrowthPage>()) page.RefreshRaces();
        mNav.UpdateButton();
    }

    void OnClickNav(EnumSystemId tab)
    {
        var page = pages.First(each => each.SystemId == tab);
        if (SystemDao.Instance.SystemIsOpen(tab)) Show(page);
        else if (page is not PetGrowthPage { IsEmpty: true }) UiManager.Instance.ShowTips(SystemDao.Instance.UnlockStr(tab));
        else if (tab == EnumSystemId.PetFeed) UiManager.Instance.ShowTips("SSR及以上品质宠物进阶后解锁");
        else if (tab == EnumSystemId.PetAdvanced) UiManager.Instance.ShowTips("拥有SSR及以上品质宠物后解锁");
    }

    void Show(PetPage chosen)
    {
        current = chosen;
        panel.Node.Active = chosen is not PetIllustrationForm;
        ShowNextArrow(chosen is PetGrowthPage);
        foreach (var page in pages) page.Show(page == chosen);
    }
}
