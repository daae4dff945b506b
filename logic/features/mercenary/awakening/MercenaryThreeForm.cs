/*
 * Shows the third reincarnation as one of several states, which the Dao works out from the record
 * and the clock. OnInit binds the buttons; OnOpen picks the mercenary, then hooks UpdateInfo to
 * the notifications and to a one-second timer. UpdateInfo redraws the whole page and remembers the
 * status, so that the next call can tell when the entry has just happened. The clicks change
 * nothing here themselves: they send a request or open a form, and the result shows at a later
 * UpdateInfo.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumThreeStatus;

namespace Tavoro.Hotfix;

/// <summary>The current mercenary's third reincarnation: the wait for its turn and for the aura, the entry, and the skill won.</summary>
public sealed class MercenaryThreeForm : UIBaseForm
{
    const string strNull = "3转完成后解锁技能";
    const int EnteredFx = 8121;
    /// <summary>
    /// WaitTime turns into Ready by the clock alone, with no notification, so this tick is what
    /// brings up the free button.
    /// </summary>
    const float TickSeconds = 1;

    readonly Node three, progress, skillPanel;
    readonly Organism organism;
    MercenaryItemData currMercenary = null!;
    /// <summary>
    /// The status at the last UpdateInfo, which the next one compares with its own.
    /// </summary>
    EnumThreeStatus status;

    public MercenaryThreeForm(Node root)
    {
        three = root.Find("Main/Three");
        (progress, skillPanel, organism) = (three.Find("Skill/Progress"), three.Find("Skill/Reset"), new(three.Find("Info/Bg/Organism")));
    }

    static MercenaryThreeSkillDao Store => MercenaryThreeSkillDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        progress.OnClick("DiamondEnter", OnClickEnter);
        progress.OnClick("FreeEnter", OnClickEnter);
        skillPanel.OnClick("Reset", ShowRedraw);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Unknown means that the turn has come but no aura time is recorded, so there would be no
        // countdown to show.
        if (MercenaryDao.Instance.Current is not { } mercenary || Store.GetThreeStatus(mercenary) == Unknown)
        {
            CloseQuietly();
            return;
        }
        currMercenary = mercenary;
        organism.SetData(mercenary.Info.Parent.AssetsId, isFront: true, Constant.OrganismAction.Wait1);
        three.Find<Image>("Info/Name/Profession").ShowProfession(mercenary.Info.Parent);
        Events.On(EventId_MercenaryUpgradeLevel, UpdateInfo);
        Events.On(EventId_Mercenary, MercenaryChipRefresh, UpdateInfo);
        Timers.Every(Scope, TickSeconds, UpdateInfo);
        // Forgets the status of an earlier opening. Otherwise a form last left at Ready would
        // celebrate when opened on a mercenary that is already at End.
        status = Unknown;
        UpdateInfo();
    }

    void UpdateInfo()
    {
        var former = status;
        status = Store.GetThreeStatus(currMercenary);
        // The skill is looked up at End alone, and may be null even then, if the table lacks its
        // row or grade. The tips and the panel below therefore go by the skill, not by the status.
        var (name, skill) = (currMercenary.Info.Parent.Name, status == End ? ThreeSkill.Of(currMercenary) : null);
        three.SetText("Info/Name", status == End ? $"{name}（3转）" : name);
        three.SetText("Skill/Tips", skill is null ? strNull : "3转技能");
        three.SetActive("Skill/WaitLast", status == WaitLast);
        progress.Active = status is WaitTime or Ready;
        skillPanel.Active = skill != null;
        if (progress.Active) UpdateTime();
        if (skill != null) ShowSkill(skill);
        // The pattern covers both waiting states: WaitTime to End celebrates, as does Ready to
        // End. On the next tick the former status is End, so it happens once.
        if (status == End && former is WaitTime or Ready) Celebrate();
    }

    void UpdateTime()
    {
        var left = StringUtils.GetDayAndHourAndMinAndSec1(Store.SecondsLeft(currMercenary));
        progress.SetText("Time", status == Ready ? "灵气收集完成" : $"{left}集齐转生灵气");
        // The share rises as the seconds fall: with a ThreeTime of 3600 and 900 seconds left it is
        // 1 - 900 / 3600 = 0.75.
        progress.Find<Slider>("Progress").Value = Store.AuraShare(currMercenary);
        progress.SetText("DiamondEnter/Num", $"{Store.GetSpeedCost(currMercenary)}");
        progress.SetActive("DiamondEnter", status == WaitTime);
        progress.SetActive("FreeEnter", status == Ready);
    }

    void ShowSkill(ThreeSkill skill)
    {
        skillPanel.SetImage("Icon", skill.Info.Icon);
        skillPanel.SetText("Name", skill.Info.Name + (skill.IsTopGrade ? MercenaryTexts.TopGrade : ""));
        skillPanel.SetText("Pro", skill.Tips);
        skillPanel.Find("Reset").ShowResetCost(currMercenary);
    }

    void Celebrate()
    {
        FxDao.Instance.Celebrate(three.Find("Fx"), EnteredFx, swelling: skillPanel);
        organism.PlayAttack(defaultAttack: true, must: true);
    }

    /// <summary>
    /// Both buttons end here, and the price at the moment of the click decides, not the button.
    /// Below 1 the entry is free; otherwise the player must hold the diamonds and confirm. The
    /// request carries the id and the flag, not the price quoted.
    /// </summary>
    void OnClickEnter()
    {
        var (id, price) = (currMercenary.mConfigId, Store.GetSpeedCost(currMercenary));
        if (price < 1) Store.ReqEnter(id, isFree: true);
        else if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, price))
            UiManager.Instance.ShowTipsForm("加速转生", $"是否花费{price}钻石加速转生？", () => Store.ReqEnter(id, isFree: false));
    }

    void ShowRedraw()
    {
        UiManager.Instance.ShowForm(UIFormId.MercenaryThreeSkillResetForm);
        CloseBehind(UIFormId.MercenaryThreeSkillResetForm);
    }
}
