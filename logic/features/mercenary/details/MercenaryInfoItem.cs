/*
 * Lets one list hold two kinds of skill. The page wraps each skill in an Ordinary or a Third
 * record, and MercenaryInfoItem chooses its parts by that type. Update first sets the visibility
 * of the parts that differ, then fills in the matching kind; both kinds share Show for icon, name
 * and effect.
 */
namespace Tavoro.Hotfix;

/// <summary>One skill of a mercenary, of either kind.</summary>
abstract record MercenaryInfoData(MercenaryItemData Owner)
{
    public sealed record Ordinary(MercenaryItemData Owner, GMMercenarySkillInfo Skill, int UnlockLevel) : MercenaryInfoData(Owner);

    public sealed record Third(MercenaryItemData Owner, ThreeSkill Skill) : MercenaryInfoData(Owner);
}

/// <summary>A skill on the details page: with the level that it needs, or that of the third reincarnation with its redraw.</summary>
sealed class MercenaryInfoItem : ItemRender<MercenaryInfoData>
{
    /// <summary>
    /// The form is given no data and works on the current mercenary, so the handler can be bound
    /// once, before the item has any data.
    /// </summary>
    public MercenaryInfoItem(Node node) : base(node) =>
        node.OnClick("Reset", () => UiManager.Instance.ShowForm(UIFormId.MercenaryThreeSkillResetForm));

    public override void Update()
    {
        var isThird = Data is MercenaryInfoData.Third;
        Node.Find("Border").Active = Node.Find("Reset").Active = Node.Find("ThreeName").Active = isThird;
        Node.SetActive("UnlockLevel", !isThird);
        if (Data is MercenaryInfoData.Third third) ShowThird(third.Skill);
        if (Data is MercenaryInfoData.Ordinary ordinary) ShowOrdinary(ordinary.Skill, ordinary.UnlockLevel);
    }

    void ShowThird(ThreeSkill skill)
    {
        // Counts as reached without a level check, since this line exists only for a mercenary
        // that has the skill.
        Show(skill.Info.Icon, "<color=#2483B3>3转技能</color>", skill.Tips, isReached: true);
        Node.SetText("ThreeName", skill.Info.Name + (skill.IsTopGrade ? MercenaryTexts.TopGrade : MercenaryTexts.Grade(skill.Grade)));
        Node.Find("Reset").ShowResetCost(Data.Owner);
    }

    void ShowOrdinary(GMMercenarySkillInfo skill, int unlockLevel)
    {
        // The unlock level itself is enough: with 30 required, level 30 shows the icon in colour
        // and level 29 in grey. The level label stays in both cases.
        Show(skill.Icon, skill.Name, MercenaryDao.Instance.GetProSkillTips(skill.Id), Data.Owner.mLevel >= unlockLevel);
        Node.SetText("UnlockLevel", $"lv.{unlockLevel}解锁");
    }

    void Show(string icon, string name, string property, bool isReached)
    {
        Node.SetImage("Icon", icon);
        UIUtils.SetGray(Node.Find("Icon"), !isReached);
        Node.SetText("Name", name);
        Node.SetText("Pro", property);
    }
}
