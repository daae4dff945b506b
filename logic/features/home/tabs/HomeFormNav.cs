using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The five tabs of the home screen. The middle one toggles between the city and the bare battle.</summary>
sealed class HomeFormNav : HomeDisplay
{
    const UIFormId Middle = UIFormId.MainCityForm;

    /// <summary>The part of its way that the selection slides in a second.</summary>
    const float Speed = 15;

    /// <summary>What can be bought behind a tab, the most welcome first. One tab beckons: that of the first within reach.</summary>
    static readonly (UIFormId Page, Func<bool> CanBuy)[] Purchases =
    [
        (UIFormId.HeroForm, () => BattleDao.Instance.CanLearnSkill),
        (UIFormId.MercenaryForm, () => MercenaryDao.Instance.CanHire),
        (UIFormId.GodEquipForm, () => GodEquipDao.Instance.CanDig),
        (UIFormId.HeroForm, CanBuyLevel),
        (UIFormId.MercenaryForm, () => MercenaryDao.Instance.IsCanUpgrade()),
    ];

    readonly Node RectSelectImg;
    readonly Dictionary<UIFormId, HomeFormNavItem> navs = [];
    readonly Dictionary<UIFormId, HomeFormNavItem2> nav2s = [];
    UIFormId currFormId = Middle;

    public HomeFormNav(Node node)
    {
        RectSelectImg = node.Find("Select");
        foreach (var (index, page) in UiManager.Instance.HomeNavUIForms.Index())
        {
            navs[page] = new(node.Find($"Buttons2/Button{index + 1}")) { callback = OnBottomButton };
            nav2s[page] = new(node.Find($"Buttons/Button{index + 1}")) { callback = OnBottomButton };
            navs[page].SetData(page);
            nav2s[page].SetData(page);
        }
    }

    static UiManager Forms => UiManager.Instance;

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_Home, CloseHomeItemForm, OnPageClosed);
        events.On<Link>(EventId_Home, HomeOpenForm, link => OnBottomButton(link.uiFormId, link.data));
        events.On<int>(EventId_System, SystemOpen, id => navs.GetValueOrDefault((UIFormId)id)?.UpdateSystemOpen());
        events.On(EventId_System, RefreshMainCityBtnStatus, navs[Middle].UpdateSystemOpen);
        events.On(EventId_RefreshMoney, Beckon);
        events.On(EventId_Home, HomeFlyGodEnd, Beckon);
        events.On(EventId_User, HeroUpgrade, Beckon);

        // Not only the tab closes the city: a fight does too.
        events.On(UIEventType.ShowFormSuccess, ShowWay);
        events.On(EventId_CloseForm, ShowWay);

        foreach (var tab in navs.Values) tab.UpdateSystemOpen();
        Select(Middle);
        ShowWay();
    }

    public override void OnUpdate(float elapseSeconds)
    {
        var (tab, place, part) = (navs[currFormId], RectSelectImg.Position, Math.Min(elapseSeconds * Speed, 1));
        RectSelectImg.Position = place with { X = float.Lerp(place.X, tab.Node.Position.X, part) };
        RectSelectImg.Alpha = tab.Mark;
    }

    // By the time of this news, another tab may have been tapped.
    void OnPageClosed()
    {
        if (!Forms.IsOpenOrLoading(currFormId)) Select(Middle);
    }

    // A dialog that is on its way would end up below the city, with the city over its close button and itself over the tabs.
    void OnBottomButton(UIFormId nextFormId)
    {
        if (nextFormId != Middle || GameEntry.UI is not { IsLoadingAnyUIForm: true }) OnBottomButton(nextFormId, null);
    }

    void OnBottomButton(UIFormId nextFormId, object? userData)
    {
        if (!navs.ContainsKey(nextFormId)) return;

        if (!SystemDao.Instance.SystemIsOpen(nextFormId, showTips: true)) Refuse(nextFormId);
        else if (nextFormId != currFormId) SwitchPage(nextFormId, userData);
        else if (nextFormId == Middle) ToggleCity(userData);
    }

    // A feature that is withheld gives no tip, as its buttons are hidden everywhere else. A tab can't be.
    void Refuse(UIFormId page)
    {
        navs[page].RattleLock();
        if (!SystemDao.Instance.SystemIsShow((int)page)) Forms.ShowTips("敬请期待");
    }

    void SwitchPage(UIFormId page, object? userData)
    {
        // One panel covers another, but not the city.
        var (former, isCovered) = (currFormId, currFormId != Middle && page != Middle);
        if (!isCovered) Forms.CloseFormIfOpen(former);
        Select(page);
        Forms.ShowForm(page, userData);
        if (isCovered) Forms.CloseBehind(former, page, inAnyCase: true);
    }

    void ToggleCity(object? userData)
    {
        if (Forms.HasForm(Middle)) Forms.CloseForm(Middle);
        else Forms.ShowForm(Middle, userData);

        // A double click would lead there and back.
        navs[Middle].Node.SwallowTaps(TapGuard.Usual);
    }

    /// <summary>Lets the middle tab say where it leads: to the city, or from there back to the battle.</summary>
    void ShowWay() => navs[Middle].ChangeBtnImg(selected: !Forms.HasForm(Middle));

    void Select(UIFormId page)
    {
        SetBottomBtnState(currFormId, select: false);
        currFormId = page;
        SetBottomBtnState(page, select: true);
        Beckon();
    }

    void SetBottomBtnState(UIFormId formId, bool select)
    {
        navs[formId].UpdateSelect(select);
        nav2s[formId].UpdateSelect(select);
    }

    static bool CanBuyLevel()
    {
        var user = UserDao.Instance;
        return user.UserData.mRoleLevel < ParamDao.Instance.HeroMaxLevel && user.IsMoreMoney(user.UpgradeCost(1));
    }

    void Beckon()
    {
        var (inviting, _) = Purchases.FirstOrDefault(offer => offer.Page != currFormId && !navs[offer.Page].IsLocked && offer.CanBuy());
        foreach (var (page, tab) in navs) tab.Beckon(page == inviting);
    }
}
