/*
 * Divides its drawing in two. OpenForm sets up the figure, the piece counter and the profession,
 * once for each opening; Refresh redraws name, level, damage, story dot, milestone and skills, and
 * also answers the notifications. LinesOf turns the mercenary into skill lines, which
 * MercenaryInfoItem draws. Init creates the fields that OpenForm and Refresh use, so it has to run
 * first.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page about the current mercenary: its figure, level and damage, the way to its story, and its skills.</summary>
sealed class MercenaryInfoForm(Node node) : ChildForm(node, EnumSystemId.MercenaryInfo)
{
    const int HelpId = 11;

    MercenaryModel model = null!;
    CurrencyCommon ccThreeChip = null!;
    ItemGroup<MercenaryInfoData> skills = null!;

    static MercenaryDao Store => MercenaryDao.Instance;

    public override void OpenForm()
    {
        base.OpenForm();
        if (Store.Current is not { Info.Parent: var row })
        {
            UiManager.Instance.CloseFormIfOpen(UIFormId.MercenaryForm);
            return;
        }
        model.Show(row);
        ccThreeChip.SetData(row.MercenaryPiece);
        Node.Find<Image>("Info/Profession").ShowProfession(row);
        Refresh();
        // Returns to the top of the list, where another mercenary may have left it scrolled.
        // Refresh does not do this, so an update leaves the reader's place alone.
        Node.Find<ScrollView>("Skill").JumpTo(Vector2.Zero);
    }

    protected override void Init()
    {
        model = new(Node.Find("Info/Model"));
        _ = new CurrencyCommon(Node.Find("Info/CommonChip"), ParamDao.Instance.MercenaryThreeCommonPiece);
        // OpenForm changes the article to the current mercenary's own piece.
        ccThreeChip = new(Node.Find("Info/ThreeChip"), ParamDao.Instance.MercenaryThreeCommonPiece);
        _ = new Help(Node.Find("Info/BtnHelp"), HelpId);
        skills = new(Node.Find("Skill/Viewport/Content/MercenaryInfoItem"), line => new MercenaryInfoItem(line));
        Node.OnClick("Multiple/Story", () => UiManager.Instance.ShowForm(UIFormId.MercenaryStory));
    }

    protected override void AddEvent()
    {
        Events.On(EventId_Mercenary, Refresh);
        Events.On(EventId_MercenaryThree, Refresh);
        Events.On(EventId_RefreshMercenaryDPS, Refresh);
    }

    /// <summary>
    /// The third reincarnation's skill comes first, if there is one, then the ordinary skills in
    /// the order of the table.
    /// </summary>
    static IEnumerable<MercenaryInfoData> LinesOf(MercenaryItemData mercenary)
    {
        var row = mercenary.Info.Parent;
        if (ThreeSkill.Of(mercenary) is { } third) yield return new MercenaryInfoData.Third(mercenary, third);
        // Skills and levels are paired by position, and Zip stops at the shorter list: three
        // skills with two levels give two lines.
        foreach (var (id, unlockLevel) in row.Skill.Zip(row.SkillUnlockLevel))
        {
            // An id without a skill row is left out.
            if (Store.GetSkillInfo(id) is { } skill) yield return new MercenaryInfoData.Ordinary(mercenary, skill, unlockLevel);
        }
    }

    void Refresh()
    {
        // Checked again here, because notifications call this without going through OpenForm.
        if (Store.Current is not { } mercenary) return;

        Node.SetText("Info/Name", MercenaryTexts.FullName(mercenary));
        Node.SetText("Info/Level", $"Lv：{mercenary.mLevel}");
        Node.SetText("Info/Dps", $"伤害：{mercenary.HasEquipMultipleSumDps.Show()}");
        Node.SetActive("Multiple/Story/RedDot", mercenary.HasUnreadStory);
        ShowNextMultiple(mercenary.mLevel);
        skills.Show(LinesOf(mercenary));
    }

    void ShowNextMultiple(int level)
    {
        var (milestone, factor) = (BattleDao.Instance.GetLevelMax(level), BattleDao.Instance.GetNextMultiple(level));
        Node.SetText("Multiple/Tips", level >= MercenaryRules.TopLevel ? "Max" : $"等级达到{milestone}时，x{factor}佣兵伤害");
        Node.Find<Slider>("Multiple/Exp").Value = Store.GetExp(level);
        // The milestone is capped at the highest level allowed: at level 180, with a milestone of
        // 250 and a cap of 200, the text is "180/200".
        Node.SetText("Multiple/Exp/Text", $"{level}/{Math.Min(milestone, ParamDao.Instance.MercenaryMaxLevel)}");
    }
}
