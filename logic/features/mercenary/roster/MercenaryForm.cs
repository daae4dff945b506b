/*
 * Runs the roster panel: totals and currencies on top, shortcuts to other features, and the list
 * of mercenaries. OnInit wires the clicks, while OnOpen subscribes to the events and then draws
 * everything once, so that later changes arrive as events. Gold is the exception: OnUpdate
 * compares it each frame and passes a change on to the counter, the rows and the one-key button.
 * The store carries out the one-key upgrade, and closing the panel stops it.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The mercenaries' panel under the battle: one row for each who is hired, and above them the next one to hire.</summary>
public sealed class MercenaryForm : UIBaseForm
{
    const int ThreeGuide = 27001;
    const float GuideDelay = 0.5f, PulseStrength = 0.2f, PulseSeconds = 0.4f;

    /// <summary>So many rows fill the low panel; below fewer stands a word about those to come.</summary>
    const int RowsInPanel = 3;

    readonly Node rtfRoot, tfThreeGuide;
    readonly HomePanel panel;
    readonly Text txtSumDps;
    readonly CurrencyCommon ccMoney, ccDiamond;
    readonly OneKeyButton btnOneKeyUpgrade;
    readonly MercenaryList list;
    /// <summary>
    /// The gold that was last drawn; OnUpdate does nothing while it equals the player's.
    /// </summary>
    BigNum shownMoney;
    /// <summary>
    /// Set by PointAtThree before the pointer shows, and read by FollowGuide when it is pressed.
    /// </summary>
    int guideMercenary;

    public MercenaryForm(Node root)
    {
        rtfRoot = root.Find("BottomNode/Mercenary");
        panel = new(rtfRoot, this);
        txtSumDps = rtfRoot.Find<Text>("TopImage/Damage/Text");
        ccMoney = new(rtfRoot.Find("TopImage/Money"), ArticleType.Money);
        ccDiamond = new(rtfRoot.Find("TopImage/Diamond"), ArticleType.Diamond);
        btnOneKeyUpgrade = new(rtfRoot.Find("TopImage2/OneKeyUpgrade"));
        list = new(rtfRoot.Find("MercenaryList"));
        tfThreeGuide = rtfRoot.Find("Guide/Three");
    }

    public override float PanelHeight => panel.Height;

    protected override FormEntrance Entrance => FormEntrance.Rise;

    static MercenaryDao Store => MercenaryDao.Instance;

    static SystemDao Features => SystemDao.Instance;

    static UiManager UI => UiManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        tfThreeGuide.OnClick("", FollowGuide);
        rtfRoot.OnClick("TopImage2/Equip", () => ShowFeature(UIFormId.MercenaryEquip, EnumSystemId.MercenaryEquipEquip));
        rtfRoot.OnClick("TopImage2/Mining", () => ShowFeature(UIFormId.Mining, EnumSystemId.Unkown));
        // Opens without the check that ShowFeature makes for the other two.
        rtfRoot.OnClick("TopImage2/Illustrated", () => UI.ShowForm(UIFormId.MercenaryEquip, EnumSystemId.MercenaryEquipIllustrated));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_RefreshMercenaryDPS, ShowSumDps);
        Events.On(EventId_MercenaryUpgradeLevel, () => txtSumDps.Node.Pulse(PulseStrength, PulseSeconds));
        Events.On(EventId_MercenaryUpgradeLevel, ShowHint);
        Events.On(EventId_System, SystemOpen, UpdateButtons);
        Events.On<int>(EventId_MercenaryThree, MercenaryThreeGuide, PointAtThree);
        // Hides a pointer left over from an earlier opening; only a new guide event shows it
        // again.
        tfThreeGuide.Active = false;
        ccDiamond.SetAddByMall();
        ShowSumDps();
        panel.UpdateSize();
        UpdateButtons();
        ShowHint();
        list.Show();
        // The id is optional: without one the list stays as Show has left it. Reveal has to follow
        // Show, which fills the rows.
        if (Link.DataOf<int?>(userData) is { } configId) list.Reveal(configId);
    }

    // Of a burst of coins only the first is announced, and a price must turn payable with the very coin that pays it.
    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (shownMoney == UserDao.Instance.Money) return;

        shownMoney = UserDao.Instance.Money;
        ccMoney.UpdateCount();
        list.CheckMoney();
        btnOneKeyUpgrade.Update();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        // The run belongs to the store and not to this form, so it has to be ended here.
        Store.StopOneKeyUpgrade();
    }

    static void ShowFeature(UIFormId form, EnumSystemId page)
    {
        // A greyed button still takes clicks, so the check is made again here, this time with a
        // tip for the player.
        if (Features.SystemIsOpen(form, showTips: true)) UI.ShowForm(form, page);
    }

    void ShowSumDps() => txtSumDps.Value = Store.HasEquipMultipleSumDps.Show();

    /// <summary>
    /// With 0 to 2 rows the word shows; from 3 on it is hidden.
    /// </summary>
    void ShowHint() => rtfRoot.SetActive("More", Store.ShowCount < RowsInPanel);

    void UpdateButtons()
    {
        var (equip, mining) = (rtfRoot.Find("TopImage2/Equip"), rtfRoot.Find("TopImage2/Mining"));
        UIUtils.SetGray(equip, !Features.SystemIsOpen(EnumSystemId.MercenaryEquip));
        UIUtils.SetGray(mining, !Features.SystemIsOpen(EnumSystemId.Mining));
        // Hidden and grey are separate states: a mining button that is shown but not yet open
        // stays visible in grey.
        mining.Active = !Tool.IsReviewAreaId && Features.SystemIsShow(EnumSystemId.Mining);
        btnOneKeyUpgrade.Update();
    }

    void PointAtThree(int configId)
    {
        // Without a row for this mercenary there is nothing to point at, and the guide does not
        // start.
        if (list.ScrollTo(configId) is not { } row) return;

        guideMercenary = configId;
        tfThreeGuide.Active = true;
        // Read after the scroll, which may have moved the row.
        tfThreeGuide.Position = row.goThree.Position;
        Timers.After(Scope, GuideDelay, () => GuideDao.Instance.CheckSpecialGuide(ThreeGuide));
    }

    void FollowGuide()
    {
        // The form is opened without data, so the choice must be in the store beforehand.
        Store.CurrMercenary = guideMercenary;
        tfThreeGuide.Active = false;
        UI.ShowForm(UIFormId.MercenaryThreeForm);
    }
}
