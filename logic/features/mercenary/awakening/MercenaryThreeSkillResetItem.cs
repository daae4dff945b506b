namespace Tavoro.Hotfix;

/// <summary>The card of a third reincarnation's skill; null stands for one that the table lacks.</summary>
sealed class MercenaryThreeSkillResetItem : ItemRender<ThreeSkill?>
{
    const string TopGround = "MercenaryThree/yb3z_huawen2", Ground = "MercenaryThree/yb3z_huawen";

    public MercenaryThreeSkillResetItem(Node node, bool isNew) : base(node) => node.SetActive("Border", isNew);

    /// <summary>The sparkle of a skill that was just drawn.</summary>
    public Node goFx => Node.Find("eff_merstage_3_newskill");

    public override void Update()
    {
        Node.SetActive("Icon", Data != null);
        Node.SetText("Name", Data is null ? MercenaryTexts.Unknown : Data.Info.Name + GradeOf(Data));
        Node.SetText("ProBg/Value", Data?.Tips ?? MercenaryTexts.Unknown);
        Node.SetImage("Bg1", Data is { IsTopGrade: true } ? TopGround : Ground);
        if (Data != null) Node.SetImage("Icon", Data.Info.Icon);
    }

    static string GradeOf(ThreeSkill skill) =>
        skill.IsTopGrade ? MercenaryTexts.TopGrade : MercenaryTexts.OfThirdTier(MercenaryTexts.Grade(skill.Grade));
}
