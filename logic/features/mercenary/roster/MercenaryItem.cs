/*
 * Draws one mercenary and sends the player's purchases for it. Update runs when the row is given a
 * mercenary and clears what the former one left behind; RefreshData redraws the same one. A
 * purchase goes through Buy to the store, and until its answer comes the record's timer marks the
 * row as busy. ShowLevels then redraws the row and celebrates only if tier or level differs from
 * what was last known. The second button's level count is worked out by UpdateAllButton and used
 * later by BuyAll.
 */
namespace Tavoro.Hotfix;

/// <summary>One mercenary in the roster: who it is, what it deals, and the buttons that hire, raise and teach it.</summary>
sealed class MercenaryItem : ItemRender<MercenaryItemData>
{
    const float showTime = 1, hideTime = 0.5f;

    readonly Node imgHead, cgTips;
    readonly BuyButton btnUpgrade, goUpgradeAll;
    readonly ItemList<GMMercenarySkillInfo> skills;
    readonly TierAura aura;
    readonly ThreeEntry three;

    /// <summary>The levels that the second button buys.</summary>
    int count;

    /// <summary>Where the mercenary stood when its last step was celebrated, or the row was given to it.</summary>
    (int Tier, int Level) known;

    /// <summary>
    /// First the wait before the fade, then the fade itself, so one Cancel stops whichever is
    /// running.
    /// </summary>
    Job? tip;

    public MercenaryItem(Node node) : base(node)
    {
        (imgHead, cgTips) = (node.Find("Head/Head"), node.Find("Tips"));
        (btnUpgrade, goUpgradeAll) = (new(node.Find("Upgrade"), BuyOne), new(node.Find("UpgradeAll"), BuyAll));
        skills = new(node.Find("Skill"), icon => new MercenarySkillItem(icon));
        (aura, three) = (new(node.Find("Head/Aura")), new(node));
        node.OnClick("Head", ShowDetails);
        node.OnClick("UpgradeSkill", () => Store.ReqUpgradeSkill(Data.mConfigId));
    }

    /// <summary>The button of the third reincarnation.</summary>
    public Node goThree => three.Button;

    /// <summary>Whether the button for several levels is shown.</summary>
    public bool OffersAll => goUpgradeAll.Node.Active;

    static MercenaryDao Store => MercenaryDao.Instance;

    GMMercenaryInfo Row => Data.Info.Parent;

    /// <summary>
    /// True during a one-key run or while a level-up is unanswered; Buy sends nothing then.
    /// </summary>
    bool IsBusy => Store.autoUpgrade || Data.IsTimer();

    public override void Update()
    {
        UIUtils.ReplaceImageInAtlas(imgHead, Row.Head);
        Node.Find<Image>("Profession").ShowProfession(Row);
        tip?.Cancel();
        // Taking the present standing as known keeps the first redraw from being celebrated as a
        // level-up.
        known = (Data.mReincarnation, Data.mLevel);
        cgTips.Alpha = 0;
        // Comes before RefreshData, which reprices the second button only while it is shown. It
        // thus stays hidden until UpdateAllButton is called.
        HideAllButton();
        RefreshData();
    }

    /// <summary>Draws all that changes while the row shows the same mercenary.</summary>
    public void RefreshData()
    {
        aura.Show(Data.mReincarnation);
        Node.SetTierRing("Head/Ring", Data.mReincarnation);
        Node.SetActive("New", Data.mLevel == 0);
        Node.SetActive("RedDot", Data.HasUnreadStory);
        Node.SetText("Name", NameLine());
        Node.SetText("Level", $"Lv.{Data.mLevel}");
        Node.SetText("Dps", DamageLine());
        Node.Find<Slider>("Exp").Value = Store.GetExp(Data.mLevel);
        Node.SetActive("UpgradeSkill", Store.IsCanUpgradeSkill(Data.mConfigId, out _));
        skills.Show(Store.WorkingSkills(Data));
        OfferNextStep();
        three.Show(Data);
    }

    /// <summary>Holds the prices against the gold.</summary>
    public void UpdateButton()
    {
        btnUpgrade.CheckMoney(isLocked: false);
        if (OffersAll && !IsBusy) UpdateAllButton();
    }

    /// <summary>Offers all the levels that the gold pays for, if those are more than one.</summary>
    public void UpdateAllButton()
    {
        Store.UpdateMoney();
        count = Store.GetUpgradeCount(Data.mConfigId);
        // A count of 0 or 1 hides the button, as the first one already sells single steps.
        goUpgradeAll.Node.Active = count > 1;
        if (!OffersAll) return;

        var price = Store.SumCost(Data.Info.BasicCosts, Data.mReincarnation, Data.mLevel, count);
        // The gain is for all the levels at once: at level 10 with a count of 5 it compares level
        // 15 with the present damage.
        goUpgradeAll.Offer(price, $"{GainAt(Data.mReincarnation, Data.mLevel + count).Show()}攻击力");
        goUpgradeAll.Node.SetText("Text", $"等级x{count}");
        goUpgradeAll.CheckMoney(isLocked: false);
    }

    public void HideAllButton() => goUpgradeAll.Node.Active = false;

