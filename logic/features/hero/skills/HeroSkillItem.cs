using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The row where gold buys the levels of an active skill: one, or for a moment after a purchase all that it pays for.</summary>
public sealed class HeroSkillItem : ItemRender
{
    /// <summary>The real seconds between two taps that count.</summary>
    const float ClickValidInterval = 0.5f;

    const float OfferSeconds = 2;

    /// <summary>The real seconds after which a purchase without an answer no longer holds up the next.</summary>
    const float AnswerSeconds = 3;

    readonly Node row, icon, autoMark, description;
    readonly float descriptionWidth;
    readonly BuyButton upgradeButton, upgradeAllButton;
    readonly Action<Node> mLvUpAction;
    readonly RequestGate LastClickTime = new(ClickValidInterval), purchase = new(AnswerSeconds);

    SkillItemData data = new();
    int allUpgradLevel;
    Job? timer;

    /// <param name="lvUpAction">Plays the effect of a purchase on a node.</param>
    public HeroSkillItem(Node node, Action<Node> lvUpAction) : base(node)
    {
        (row, mLvUpAction) = (node.Find("SkillNode"), lvUpAction);
        icon = row.OnClick("IconImage", () => UiManager.Instance.ShowForm(UIFormId.HeroSkillInfoForm, data.mID)).Node;
        autoMark = row.OnClick("Auto", OnClickCancelAuto).Node;
        description = row.Find("AtkTextText");
        descriptionWidth = description.Width;
        upgradeButton = new(row.Find("UpgradeButton"), () => Buy(1));
        upgradeAllButton = new(row.Find("UpgradeAllButton"), () => Buy(allUpgradLevel));
    }

    static BattleDao Battle => BattleDao.Instance;

    GMHeroSkillInfo Info => Battle.GetSkillInfoByID(data.mID);

    bool IsTooEarly => !data.mUnlock && UserDao.Instance.UserData.mRoleLevel < Battle.SkillUnlockByID(data.mID);

    /// <summary>Draws the row anew for a skill, with the offer of one level alone.</summary>
    public void Refresh(SkillItemData skill)
    {
        data = skill;
        row.SetText("NameText", Info.Name);
        UIUtils.ReplaceImageInAtlas(icon, Info.Icon);
        icon.Find<Button>("").Interactable = !GameEntry.GmConfig.IsBanhaoPack;
        ShowAllUpgrade(false);
        UpdateUI();
    }

    /// <summary>Brings the offers into line with the gold.</summary>
    public void CheckMoney()
    {
        upgradeButton.CheckMoney(isLocked: false, isBarred: IsTooEarly);
        upgradeAllButton.CheckMoney(isLocked: false);
    }

    protected override void OnEnable()
    {
        Events.On<HeroSkillUpgradeData?>(EventId_User, HeroSkillUpgrade, OnSkillUpgrade);
        Events.On(EventId_User, HeroUpgrade, UpdateUI);
        Events.On(EventId_Home, UpdateAutoUseSkill, ShowAutoMark);
        Events.On<ServerReply>(ServerReply.EventId, Constant.SocketKey.Command_HeroSkillUpgrade, OnAnswer);
    }

    void UpdateUI()
    {
        var effect = Battle.GetSkillDesc(data.mLevel, data.mID, isBtn: false);
        row.SetText("LevelText", $"Lv:{data.mLevel}");
        description.SetText("", Info.Content.Length > 0 ? $"{effect}，{Info.Content}" : effect);
        row.SetText("CostText", $"消耗{Info.MPCostAt(data.mLevel)}能量");

        var isMaxLevel = data.mLevel >= ParamDao.Instance.SkillMaxLevel;
        upgradeButton.Offer(Battle.SkillCanUpgrade(data.mID, isAll: false).Cost);
        upgradeButton.Node.SetText("Text", data.mUnlock ? "等级x1" : IsTooEarly ? $"解锁等级{Info.UnlockLevel}" : "解锁");
        upgradeButton.Node.Active = !isMaxLevel;
        row.SetActive("Max", isMaxLevel);
        CheckMoney();
        ShowAutoMark();
    }

    void ShowAutoMark() => autoMark.Active = data.mLevel > 0 && Battle.IsAutoUseSkill(data.mID);

    void OnSkillUpgrade(HeroSkillUpgradeData? upgrade)
    {
        if (upgrade is not null && upgrade.Id != data.mID) return;

        UpdateUI();
        if (upgrade is null) return;

        RefreshAllUpgrade();
        mLvUpAction(icon);
    }

    void RefreshAllUpgrade()
    {
        (allUpgradLevel, var cost) = Battle.SkillCanUpgrade(data.mID, isAll: true);
        upgradeAllButton.Offer(cost, Battle.GetSkillDesc(data.mLevel + allUpgradLevel, data.mID, isBtn: true));
        upgradeAllButton.Node.SetText("Text", $"等级x{allUpgradLevel}");
        ShowAllUpgrade(allUpgradLevel > 0);
        CheckMoney();

        timer?.Cancel();
        timer = Timers.After(Scope, OfferSeconds, () => ShowAllUpgrade(false));
    }

    // The description makes room for the second button.
    void ShowAllUpgrade(bool isShown)
    {
        upgradeAllButton.Node.Active = isShown;
        description.Width = descriptionWidth - (isShown ? upgradeAllButton.Node.Width : 0);
    }

    // Until the answer the price is that of a level which is bought already, and the server would refuse it.
    void Buy(int levels)
    {
        if (!purchase.IsOpen || !LastClickTime.TryPass()) return;

        SoundExtension.PlaySound(UiSound.Click);
        var isAsked = Battle.SkillUpgrade(data.mID, levels) && purchase.TryPass();
        StayDown(isAsked ? AnswerSeconds : ClickValidInterval);
    }

    void OnAnswer(ServerReply reply)
    {
        if (reply.Error == 0 && reply.Read<HeroRec>().mId != data.mID) return;

        purchase.Open();
        StayDown(LastClickTime.SecondsLeft);
    }

    void StayDown(float seconds)
    {
        upgradeButton.StayDown(seconds);
        upgradeAllButton.StayDown(seconds);
    }

    void OnClickCancelAuto() => Battle.SetAutoUseSkill(data.mID, isAuto: false);
}