    /// <summary>Follows the end of a level-up; one that has brought nothing is not celebrated.</summary>
    public void ShowLevels()
    {
        RefreshData();
        if (!Store.autoUpgrade) UpdateAllButton();
        // After a refusal tier and level are unchanged, so the row is redrawn without the effect.
        if (known == (Data.mReincarnation, Data.mLevel)) return;

        known = (Data.mReincarnation, Data.mLevel);
        FxDao.Instance.PlayUpgrade(imgHead, swelling: Node.Find("Level"), sound: UiSound.None);    // its press has had the sound
    }

    /// <summary>Tells for a moment what the newest skill gives.</summary>
    public void ShowSkill()
    {
        // The skill level counts the learned skills, so the newest stands one place lower: with 3
        // learned, at index 2. With none the index is -1, which ElementAtOrDefault turns into a
        // default instead of throwing.
        cgTips.SetText("Text", Store.GetProSkillTips(Row.Skill.ElementAtOrDefault(Data.mSkillLevel - 1)));
        cgTips.Alpha = 1;
        tip?.Cancel();
        // Holds the tip for 1 second and fades it over 0.5. The lambda puts the fade into the same
        // field, so that a new tip or a new mercenary can cancel it.
        tip = Timers.After(Scope, showTime, () => tip = cgTips.FadeTo(0, hideTime));
        RefreshData();
        FxDao.Instance.PlayUpgrade(imgHead);
    }

    string NameLine()
    {
        var tier = Data.mReincarnation;
        var line = MercenaryTexts.FullName(Data) + (tier > 0 ? $"（{tier}转）" : "");
        // Tier 0 has no suffix and tier 2 adds （2转）; from the third tier on the whole line, suffix
        // included, gets that tier's style.
        return tier < MercenaryRules.ThirdTier ? line : MercenaryTexts.OfThirdTier(line);
    }

    string DamageLine() =>
        $"伤害:<color=#{ParamDao.Instance.GetProColor(isUp: false)}>{Data.HasEquipMultipleSumDps.Show()}{Share()}</color>";

    string Share()
    {
        // Leaves before the division, as the total may be zero while nobody is hired.
        if (Data.mLevel == 0) return "";

        var percent = Data.HasEquipMultipleSumDps / Store.HasEquipMultipleSumDps * 100;
        // The cast drops the fraction: 37.9 shows as 37%, 99.5 as >99% and 0.4 as <1%.
        return percent > 99 ? "(>99%)" : percent < 1 ? "(<1%)" : $"({(int)percent}%)";
    }

    void OfferNextStep()
    {
        var (tier, level) = (Data.mReincarnation, Data.mLevel);
        var isTop = level >= MercenaryRules.TopLevel;
        // Two cases end the ordinary steps: the wait for the first third reincarnation, which has
        // its own button, and the top of the last tier. With 4 basic attacks the tiers are 0 to 3,
        // so 3 is the last. Returning early also keeps GainAt from asking for a tier beyond the
        // table.
        var isAtEnd = Data.AwaitsThree || (isTop && tier == Data.Info.BasicAttacks.Length - 1);
        Node.SetActive("Max", isAtEnd);
        btnUpgrade.Node.Active = !isAtEnd;
        if (isAtEnd) return;

        // At the top level the next step is level 1 of the next tier, otherwise one more level of
        // this tier.
        var gain = isTop ? GainAt(tier + 1, level: 1) : GainAt(tier, level + 1);
        // A redraw during the wait must not free the button; once the timer has ended, 0 releases
        // it.
        btnUpgrade.StayDown(Data.IsTimer() ? MercenaryDao.AnswerSeconds : 0);
        btnUpgrade.Offer(Data.Cost, $"{gain.Show(isCurrency: true)}攻击力");
        btnUpgrade.Node.SetText("Text", level == 0 ? "解锁" : isTop ? "转生" : "等级x1");
        // Follows Offer, so that the new price is the one held against the gold.
        UpdateButton();
    }

    BigNum GainAt(int tier, int level) =>
        Store.GetEquipMultipleDpsByReincarnationAndLevel(Data.mConfigId, tier, level) - Data.HasEquipMultipleSumDps;

    void BuyOne() => Buy(1, isShowTips: true);

    void BuyAll()
    {
        // Hidden at once against a second press; ShowLevels offers it again after the answer. The
        // count is left untouched for Buy.
        HideAllButton();
        Buy(count, isShowTips: false);
    }

    void Buy(int levels, bool isShowTips)
    {
        if (!IsBusy) Store.UpdateMoney();
        // A busy row or a request that the store turns down gets just the click sound. Either
        // button, once its request is sent, holds the first one down.
        var isSent = !IsBusy && Store.ReqUpgradeLevel(Data.mConfigId, levels, isShowTips);
        if (isSent) btnUpgrade.StayDown(MercenaryDao.AnswerSeconds);
        SoundExtension.PlaySound(isSent ? UiSound.Upgrade : UiSound.Click);
    }

    void ShowDetails()
    {
        // The form is told only which page to open, so the mercenary is passed through the store
        // and must be set first.
        Store.CurrMercenary = Data.mConfigId;
        UiManager.Instance.ShowForm(UIFormId.MercenaryEquip, EnumSystemId.MercenaryInfo);
    }

    sealed class MercenarySkillItem(Node node) : ItemRender<GMMercenarySkillInfo>(node)
    {
        public override void Update() => Node.SetImage("Icon", Data.Icon);
    }
}
